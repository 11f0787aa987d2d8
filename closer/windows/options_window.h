// The dialog of the closer's options. Others reach it by TZorvanKonfig::EdytujDane.
#pragma once

void ZarejestrujOknoOpcjiZorvan();  // with the class kernel

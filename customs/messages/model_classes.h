// Makes the classes of messages, transmissions and channels known to the class kernel.
#pragma once

void RejestrujKlasyKomunikatow();

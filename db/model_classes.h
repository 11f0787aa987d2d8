// Makes the model classes of this room known to the class kernel.
#pragma once

void RejestrujKlasyBazDanych();

#include "base/forms/json_form.h"
#include "base/model/test_print.h"
#include "example/goods.h"

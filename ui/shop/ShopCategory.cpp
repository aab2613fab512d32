#include "ui/shop/ShopCategory.h"

KNOWN_TO_LAYOUTS(ShopCategory)

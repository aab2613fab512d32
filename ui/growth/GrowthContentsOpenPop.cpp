#include "ui/growth/GrowthContentsOpenPop.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(GrowthContentsOpenPop)

void GrowthContentsOpenPop::SetPop() { ComesLater(); }

#include "ui/growth/GrowthPop.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(GrowthPop)

void GrowthPop::SetPopup(const Ref<UserPlayerData>&, Action<Ref<UserPlayerData>>) { ComesLater(); }

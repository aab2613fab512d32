#include "ui/growth/StarPromotePop.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(StarPromotePop)

void StarPromotePop::Init(const Ref<UserPlayerData>&, Action<>) { ComesLater(); }

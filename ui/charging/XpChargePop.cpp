#include "ui/charging/XpChargePop.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(XpChargePop)

void XpChargePop::Init(const Ref<UserPlayerData>&, Action<>) { ComesLater(); }

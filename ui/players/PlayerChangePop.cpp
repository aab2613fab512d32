#include "ui/players/PlayerChangePop.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(PlayerChangePop)

void PlayerChangePop::SetPopList(const Ref<UserPlayerData>&) { ComesLater(); }
void PlayerChangePop::SetPopTarget(const Ref<UserPlayerData>&) { ComesLater(); }

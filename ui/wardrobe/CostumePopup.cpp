#include "ui/wardrobe/CostumePopup.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(CostumePopup)

void CostumePopup::SetPopup(const Ref<UserPlayerData>&, Action<Ref<UserPlayerData>>) { ComesLater(); }

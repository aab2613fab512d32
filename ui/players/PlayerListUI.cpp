#include "ui/players/PlayerListUI.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(PlayerListUI)

void PlayerListUI::SetCardList(const List<Ref<UserPlayerData>>&, bool) { ComesLater(); }
void PlayerListUI::SetCallBack(Action<Ref<UserPlayerData>>) { ComesLater(); }
void PlayerListUI::SetCloseBtn(bool, Action<>) { ComesLater(); }
void PlayerListUI::SetStarPiecePlayerListSort(const Ref<const QuintaroTable::StarPiece>&) { ComesLater(); }

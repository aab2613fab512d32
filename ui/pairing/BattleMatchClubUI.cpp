#include "ui/pairing/BattleMatchClubUI.h"

#include "model/match/GameManager.h"

SCREEN(BattleMatchClubUI, MatchSearchUI)
SCREEN_PATH(BattleMatchClubUI, "UI/Prefabs/pairing/BattleMatchClubUI")

BattleMatchClubUI::BattleMatchClubUI() : MatchSearchUI(E_PVPMODE::CLUB) {}
void BattleMatchClubUI::SetMatching(int) {}

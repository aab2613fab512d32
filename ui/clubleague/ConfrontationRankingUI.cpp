/*
 * Passes the league's info to the rank list, and shows noRank only if TopRanks and MyRanks are
 * both empty.
 */
#include "ui/clubleague/ConfrontationRankingUI.h"

#include "protocol/club/ConfrontationRecords.h"
#include "ui/clubleague/ConfrontationUI.h"
#include "ui/ranking/RankListUI.h"

SCREEN(ConfrontationRankingUI, Screen, WIDGETS(list, noRank))
SCREEN_PATH(ConfrontationRankingUI, "UI/Prefabs/clubleague/ConfrontationRankPopupUI")

void ConfrontationRankingUI::Setting(const Ref<ConfrontationUI>& league) {
  const Zez::ConfrontationInfo& info = league->Info();
  list->UpdateUI(info);
  noRank->SetActive(info.TopRanks.empty() && info.MyRanks.empty());
}

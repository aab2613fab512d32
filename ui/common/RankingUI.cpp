/*
 * Shows one medal for ranks 1 to 3, and joins number, gap and ordinal label into a text for those
 * above.
 */
#include "ui/common/RankingUI.h"

#include "engine/widgets/Label.h"
#include "tables/SysMessageTableHelper.h"

SCREEN(RankingUI, Screen, WIDGETS(Rank1, Rank2, Rank3, RankNormal))

void RankingUI::Setting(int rank, std::string_view gap) {
  Rank1->SetActive(rank == 1);
  Rank2->SetActive(rank == 2);
  Rank3->SetActive(rank == 3);
  const std::string label = SysMessageTableHelper::GetRankingLabel(rank);
  if (label.starts_with('.')) gap = "";  // As in Spanish: 45.º
  const std::string inWords = SysMessageTableHelper::GetRankingNumber(rank).append(gap) + label;
  // Rank 0 gives the dash, and rank 2 an empty text.
  RankNormal->text = rank < 1 ? "-" : rank > 3 ? inWords : "";
}

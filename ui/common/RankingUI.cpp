#include "ui/common/RankingUI.h"

#include "engine/widgets/Label.h"
#include "tables/SysMessageTableHelper.h"

SCREEN(RankingUI, Screen, WIDGETS(Rank1, Rank2, Rank3, RankNormal))

void RankingUI::Setting(int rank, std::string_view gap) {
  Rank1->SetActive(rank == 1);
  Rank2->SetActive(rank == 2);
  Rank3->SetActive(rank == 3);
  RankNormal->text = rank < 1 ? "-" : "";
  if (rank <= 3) return;
  RankNormal->text =
      SysMessageTableHelper::GetRankingNumber(rank).append(gap) + SysMessageTableHelper::GetRankingLabel(rank);
}

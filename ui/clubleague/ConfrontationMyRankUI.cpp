#include "ui/clubleague/ConfrontationMyRankUI.h"

#include "protocol/club/ConfrontationRecords.h"
#include "ui/clubleague/ConfrontationUI.h"

namespace {

Ref<Zez::ConfrontationRank> GetMyRank(const Zez::ConfrontationInfo& info) {
  for (const auto& ranks : {info.TopRanks, info.MyRanks}) {
    for (const auto& entry : ranks) {
      if (RankLine::Of(*entry).IsOwn()) return entry;
    }
  }
  return {};
}

}  // namespace

SCREEN(ConfrontationMyRankUI, ClubRankItemUI)

// The club's name and flag are the player's own, which are never older than the ranking's.
void ConfrontationMyRankUI::Setting(const Ref<ConfrontationUI>& league) {
  league->myRank = GetMyRank(league->Info());
  RankLine line = RankLine::OfOwnClub();
  if (league->myRank) {
    line.rank = league->myRank->Rank;
    line.points = league->myRank->ClubPoint;
  }
  SetInfo(line, false);
}

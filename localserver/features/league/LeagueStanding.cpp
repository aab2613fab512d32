#include "localserver/features/league/LeagueStanding.h"

#include "localserver/rules/Content.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {

int32_t LeagueStanding::CappedTrophies() const {
  return std::min(Trophies, Tables().classTable.Get(+Content<LeagueRules>().TopClassId + 1)->ClassOpenTrophy - 1);
}

List<Ref<StadiumReward>> StadiumRewardsOf(Account& account) {
  const LeagueRules& rules = Content<LeagueRules>();
  const auto standing = account.Kept<LeagueStanding>();
  List<Ref<StadiumReward>> rewards;
  for (const auto& stadium : Tables().stadiumBasicTable.All(&QuintaroTable::StadiumBasic::Enable, true)) {
    rewards.Add(New<StadiumReward>(
        StadiumReward{.StadiumBasicId = stadium->StadiumBasicId,
                      .CurrentCount = standing->GamesByStadium.Find(stadium->StadiumBasicId),
                      .TargetCount = rules.GamesForStadiumPrize,
                      .RewardItem = rules.StadiumPrize.Times(stadium->ClassIdStadiumOpen).AsItem()}));
  }
  return rewards;
}

}  // namespace LocalServer

/*
 * Turns an account's league record into what it is worth: its class, its share of gold and its
 * stadium prizes. Games are counted by stadium in the kept LeagueStanding, and ClaimStadiumPrize
 * trades a full count for a prize. StadiumRewardsOf shows the same counts and works out the prize
 * with the same function that the claim uses, so what is shown is what is paid.
 */
#include "localserver/features/league/LeagueStanding.h"

#include "localserver/rules/Belongings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/RewardMessages.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {
namespace {

Prize PrizeOfStadium(const QuintaroTable::StadiumBasic& stadium) {
  return Content<LeagueRules>().StadiumPrize.Times(stadium.ClassIdStadiumOpen);
}

// Games beyond the target count toward the next prize.
void ClaimStadiumPrize(Call& call, const StadiumRewardGetReq& request, StadiumRewardGetRes& answer) {
  const auto stadium = Tables().stadiumBasicTable.GetDataFromBasicID(request.StadiumBasicId);
  if (!stadium || !stadium->Enable) Refuse(Result::StadiumNotExists);
  auto& games = call.account->Kept<LeagueStanding>()->GamesByStadium;
  // With a target of 10, a count of 12 leaves 2 for the next prize, while 9 gives -1 and is
  // refused before anything is stored.
  const int32_t left = games.Find(stadium->StadiumBasicId) - Content<LeagueRules>().GamesForStadiumPrize;
  if (left < 0) Refuse(Result::StadiumRewardInsufficientPlayCount);
  games.Set(stadium->StadiumBasicId, left);
  answer.Reward = Grant(call, {PrizeOfStadium(*stadium)});
}

SERVE(ClaimStadiumPrize)

}  // namespace

// The cap is one trophy short of the class after TopClassId: if that class opens at 5000, the
// result is at most 4999. The class table must therefore have a row beyond the top class.
int32_t LeagueStanding::CappedTrophies() const {
  return std::min(Trophies, Tables().classTable.Get(+Content<LeagueRules>().TopClassId + 1)->ClassOpenTrophy - 1);
}

UserClass ClassReachedWith(int32_t trophies) {
  UserClass reached = UserClass::Rookie;
  // Taking the maximum makes the order of the rows irrelevant. Too few trophies for any row leave
  // Rookie.
  for (const auto& row : Tables().classTable.All()) {
    if (row->ClassOpenTrophy <= trophies) reached = std::max(reached, UserClass(row->ClassId));
  }
  return reached;
}

Prize ShareOfLeagueGold(Call& call, int percent, bool hasWon) {
  const auto stakes = Tables().classTable.Get(+call.account->Kept<Career>()->Class);
  return Gold((hasWon ? stakes->WinGold : stakes->DefeatGold) * percent / 100);
}

List<Ref<StadiumReward>> StadiumRewardsOf(Account& account) {
  const LeagueRules& rules = Content<LeagueRules>();
  const auto standing = account.Kept<LeagueStanding>();
  List<Ref<StadiumReward>> rewards;
  for (const auto& stadium : Tables().stadiumBasicTable.All(&QuintaroTable::StadiumBasic::Enable, true)) {
    rewards.Add(New<StadiumReward>(StadiumReward{.StadiumBasicId = stadium->StadiumBasicId,
                                                 .CurrentCount = standing->GamesByStadium.Find(stadium->StadiumBasicId),
                                                 .TargetCount = rules.GamesForStadiumPrize,
                                                 .RewardItem = PrizeOfStadium(*stadium).AsItem()}));
  }
  return rewards;
}

}  // namespace LocalServer

// The achievements: each counts one kind of deed, from the account's first day. A claim leads to the next level, whose
// target is a total as well.
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/RewardMessages.h"
#include "tables/economy/AchievementTables.h"

namespace LocalServer {
namespace {

// What an account has done and claimed, by kind. A claim takes nothing off the total.
struct Feats {
  static constexpr char KeptAs[] = "Feats";

  // The level is the one to be claimed next: after a claim of level 2 it is 3.
  Ref<Achievement> Standing(AchievementType kind) const {
    return New<Achievement>(Achievement{
        .BasicId = +kind, .Level = static_cast<int8_t>(ClaimedLevels.Find(kind) + 1), .Progress = Totals.Find(kind)});
  }

  Map<AchievementType, int32_t> Totals;
  Map<AchievementType, int8_t> ClaimedLevels;
  FIELDS(Totals, ClaimedLevels)
};

void CountFeat(Call& call, AchievementType kind, int count) {
  const auto feats = call.account->Kept<Feats>();
  // Added in 64 bits and then capped, as the sum could overflow 32: 2147483640 and 10 more stay at
  // 2147483647.
  feats->Totals.Set(kind, std::min<int64_t>(int64_t{feats->Totals.Find(kind)} + count, INT32_MAX));
}

void ListAchievements(Call& call, const AchievementInfoGetReq&, AchievementInfoGetRes& answer) {
  const auto feats = call.account->Kept<Feats>();
  for (const auto& row : Tables().achievementBasicTable.All(&QuintaroTable::AchievementBasic::Enable, true)) {
    answer.Achievements.Add(feats->Standing(AchievementType(row->AchievementBasicId)));
  }
}

void RewardAchievement(Call& call, const AchievementRewardGetReq& request, AchievementRewardGetRes& answer) {
  const auto feats = call.account->Kept<Feats>();
  const Ref<Achievement> done = feats->Standing(request.AchievementType);
  // There is no row above the highest level, so this is how the end of an achievement shows.
  const auto level = Tables().achievementTable.FindData(done->BasicId, done->Level);
  if (!level) Refuse(Result::AchievementAlreadyGetReward);
  // With targets of 10 and then 30, twenty more deeds are needed after the first claim.
  if (done->Progress < level->AchievementCount) Refuse(Result::AchievementInsufficientPoint);

  feats->ClaimedLevels.Set(request.AchievementType, done->Level);
  answer.RewardData = Grant(call, {{level->RewardItemType, 1, level->RewardCount}});
  // Read again after the claim, so the answer already shows the next level with the same total.
  answer.Achievement = feats->Standing(request.AchievementType);
}

LISTEN(CountFeat)
SERVE(ListAchievements, RewardAchievement)

}  // namespace
}  // namespace LocalServer

// The achievements: each counts one kind of deed, from the account's first day.
#include "localserver/rules/Deeds.h"
#include "protocol/economy/RewardMessages.h"
#include "tables/economy/AchievementTables.h"

namespace LocalServer {
namespace {

struct Feats {
  static constexpr char KeptAs[] = "Feats";

  Map<AchievementType, int32_t> Totals;
  FIELDS(Totals)
};

void CountFeat(Call& call, AchievementType kind, int count) {
  const auto feats = call.account->Kept<Feats>();
  feats->Totals.Set(kind, std::min<int64_t>(int64_t{feats->Totals.Find(kind)} + count, INT32_MAX));
}

void ListAchievements(Call& call, const AchievementInfoGetReq&, AchievementInfoGetRes& answer) {
  const auto feats = call.account->Kept<Feats>();
  for (const auto& row : Tables().achievementBasicTable.All(&QuintaroTable::AchievementBasic::Enable, true)) {
    const int32_t id = row->AchievementBasicId;
    answer.Achievements.Add(
        New<Achievement>(Achievement{.BasicId = id, .Level = 1, .Progress = feats->Totals.Find(AchievementType(id))}));
  }
}

LISTEN(CountFeat)
SERVE(ListAchievements)

}  // namespace
}  // namespace LocalServer

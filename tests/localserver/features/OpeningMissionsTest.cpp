/*
 * Clears the opening missions and claims their rewards through requests, then reads back their
 * standing. Missions 1 to 6 are cleared in order and each pays once; number 7 is the prize, which
 * is claimed but not cleared, and only after the other six have been paid. Restarts in between
 * show that the progress was stored.
 */
#include "protocol/modes/BeginnerMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServerCampTest : public SettledPlayerTest {
 protected:
  static constexpr int Prize = 7;

  Result Clear(int id) { return phone.ResultOf(With(&OpeningMissionClearReq::MissionId, id)); }
  Ref<OpeningMissionRewardRes> Claim(int id) { return phone.Ask(With(&OpeningMissionRewardReq::MissionId, id)); }

  // A letter for each: rewarded, cleared, or neither.
  std::string Standing() {
    const auto answer = phone.Ask(OpeningMissionGetReq());
    std::string letters;
    for (const auto& mission : answer->Missions) letters += mission->Rewarded ? 'r' : mission->Cleared ? 'c' : '-';
    return letters;
  }
};

TEST_F(ServerCampTest, DrillsAreClearedInTheirOrderAndPaidOnce) {
  EXPECT_EQ(Clear(2), Result::OpeningMissionNotCleared);
  EXPECT_EQ(Claim(1)->Result, Result::OpeningMissionNotCleared);
  // The prize has a valid number, yet it cannot be cleared like the others.
  for (int noDrill : {0, Prize, 8}) EXPECT_EQ(Clear(noDrill), Result::InvalidParameter);
  EXPECT_EQ(Claim(8)->Result, Result::InvalidParameter);

  const int64_t gold = Load()->Money->AllGold();
  EXPECT_EQ(Clear(1), Result::OK);
  EXPECT_EQ(Clear(2), Result::OK);
  // The money in a reward is the new total, not the gain.
  EXPECT_EQ(Claim(1)->Reward->Money->AllGold(), gold + 200);
  Restart();
  // Clearing again is accepted but does not undo the reward.
  EXPECT_EQ(Clear(1), Result::OK);
  EXPECT_EQ(Standing(), "rc-----");
  EXPECT_EQ(Claim(1)->Result, Result::OpeningMissionAlreadyRewarded);
  EXPECT_EQ(Load()->Money->AllGold(), gold + 200);
}

TEST_F(ServerCampTest, ThePrizeWaitsForEveryOtherReward) {
  for (int id = 1; id < Prize; ++id) Clear(id);
  // Claimed from 6 down to 1: rewards, unlike clearing, need no order.
  for (int id = Prize - 1; id >= 1; --id) {
    EXPECT_EQ(Claim(Prize)->Result, Result::OpeningMissionNotAllCleared);
    EXPECT_EQ(Claim(id)->Result, Result::OK);
  }
  EXPECT_THAT(Claim(Prize)->Reward->Items, testing::SizeIs(3)) << "the players of the pack";
  Restart();
  EXPECT_EQ(Standing(), "rrrrrrr");
  EXPECT_EQ(Claim(Prize)->Result, Result::OpeningMissionAlreadyRewarded);
}

}  // namespace

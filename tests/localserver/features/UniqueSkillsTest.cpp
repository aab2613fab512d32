/*
 * Takes one card's unique skill from locked to its highest level and checks the refusal that
 * guards each step. Train edits the card on the server, which stands in for the play that would
 * raise its level or mission progress. The steps build on one another: the card's level allows
 * activation, and activation allows levelling up.
 */
#include "localserver/features/player/LineUp.h"
#include "localserver/rules/Belongings.h"
#include "protocol/player/LineUpMessages.h"
#include "protocol/player/SkillMessages.h"
#include "tables/cards/SkillTables.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class UniqueSkillsTest : public SettledPlayerTest {
 protected:
  static constexpr int Josie = 100009, NotOwned = 100054;

  Result Activate(int card) { return phone.ResultOf(With(&UniqueSkillActiveReq::PlayerBasicId, card)); }
  Result LevelUp(int card) { return phone.ResultOf(With(&UniqueSkillLevelUpReq::PlayerBasicId, card)); }
  void Train(const std::function<void(Zez::Player&)>& change) {
    // Dereferences what Find returns, so the player has to own this card.
    Behind([&](LocalServer::Call& call) { change(*call.account->Kept<LocalServer::Collection>()->Find(Josie)); });
  }
};

TEST_F(UniqueSkillsTest, EveryStepHasItsConditions) {
  EXPECT_EQ(Activate(NotOwned), Result::PlayerNotOwned);
  EXPECT_EQ(Activate(Josie), Result::UniqueSkillNotConditionToAtivate);
  Train([](Zez::Player& card) { card.Level = 4; });
  EXPECT_EQ(LevelUp(Josie), Result::UniqueSkillNotActivated);
  EXPECT_EQ(Activate(Josie), Result::OK);
  EXPECT_EQ(Activate(Josie), Result::UniqueSkillAlreadyActivated);
  EXPECT_EQ(LevelUp(Josie), Result::SkillLevelUpInsufficientMissionCount);

  Train([](Zez::Player& card) { card.MissionProgress = 1000; });
  Behind([](LocalServer::Call& call) { call.account->Wallet->FreeGold = 0; });
  // Mission progress is now sufficient and the wallet is empty, so the gold is what is missing.
  EXPECT_EQ(LevelUp(Josie), Result::SkillLevelUpInsufficientGold);
  for (int level = 2; level <= 5; ++level) {
    Give({LocalServer::Gold(100000)});
    // Has to be refilled in each round, because a level-up sets the progress back to 0 however
    // much there was.
    Train([](Zez::Player& card) { card.MissionProgress = 1000; });
    EXPECT_EQ(LevelUp(Josie), Result::OK);
    Train([&](Zez::Player& card) {
      EXPECT_EQ(Tables().skillTable[card.UniqueSkillId]->Level, level);
      EXPECT_EQ(card.MissionProgress, 0);
    });
  }
  // Progress is 0 again here, yet the answer is the maximum: that check comes before the one for
  // missions.
  EXPECT_EQ(LevelUp(Josie), Result::SkillAlreadyMax);
}

TEST_F(UniqueSkillsTest, TheCaptainPlays) {
  const auto lead = [&](int card) { return phone.ResultOf(With(&CaptainChangeReq::CaptainBasicId, card)); };
  EXPECT_EQ(lead(NotOwned), Result::InvalidParameter);
  EXPECT_EQ(lead(200002), Result::OK);
  Restart();
  EXPECT_EQ(Load()->Team->Decks[0]->CaptainBasicId, 200002);
}

}  // namespace

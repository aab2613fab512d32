/*
 * Takes a fresh account through the tutorial with the requests a phone sends, and checks both the
 * answers and what a reload shows. The order is fixed: a founded team opens step 2, choosing a key
 * player moves on to step 3, and plain step requests lead from there to 6. Founding may be
 * repeated until step 2 and is refused afterwards. Restart followed by Load tells whether a change
 * was kept and not merely answered.
 */
#include "localserver/features/player/Profile.h"
#include "protocol/modes/BeginnerMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "protocol/player/TeamSettingMessages.h"
#include "protocol/player/UserSettingMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

using testing::ElementsAre;

TeamSettingReq Founding(int uniform, int stadium, std::string name) {
  TeamSettingReq request;
  request.UniformBasicId = uniform;
  request.StadiumBasicId = stadium;
  request.Nickname = name;
  return request;
}

// An empty slot becomes 0 instead of being dropped, so an index here is the same index in the
// list: five shift slots with three filled read 1, 2, 3, 0, 0.
std::vector<int> IdsIn(const List<Ref<BasicIdLevel>>& entries) {
  std::vector<int> ids;
  for (const auto& entry : entries) ids.push_back(entry ? entry->BasicId : 0);
  return ids;
}

class FirstStepsTest : public NewPlayerTest {
 protected:
  Ref<TutorialStepChangeRes> Step(int step) { return phone.Ask(With(&TutorialStepChangeReq::Step, step)); }
  Ref<KeyPlayerSelectRes> Choose(int card) { return phone.Ask(With(&KeyPlayerSelectReq::BasicId, card)); }

  // Founds the team under the name the account already has, so that no name change is counted, and
  // then reports step 2. The order matters, since step 2 is refused while there is no team.
  void PlayFirstMatch() {
    phone.Ask(Founding(1, 1, Load()->Nickname));
    Step(2);
  }
};

TEST_F(FirstStepsTest, ANewAccountGetsALineUpButNoTeamAndGetsItOnce) {
  const auto first = Load();
  EXPECT_EQ(first->TutorialStep, 1);
  EXPECT_EQ(first->CurrentUniformId, 0);
  EXPECT_THAT(std::string(first->Nickname), testing::MatchesRegex("Rookie[0-9]{4}"));
  EXPECT_EQ(first->Money->AllGold(), 1000);
  EXPECT_EQ(+first->MaxClassId, 21);
  EXPECT_THAT(IdsIn(first->EquippedShiftIds), ElementsAre(1, 2, 3, 0, 0));
  EXPECT_EQ(first->Team->Batters.Last()->Count, 2);
  EXPECT_EQ(first->Team->Pitchers.size(), 6);

  const Deck& deck = *first->Team->Decks[0];
  // The fielder for a position stands at the position's value less one, and the card's own
  // position in the tables must agree with it.
  for (int position = +Zez::PositionType::C; position <= +Zez::PositionType::RF; ++position) {
    EXPECT_EQ(Tables().batterBasicTable[deck.DefenderIds[position - 1]->BasicId]->DefencePosition, position);
  }
  Restart();
  EXPECT_EQ(Print(*Load()), Print(*first));
}

TEST_F(FirstStepsTest, ATeamIsFoundedFromWhatIsOnOfferAndAnewUntilTheFirstMatch) {
  Caller other(server->GameUrl());
  other.SignIn();
  EXPECT_EQ(other.ResultOf(Founding(1, 1, "Early")), Result::InvalidTime);
  SettleAccount(*server, other.suid);

  const auto before = Load();
  EXPECT_EQ(phone.ResultOf(Founding(7, 1, "Herons")), Result::UniformNotExists);
  EXPECT_EQ(phone.ResultOf(Founding(1, 99, "Herons")), Result::StadiumNotExists);
  EXPECT_EQ(phone.ResultOf(Founding(1, 4, "Herons")), Result::InvalidParameter);
  EXPECT_EQ(phone.ResultOf(Founding(1, 1, "A")), Result::NicknameChangeFailed);
  EXPECT_EQ(phone.ResultOf(Founding(1, 1, "OTTERS")), Result::NicknameDuplicated);
  // The name goes straight into the profile and the claimed names, without a founding request. The
  // phone then tries it with a small í, so the comparison must ignore case beyond the ASCII
  // letters too.
  server->accounts.BySuid(other.suid)->Kept<LocalServer::Profile>()->Nickname = "Íñigo";
  EXPECT_TRUE(server->archive->names.Claim("nickname", "Íñigo", other.suid)) << "as an earlier version did";
  other.Ask(UserDataLoadReq());
  EXPECT_EQ(phone.ResultOf(Founding(1, 1, "íñigo")), Result::NicknameDuplicated);
  EXPECT_EQ(phone.ResultOf(With(&NicknameChangeReq::Nickname, "Herons")), Result::NicknameChangeFailed);
  EXPECT_EQ(Print(*Load()), Print(*before));

  // A later founding replaces the one before, and the count stays at 1 even as Egrets turn into
  // Herons. Afterwards there is a single uniform, number 4, and no money has been spent.
  EXPECT_EQ(phone.Ask(Founding(5, 1, "Egrets"))->NicknameChangeCount, 1);
  EXPECT_EQ(phone.Ask(Founding(4, 3, "Egrets"))->NicknameChangeCount, 1);
  EXPECT_EQ(phone.Ask(Founding(4, 3, "Herons"))->NicknameChangeCount, 1);
  Restart();
  const auto after = Load();
  EXPECT_EQ(after->Nickname, "Herons");
  EXPECT_EQ(after->CurrentUniformId, 4);
  EXPECT_EQ(after->CurrentUniformLogoId, 4);
  EXPECT_EQ(after->StadiumBasicId, 3);
  EXPECT_EQ(after->Uniforms.size(), 1);
  EXPECT_THAT(after->Money, SameAs(before->Money));
  Step(2);
  EXPECT_EQ(phone.ResultOf(Founding(4, 3, "Herons")), Result::InvalidTime);
}

TEST_F(FirstStepsTest, StepsOnlyRiseAndNoneCanBeSkipped) {
  EXPECT_EQ(Step(2)->Result, Result::InvalidTime);  // No team yet.
  EXPECT_EQ(Choose(100051)->Result, Result::InvalidTime);
  PlayFirstMatch();
  EXPECT_EQ(Load()->NicknameChangeCount, 0);
  // After step 2 the key player is due, so 3 is refused for its time and 4, which skips a step,
  // for its value. The choice itself moves the account to 3.
  EXPECT_EQ(Step(3)->Result, Result::InvalidTime);
  EXPECT_EQ(Step(4)->Result, Result::InvalidValue);
  EXPECT_EQ(Choose(100054)->TutorialStep, 3);
  // Reporting a step already passed is no error: the answer holds the current one, which does not
  // fall.
  EXPECT_EQ(Step(2)->Step, 3);
  for (int step = 4; step <= 6; ++step) EXPECT_EQ(Step(step)->Step, step);
  EXPECT_EQ(Step(7)->Result, Result::InvalidValue);

  EXPECT_FALSE(phone.Ask(LobbyEnterReq())->IsPowerTutorialView);
  phone.Ask(PowerTutorialViewReq());
  Restart();
  EXPECT_EQ(Load()->TutorialStep, 6);
  EXPECT_TRUE(phone.Ask(LobbyEnterReq())->IsPowerTutorialView);
}

TEST_F(FirstStepsTest, AKeyBatterTakesTheirPositionAsCaptainAndThereIsNoSecond) {
  PlayFirstMatch();
  EXPECT_EQ(phone.Ask(KeyPlayerListGetReq())->KeyPlayers.size(), 3);
  EXPECT_EQ(Choose(100060)->Result, Result::PlayerNotExists);

  const auto chosen = Choose(100054);
  EXPECT_EQ(chosen->Batter->BasicId, 100054);
  EXPECT_FALSE(chosen->Pitcher);
  EXPECT_EQ(chosen->Deck->CaptainBasicId, 100054);
  EXPECT_EQ(IdsIn(chosen->Deck->DefenderIds)[+Zez::PositionType::LF - 1], 100054);
  EXPECT_THAT(IdsIn(chosen->Deck->BatterIds), testing::UnorderedElementsAreArray(IdsIn(chosen->Deck->DefenderIds)));
  const auto team = Load()->Team;
  // A second choice, though of another card, gets the first answer again and leaves the team as it
  // was.
  EXPECT_THAT(Choose(100051), SameAs(chosen));
  Restart();
  EXPECT_THAT(Load()->Team, SameAs(team));
  EXPECT_THAT(team->Decks[0], SameAs(chosen->Deck));
}

TEST_F(FirstStepsTest, AKeyPitcherStartsTheNextGame) {
  PlayFirstMatch();
  const auto chosen = Choose(200030);
  EXPECT_FALSE(chosen->Batter);
  EXPECT_GT(chosen->Pitcher->PitchingCount, 0);
  EXPECT_THAT(IdsIn(chosen->Deck->StartingPitcherIds), ElementsAre(200030, 200001, 200002));
}

}  // namespace

/*
 * Checks how drills, scrapbook stages, cooperation matches and practice begin, score and end. The
 * first group enters no match: it fills the shared Game() state, takes the rule of the current
 * mode and puts the end checks to it directly. The later groups enter a prepared match, play it by
 * pitches or batted balls, and look at the state, the screens and the messages that the server
 * heard. Either way the mode's data is set first, and scores or runners of a test's own come after
 * that and before the match is entered.
 */
#include "app/scenes/ControllerManager.h"
#include "core/AudioManager.h"
#include "match/modes/POMModeRule.h"
#include "match/modes/StModeRule.h"
#include "match/modes/StagedMatch.h"
#include "match/rules/SingleModeRule.h"
#include "match/show/GameResultUI.h"
#include "model/progress/UserConsumableData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/ModeTeams.h"
#include "protocol/club/CooperationMessages.h"
#include "tables/SysMessageType.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubModeTables.h"
#include "tables/modes/SituationTrainingTables.h"
#include "tests/support/LobbyTest.h"
#include "tests/support/LongRun.h"
#include "tests/support/MatchTest.h"
#include "ui/scrapbook/PieceOfMemoryClear.h"

namespace {

using enum E_GAMEENDTYPE;

// The rules alone, asked as the play would ask them.
class ModeRulesTest : public GameTest {
 protected:
  ModeRulesTest() { UserData::Instance()->LocalUserDataSet(); }

  static Ref<BattleTeamData> Opponent() { return BattleTeamData::Of(*UserData::Instance()); }

  static Ref<InGameRule> Drill(int day) {
    const auto row =
        Tables().situationTrainingTable.First(&QuintaroTable::SituationTraining::SituationTrainingBasicId, day);
    StModeRule::STModeDataSetting(row->SituationTrainingId, Opponent());
    return InGameRule::OfCurrentMode();
  }

  // The stage is chosen before the setting, which is handed only the opponent and so has to find
  // the stage in the user's data.
  static Ref<InGameRule> ScrapbookStage(int id) {
    UserData::Instance()->pieceOfMemoryData->selectedStage = Tables().stageModeTable[id];
    POMModeRule::POMModeDataSetting(Opponent());
    return InGameRule::OfCurrentMode();
  }

  // The runs stay in the shared score, so calls add up. Which reason applies depends on the mode,
  // hence all four are asked; a true says that the match ends, not who wins it.
  static bool EndsWithRuns(InGameRule& rule, int runs) {
    Game().AddScore(runs);
    return rule.GameEndCheck(BASIC_SCORE) || rule.GameEndCheck(ST_GETSCORE) || rule.GameEndCheck(ST_LOSE_SCORE) ||
           rule.GameEndCheck(ST_LOSE_NO_SCORE);
  }
};

TEST_F(ModeRulesTest, ADrillBeginsAtItsMomentAndEndsAtItsGoal) {
  GivenTable(
      "SituationTrainingBasic",
      "SituationTrainingBasicId,UserRole,ScoreAway,ScoreHome,OutCount,Runner1B,Runner3B,ClearType,ClearTypeValue,"
      "StadiumResourceId\n1,false,4,1,1,true,true,1,2,1\n2,true,5,0,0,false,false,2,2,1\n"
      "3,true,5,0,0,false,false,3,0,1\n4,true,5,0,0,false,false,4,2,1");
  Ref<InGameRule> rule = Drill(1);
  EXPECT_TRUE(Game().IsMyAttack());
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 4);
  EXPECT_EQ(Game().m_data.m_outCount, 1);
  // The table above has no column for a runner on second, so that base has to read as empty, which
  // is -1.
  EXPECT_EQ(Game().Runner2, -1);
  EXPECT_EQ(Game().Runner3, GameManager::GetHitterIndexCalc(Game().GetNowHitterIndex() - 2));
  // The goal's value is 2: one run is too few, and the second, added to it, ends the drill.
  EXPECT_FALSE(EndsWithRuns(*rule, 1));
  EXPECT_TRUE(EndsWithRuns(*rule, 1));

  // The starter's strike-out stays when he is relieved, and the reliever's counts once.
  rule = Drill(2);
  ++Game().GetNowPitcher()->record.strikeOutCount;
  Game().ExchangePitcher(HomeAway::Away, Game().GetMyTeam()->GetChangePitcher());
  EXPECT_FALSE(rule->GameEndCheck(ST_STRIKEOUT));
  ++Game().GetNowPitcher()->record.strikeOutCount;
  // One strike-out by each pitcher makes 2. Losing the starter's would leave 1, and counting the
  // reliever's twice would give 3.
  EXPECT_EQ(StModeRule::GetCurrentProgress(), 2);
  EXPECT_TRUE(rule->GameEndCheck(ST_STRIKEOUT));

  // With a value of 0 the first run already ends drill 3. Drill 4 bears its 2 runs and ends at the
  // third, so there the value has to be passed, not just reached.
  EXPECT_TRUE(EndsWithRuns(*Drill(3), 1));
  rule = Drill(4);
  EXPECT_FALSE(EndsWithRuns(*rule, 2));
  EXPECT_TRUE(EndsWithRuns(*rule, 1));
}

TEST_F(ModeRulesTest, AStagesRoleSaysWhichHalvesArePlayed) {
  EXPECT_TRUE(ScrapbookStage(3)->GameEndCheck(BASIC_ROTATION));  // The user bats first, and only that.
  EXPECT_TRUE(Game().IsMyAttack());

  // Here the user fields first, so the change of sides must not end the stage; a run after it
  // does.
  const Ref<InGameRule> whole = ScrapbookStage(7);
  EXPECT_TRUE(Game().IsMyDefence());
  EXPECT_FALSE(whole->GameEndCheck(BASIC_ROTATION));
  Game().AddRotation();
  EXPECT_TRUE(EndsWithRuns(*whole, 1));
}

TEST_F(ModeRulesTest, CoopRulesAreToldInLinesAndPitchesAreCounted) {
  const auto restriction = [](int16_t target, int value) {
    return New<Zez::ClubCooperationRule>(3, 0, target, +SysMessageType::Common_RemainTime, value);
  };
  ClubCooperationInGame& coop = Game().clubCooperationInGame;
  coop.Init();
  EXPECT_EQ(coop.SetRule({}), "");
  // Each restriction gives one line of text. Target 4 passes its 9 on as the highest score, and
  // target 3 with 0 forbids stolen bases.
  EXPECT_EQ(Split(coop.SetRule({.Rules = {restriction(3, 0), restriction(4, 9)}}), '\n').size(), 2);
  EXPECT_EQ(coop.maxScore, 9);
  EXPECT_THAT(coop.noRule, testing::ElementsAre(ClubCooperationNoRule::StolenBase));

  // Neighbouring calls for one pitcher share an entry, and a pitcher who comes back gets a new
  // one: 1, 1, 2, 1 becomes entries of 2, 1 and 1 pitches.
  for (int pitcher : {1, 1, 2, 1}) coop.AddPitcherPitchingCount(pitcher);
  ASSERT_EQ(coop.pitcherPitchingCounts.size(), 3);
  EXPECT_EQ(coop.pitcherPitchingCounts[0]->PitchingCount, 2);
}

using ModeResultTest = LobbyTest;

TEST_F(ModeResultTest, AStageClearedFromBehindIsReportedAndARefusalStillLeadsHome) {
  User().pieceOfMemoryData->selectedStage = Tables().stageModeTable[1];
  POMModeRule::POMModeDataSetting(BattleTeamData::Of(User()));
  Game().m_data.m_score[+HomeAway::Away] = 6;
  Stage::EnterPreparedMatch();
  server->faults.Add({.trouble = Trouble::BadResult, .kind = ZezGame::ProtocolId::PomGameClear});
  Stage::BatBall(90, 35, 48);
  // The wait ends as soon as the winning music plays, so the state read next belongs to the
  // deciding play and not to the result.
  Stage::RunUntil("the music", [] { return AudioManager::Instance()->IsBGMPlaying("Sound/BGM/KX_BGM_08_WIN"); });
  EXPECT_EQ(InGame().m_state, InGameController::State::DefenseView) << "it starts with the deciding run";
  Stage::RunToNextTurn();

  Settle();
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::PomGameClear), 1);
  player.Tap("OKBtn");
  RunSeconds(2);
  player.Tap("exitBtn");
  EXPECT_TRUE(RunUntil([] { return bool(LobbyController::Instance()); }));
}

// A walk books no run batted in, yet the story of a final has to name who brought the run home.
TEST_F(ModeResultTest, AStageIsWonByAWalkInEitherHalf) {
  using Stages = QuintaroTable::StageMode;
  UserPieceOfMemoryData& scrapbook = *User().pieceOfMemoryData;
  for (const E_ROLE role : {E_ROLE::LASTATTACK, E_ROLE::FIRSTATTACK}) {
    // One run fulfils the mission, so with the bases full a single walk is enough, whichever half
    // the user bats in.
    scrapbook.selectedStage = Tables().stageModeTable.First(&Stages::UserRole, role, &Stages::Mission1,
                                                            E_MISSION_TYPE::SCOREGET, &Stages::Mission1Value, 1);
    POMModeRule::POMModeDataSetting(BattleTeamData::Of(User()));
    Game().SetRunners(true, true, true);
    Stage::EnterPreparedMatch();
    // Read before the pitches, because after the walk another hitter is up.
    const int batter = Game().GetNowHitter()->basicId;
    for (int ball = 0; ball < 4; ++ball) Stage::TakePitch(false);
    Stage::RunUntil("the result", [&] {
      // Checked each time the wait asks whether it is over, not just once at the end.
      EXPECT_FALSE(player.Find("maxChange/ani")->IsShown()) << "nobody has reached the run limit";
      return InGame().m_state == InGameController::State::GameResult;
    });
    EXPECT_EQ(Game().m_data.m_winHomeAway, Game().m_data.m_myHomeAway);
    EXPECT_EQ(scrapbook.pomInGame.firstScoreHitterBasicID, batter);
  }
}

TEST_F(ModeResultTest, AnItemIsSpentOnceOnEachPitchAlsoOnBallFour) {
  User().consumableData->slots[0]->unlimitedRemainTime->SetTime(TimeSpan::FromMinutes(30));
  User().pieceOfMemoryData->selectedStage = Tables().stageModeTable[1];
  POMModeRule::POMModeDataSetting(BattleTeamData::Of(User()));
  Game().SetRunners(false, false, false);
  Stage::EnterPreparedMatch();
  // A refusal must not hold the match up.
  server->faults.Add({.trouble = Trouble::BadResult, .kind = ZezGame::ProtocolId::ConsumableItemUse});
  // Four balls, four uses: the last pitch also ends the turn and still has to spend its item.
  for (int ball = 0; ball < 4; ++ball) Stage::TakePitch(false);
  Stage::RunToNextTurn();
  EXPECT_EQ(Runners().Count(), 1);
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::ConsumableItemUse), 4);
}

TEST_F(ModeResultTest, DrillsStagesAndCoopMatchesArePlayedToOneResult) {
  using Id = ZezGame::ProtocolId;
  // The remainder by 3 picks the mode, so the quotient picks the table row, starting over after
  // the last. Seed 7 gives 1 and 2: a scrapbook stage, from the third row.
  const auto pick = [](const auto& table, int seed) { return table.All()[seed / 3 % table.All().size()]; };
  for (int seed : ::Runs(3, 300)) {
    SCOPED_TRACE(seed);
    const Ref<BattleTeamData> other = BattleTeamData::Of(User());
    const Id report = std::array{Id::SituationTrainingEnd, Id::PomGameClear, Id::ClubCooperationEndResult}[seed % 3];
    if (report == Id::SituationTrainingEnd) {
      StModeRule::STModeDataSetting(pick(Tables().situationTrainingTable, seed)->SituationTrainingId, other);
    } else if (report == Id::PomGameClear) {
      User().pieceOfMemoryData->selectedStage = pick(Tables().stageModeTable, seed);
      POMModeRule::POMModeDataSetting(other);
    } else {
      Game().GameMode = GameMode::ClubCooperation;
      Game().clubCooperationInGame.Init();
      Game().clubCooperationInGame.teamId = pick(Tables().cooperationTeamTable, seed)->CooperationTeamId;
      // Cooperation falls on seeds 2, 5, 8 and so on, which are even and odd by turns, so the user
      // gets to play both sides.
      SetStagedMatch({.stadium = 1, .mySide = HomeAway(seed % 2), .first = true}, other);
    }
    Stage::EnterSeeded(seed, &Stage::EnterPreparedMatch);
    // Nobody taps in this loop, so the user's side has to play by itself.
    InGame().UserAutoClk = true;
    requests.clear();
    server->faults.Add({.trouble = Trouble::BadResult, .kind = report});
    Stage::RunUntil("the result", [] { return InGame().m_state == InGameController::State::GameResult; });
    Settle();
    // Both accounts of the winner have to speak against the user before a stage passes for lost,
    // and only then is no report expected. The bool below turns into the 0 or 1 to compare with;
    // drills and cooperation matches are reported won or lost.
    const bool isLostStage = report == Id::PomGameClear && Game().m_data.m_winHomeAway != Game().m_data.m_myHomeAway &&
                             Game().GetHomeAwayWinTeam() != Game().m_data.m_myHomeAway;
    EXPECT_EQ(TimesHeard(report), !isLostStage);
    EXPECT_TRUE(UI().object->GetBelow<GameResultUI>() || UI().object->GetBelow<PieceOfMemoryClear>());
  }
}

using PracticeTest = MatchTest;

TEST_F(PracticeTest, BattingPracticeHasNoFieldersAndGoesOn) {
  UserData& user = *UserData::Instance();
  user.LocalUserDataSet();
  Game().GameMode = GameMode::HRMode;
  SetStagedMatch({.stadium = 1, .mySide = HomeAway::Away}, BattleTeamData::Of(user));
  Stage::EnterPreparedMatch();
  PlayBall(90, 35, 48);
  PlayBall(100, 5, 25);
  // A walk and a strike-out, which would put a runner on and an out on the board in a real match.
  // Here the outs stay at 0 and the batter remains in view.
  TakePitches("bbbbsss");
  EXPECT_EQ(Count().m_outCount, 0);
  EXPECT_EQ(InGame().m_state, State::BatterView);
  EXPECT_EQ(Runs(), 0);
  EXPECT_FALSE(InGame().GetDefenderObject(DefencePosition::SS)->IsShown());
}

TEST_F(PracticeTest, ModesWithoutARuleOfTheirOwnPlayASingleMatch) {
  using enum GameMode;
  for (const GameMode mode : {Single2, DefenseViewTest, PitcherViewTest, BatterViewTest}) {
    Enter({.mode = mode});
    TakePitches("sss");
    EXPECT_TRUE(InGame().Rule.As<SingleModeRule>()) << ToText(mode);
    EXPECT_EQ(Count().m_outCount, 1) << ToText(mode);
  }
}

}  // namespace

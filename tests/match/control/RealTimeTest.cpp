#include "app/global/LiveBattle.h"
#include "engine/base/Format.h"
#include "match/control/ITcpClient.h"
#include "match/control/Progress.h"
#include "match/field/BallData.h"
#include "match/fielding/Fielder.h"
#include "match/hud/UIInGame.h"
#include "match/hud/shifts/InGameShiftUI.h"
#include "match/pitch/Pitcher.h"
#include "match/play/DefenceManager.h"
#include "match/rules/PvPModeRule.h"
#include "match/states/BatterView.h"
#include "match/states/ResultView.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/UserAbilityMissionData.h"
#include "model/team/BattleTeamData.h"
#include "samples/match/Onlooker.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tests/support/MatchTest.h"

namespace {

// Notes what the match sends. It answers nothing, but lets the loading end.
class NotingConnection : public ITcpClient {
 public:
  void SendLoadingEndQ() override { LiveBattle::Current().AllUserLoading = true; }
  void SendReconnectLoadingEnd() override { SendLoadingEndQ(); }
  void SendGameStartQ() override { sent.push_back("GameStart"); }
  void SendTurnStartQ(const std::vector<ZezBattleCommon::ApplySkill>&) override { sent.push_back("TurnStart"); }
  void SendReadyQ() override { sent.push_back("Ready"); }
  void SendPitchingStartQ() override { sent.push_back("Pitch"); }
  void SendBuntQ(bool) override { sent.push_back("Bunt"); }
  void SendSwingStartQ() override { sent.push_back("Swing"); }
  void SendHittingDataQ(const ZezBattleCommon::HittingDataQ&) override { sent.push_back("Hit"); }
  void SendCatcherBallQ() override { sent.push_back("Caught"); }
  void TurnEnd() override { sent.push_back("TurnEnd"); }
  void SendClickBase(Zez::Base, HomeAway) override { sent.push_back("Base"); }
  void SendChangeShift(int id) override { sent.push_back(Format("Shift{0}", id)); }
  void SendChangePitcherSelected(bool isMine, int id) override {
    sent.push_back(Format("{0}{1}", isMine ? "MyReliever" : "Reliever", id));
  }
  void SendEmoticon(int) override {}
  void SendAlive() override {}
  bool GetDisconnect() const override { return false; }
  void Disconnect() override {}
  void SetKeyChain(KeyIndex, const std::string&) override {}
  void SetBattleKey(const std::string&) override {}
  void SetBattleId(int) override {}

  std::vector<std::string> sent;
};

class RealTimeTest : public MatchTest {
 protected:
  // Up to the first turn that the server has opened.
  void Join(HomeAway mySide, const Ref<InGameRule>& rule = {}) {
    UserData& user = *UserData::Instance();
    user.LocalUserDataSet();
    LiveBattle::Current().tcpClient = connection;
    Game().GameMode = GameMode::PVP;
    Game().PvPMode = E_PVPMODE::CRESTMARK;
    Game().m_data.m_currentStadium = Tables().stadiumResourceTable.Get(1);
    Game().SetLastInning(mySide, BattleTeamData::Of(user), BattleTeamData::Of(user));
    Stage::EnterPreparedMatch();
    if (rule) InGame().Rule = rule;
    EXPECT_EQ(Await(), "GameStart");
    InGame().OnGameStart();
    EXPECT_EQ(Await(), "TurnStart");
    Game().IsTurnStart = true;
    Game().m_data.m_nextHitter = false;
  }

  // All that is sent within so many seconds.
  std::string Await(float seconds = 15) {
    RunSeconds(seconds);
    return ::Join(std::exchange(connection->sent, {}), " ");
  }

  // Skill n never acts, and leads to one whose mission is number n.
  static void GivenASkillForEachMission() {
    std::string skills =
        "SkillId,SkillBasicId,AbilityLevelUpLink,AbilityLevelUpMissionType,AbilityLevelUpMissionCount\n";
    for (int n = 1; n < +CardMission::End; ++n) skills += Format("{0},1,{1},0,0\n{1},1,0,{0},10\n", n, n + 100);
    GivenTable("Skill", skills);
    GivenTable("SkillBasic", "SkillBasicId\n1\n");
  }
  static void Pursue(CardMission mission, const Ref<UserPlayerData>& card) {
    card->uniqueSkillID = +mission;
    card->UniqueSkillActive = true;
  }
  static int ProgressOf(const Ref<UserPlayerData>& card) {
    const auto counted = UserData::Instance()->userAbilityMission->missionProgress.Find(card->basicId);
    return counted ? counted->AddProgress : 0;
  }

  const Ref<NotingConnection> connection = New<NotingConnection>();
};

TEST_F(RealTimeTest, ThePitcherWaitsForTheServerAtEachGate) {
  Join(HomeAway::Home);
  EXPECT_EQ(Await(), "Ready");  // With the bad pitch of somebody who has chosen none.
  InGame().OnReadyAll();
  EXPECT_EQ(Await(3), "Pitch");
  EXPECT_FALSE(InGame().pitcher->IsPitching);

  Game().IsPitching = true;
  EXPECT_EQ(Await(6), "Caught");
  EXPECT_EQ(Count().m_strikeCount, 0);
  ThePitch().CatcherBallB = true;
  InGame().OnPitchingBallEnd();
  EXPECT_EQ(Await(6), "TurnEnd");
  EXPECT_EQ(Count().m_strikeCount, 1);
}

TEST_F(RealTimeTest, TheComputerPitchesForAnOpponentWhoHasLeft) {
  for (bool hasChosen : {true, false}) {
    Join(HomeAway::Away);
    EXPECT_EQ(Await(6), "");
    if (hasChosen) {
      InGame().OnOppornentReady();
      InGame().OnReadyAll();
      EXPECT_EQ(Await(3), "Ready");
    }
    InGame().OppornentDisconnect();
    InGame().OppornentDisconnect();
    if (!hasChosen) {
      EXPECT_EQ(Await(3), "Ready") << "or the server never opens the pitch";
      InGame().OnReadyAll();
    }
    EXPECT_EQ(Await(8), "Caught TurnEnd");
    EXPECT_EQ(Count().m_strikeCount, 1);
    EXPECT_EQ(Game().GetConnectState(), GameManager::E_CONNECT::DISCONNECT);
  }
}

TEST_F(RealTimeTest, AFormationIsOnlyAskedFor) {
  Join(HomeAway::Home);
  player.Tap("inGameShiftUI/Shift3");
  player.Tap("inGameShiftUI/Shift1");
  EXPECT_EQ(Await(0.1f), "Shift3 Shift1");
  EXPECT_EQ(Game().GetDefenceTeam()->currentShiftBasicId, 1);
  Hud().inGameShiftUI->ChangeFormation(3);
  EXPECT_TRUE(player.Find("Shift3/On")->IsShown());
}

TEST_F(RealTimeTest, TheBatterSeesTheFormationThatIsRelayed) {
  Join(HomeAway::Away);
  Hud().inGameShiftUI->ChangeFormation(3);
  RunSeconds(0.5f);
  EXPECT_EQ(player.Texts("away/shiftChange").size(), 0);
  EXPECT_TRUE(player.Sees("Play Deep"));
  EXPECT_FALSE(Hud().inGameShiftUI->IsLive());
}

TEST_F(RealTimeTest, ARelieverIsAskedForOnceAndComesWithTheRelay) {
  Join(HomeAway::Home);
  Await();
  InGame().OnReadyAll();
  Await(3);
  Game().IsPitching = true;
  EXPECT_EQ(Await(6), "Caught");
  const Ref<UserPitcherData> starter = Game().GetNowPitcher();
  starter->pitchAbleCount = 0;
  ThePitch().CatcherBallB = true;
  InGame().OnPitchingBallEnd();
  EXPECT_EQ(Await(6), "TurnEnd");
  InGame().NextCoStart();
  EXPECT_EQ(Await(1), "");

  const int second = Game().GetDefenceTeam()->CurrentRelayPitcherFromOrder(1)->basicId;
  player.Tap("Reliever2/btn_Reliever");
  player.Tap("Reliever3/btn_Reliever");
  Hud().ChangePitcherShow(true);  // The server's own announcement comes late.
  EXPECT_EQ(Await(8), Format("MyReliever{0}", second));
  EXPECT_EQ(Game().GetNowPitcher(), starter);
  InGame().ChangePitcherSelected(second);
  EXPECT_EQ(Await(1), "TurnStart");
  EXPECT_FALSE(player.Find("changePitcherUI")->IsShown());
}

TEST_F(RealTimeTest, TheBatterSendsHisBuntAndHisSwing) {
  Join(HomeAway::Away);
  InGame().OppornentDisconnect();
  EXPECT_EQ(Await(6), "Ready");
  InGame().OnReadyAll();
  player.Tap("Btn_Hit/Bunt");
  player.Tap("Btn_Hit/Normal");
  ASSERT_TRUE(RunUntil([] { return InGame().pitcher->IsThrowBall; }));
  player.TapAt({800, 450});
  EXPECT_EQ(Await(0.1f), "Bunt Bunt Swing Hit");
}

TEST_F(RealTimeTest, TheClubsRulePlaysAsTheLeaguesAndKeepsTheServersWinner) {
  Join(HomeAway::Away, New<PvPClubRule>());
  EXPECT_TRUE(InGame().InGameState().As<BatterView_PvPClub>());
  InGame().OnOppornentReady();
  EXPECT_EQ(Await(1), "Ready");

  Count().m_winHomeAway = HomeAway::Home;
  InGame().Rule->SetGameEnd();
  EXPECT_TRUE(InGame().InGameState().As<ResultView_ClubPvP>());
  EXPECT_EQ(Count().m_winHomeAway, HomeAway::Home);
}

TEST_F(RealTimeTest, APlayCountsForTheCardsAndEndsWhenTheServerSaysSo) {
  using enum DefencePosition;
  Join(HomeAway::Home);
  EXPECT_EQ(Await(), "Ready");
  Onlooker::Attend()->excuses = true;
  Count().m_outCount = 2;

  GivenASkillForEachMission();
  const struct {
    DefencePosition part;
    CardMission mission;
    int progress;
  } cards[] = {{SS, CardMission::Throw, 1},
               {B1, CardMission::OutOfGroundBall, 1},
               {B3, CardMission::OutOnDefense, 0},
               {LF, CardMission::OutOnTeamOfGroundBall, 1},
               {CF, CardMission::OutOnTeamOfFlyBall, 0},
               {P, CardMission::Blank, 1}};
  for (const auto& each : cards) Pursue(each.mission, Fielders()[each.part].card);

  Game().InitRandomValue({1'500'000'000});
  Defence().HittingBall({BallLaunch::Kind::Batted, 105, 3, 23, {0, 0.75f, 0.5f}}, false);
  const int half = Count().m_rotationCount;
  EXPECT_EQ(Await(20), "TurnEnd");
  EXPECT_EQ(Count().m_rotationCount, half + 1);
  EXPECT_EQ(InGame().m_state, State::DefenseView);
  for (const auto& each : cards) {
    EXPECT_EQ(ProgressOf(Fielders()[each.part].card), each.progress) << ToText(each.mission);
  }

  Fielders().SetNextView();
  EXPECT_EQ(Await(), "TurnStart");
  EXPECT_EQ(InGame().m_state, State::BatterView);
}

TEST_F(RealTimeTest, ARunBattedInFromBehindCountsOnlyFromBehind) {
  Join(HomeAway::Away);
  GivenASkillForEachMission();
  const Ref<UserBatterData> batter = Game().GetNowHitter();
  Pursue(CardMission::LosingRBI, batter);
  ThePitch().ballData = Tables().pitchingBallTable.First();
  Defence().m_status = DefenceManager::Status::Hitting;
  Runners().CreateRunner(BattersBox, batter, true, 0);
  Runners().Last().currentBase = HomePlate;
  Runners().Last().score = true;
  for (const int behind : {0, 1}) {
    Runners().startScore[+HomeAway::Home] = behind;
    Runners().RunnerRecordSetting();
    EXPECT_EQ(ProgressOf(batter), behind);
  }
}

TEST_F(RealTimeTest, MissionsAgainstOneHandCountOnlyThat) {
  using enum CardMission;
  Join(HomeAway::Home);
  GivenASkillForEachMission();
  const Ref<UserPitcherData> pitcher = Game().GetNowPitcher();
  const Ref<UserBatterData> batter = Game().GetNowHitter();
  const struct {
    CardMission mission;
    bool isMyAttack, isOffLefty;
    void (*happens)();
  } cases[] = {{VsLeftyPitcher, true, true, Progress::CountNewDuel},
               {VsRightyPitcher, true, false, Progress::CountNewDuel},
               {VsLeftyBatter, false, true, Progress::CountNewDuel},
               {VsRightyBatter, false, false, Progress::CountNewDuel},
               {VsLeftyBatterOut, false, true, Progress::CountBatterOut},
               {VsRightyBatterOut, false, false, Progress::CountBatterOut}};
  for (const auto& each : cases) {
    SCOPED_TRACE(ToText(each.mission));
    Count().m_myHomeAway = each.isMyAttack ? HomeAway::Away : HomeAway::Home;
    const Ref<UserPlayerData> mine = each.isMyAttack ? Ref<UserPlayerData>(batter) : pitcher;
    Pursue(each.mission, mine);
    for (bool isLefty : {false, true}) {
      pitcher->throwHand = isLefty ? ThrowHand::Left : ThrowHand::Right;
      batter->hitterPos = isLefty ? HitterPosition::Right : HitterPosition::Left;  // The side of the plate.
      const int before = ProgressOf(mine);
      each.happens();
      EXPECT_EQ(ProgressOf(mine) - before, isLefty == each.isOffLefty);
    }
  }
}

}  // namespace

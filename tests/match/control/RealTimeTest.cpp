#include "app/global/Global.h"
#include "match/control/ITcpClient.h"
#include "match/pitch/Pitcher.h"
#include "match/rules/PvPModeRule.h"
#include "match/states/BatterView.h"
#include "match/states/ResultView.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tests/support/MatchTest.h"

namespace {

// Notes what the match sends. It answers nothing, but lets the loading end.
class NotingConnection : public ITcpClient {
 public:
  void SendLoadingEndQ() override { Global::Instance()->AllUserLoading = true; }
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
  void SendChangeShift(int) override { sent.push_back("Shift"); }
  void SendChangePitcherSelected(bool, int) override { sent.push_back("Reliever"); }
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
    Global::Instance()->tcpClient = connection;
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
  Join(HomeAway::Away);
  EXPECT_EQ(Await(6), "");
  InGame().OnOppornentReady();
  InGame().OnReadyAll();
  EXPECT_EQ(Await(3), "Ready");

  InGame().OppornentDisconnect();
  InGame().OppornentDisconnect();
  EXPECT_EQ(Await(8), "Caught TurnEnd");
  EXPECT_EQ(Count().m_strikeCount, 1);
  EXPECT_EQ(Game().GetConnectState(), GameManager::E_CONNECT::DISCONNECT);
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

}  // namespace

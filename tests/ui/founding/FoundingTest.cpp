// A new coach's first minute, played by touches against the local server.
#include "core/ui/Open.h"
#include "engine/device/phone/Service.h"
#include "engine/world/Figure.h"
#include "localserver/storage/Archive.h"
#include "match/character/CharacterManager.h"
#include "match/control/InGameController.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/match/GameManager.h"
#include "model/team/UserTeamData.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/player/TeamSettingMessages.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "tables/match/StadiumTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/UIModelView.h"
#include "ui/founding/StadiumSelectPop.h"

using testing::ElementsAre;
using ZezGame::ProtocolId;

namespace {

// Leads a new account through the welcome, the choice of uniform, stadium and name, and the
// founding of the team. The choices are gathered on the team page and go to the server together
// when btn_Select is tapped; until then nothing is founded. Tests read the choice from the
// figure's dress and the page's labels, and the result from the user's data and the reports sent.
// The last test opens the stadium popup by itself, with the ordinary lobby account.
class FoundingTest : public LobbyTest {
 protected:
  using Page = LobbyController::Page;

  // The account is left as it is, without a team, since a finished one would never see these
  // pages.
  FoundingTest() : LobbyTest(Stage::Account::AsItIs) {}

  void SkipTheWelcome() {
    RunSeconds(0.3f);
    Tap("btn_Skip");
  }
  void Name(const std::string& name) {
    Tap("btn_TeamName");
    player.Type(name);
    Tap("btnConfirm");
  }

  Ref<SceneObject> Josie(const std::string& screen) {
    return player.Find<UIModelView>(screen + "/modelView")->GetModelObj();
  }
  Dress WornOn(const std::string& screen) { return Josie(screen)->Get<Figure>()->Worn(); }
  Ref<SceneObject> Child(const char* of, int index) { return player.Find(of)->Children()[index]; }
  // Each goes out as "Platform.key", and once more with the phone's model.
  std::vector<std::string> KeysCounted() const {
    std::vector<std::string> keys;
    for (const auto& request : requests) {
      const auto count = request.Protocol.As<ZezGame::KeyCountReq>();
      // Only the send with exactly two parts is kept, so a key is listed once and without its
      // platform.
      if (count && Split(count->Key, '.').size() == 2) keys.push_back(Split(count->Key, '.')[1]);
    }
    return keys;
  }
  std::string Shown(const char* label) { return player.Find<Label>(label)->text; }
};

TEST_F(FoundingTest, TheWelcomeWaitsForHerMotionAndThenGoesOnByTapsAndTheBackKey) {
  RunSeconds(0.3f);
  // While she is still moving, neither a tap nor the back key may bring the first line forward.
  player.Tap("btn_OneClick");
  player.Back();
  EXPECT_FALSE(player.Sees("Josie Maplewood"));
  ASSERT_TRUE(RunUntil([&] { return player.Sees("Josie Maplewood"); }));

  for (const char* line : {"There you are", "Each team", "Win games"}) {
    RunSeconds(0.4f);
    EXPECT_TRUE(player.Sees(line));
    // The middle line is passed with the back key and the others by tap, so both ways are tried.
    if (line[0] == 'E') {
      player.Back();
    } else {
      player.Tap("btn_OneClick");
    }
  }
  RunSeconds(0.4f);
  EXPECT_TRUE(player.Sees("You pick!"));
  // Three presses in a row must lead to the team page and no further.
  for (int i = 0; i < 3; ++i) player.Back();
  RunSeconds(1);
  EXPECT_EQ(Lobby().currentPage, Page::TeamSetting);
  // One manager means that the welcome's figure is gone and only the team page's is left.
  EXPECT_EQ(Scenes::Current().FindAll<CharacterManager>().size(), 1);

  // The team page can't be left by the back key, and the lobby must not be entered before there is
  // a team.
  player.Back();
  RunSeconds(1);
  EXPECT_TRUE(player.CanTap("btn_Select"));
  EXPECT_EQ(TimesHeard(ProtocolId::LobbyEnter), 0);
}

TEST_F(FoundingTest, AUniformIsTriedOnHomeAndAwayAndOnlyAChosenOneIsKept) {
  SkipTheWelcome();
  Tap("btn_Uniform");
  EXPECT_FALSE(player.Find("TeamSetting/charEvent")->IsShown());
  EXPECT_EQ(WornOn("UniformSelectPopupUI").uniform, WornOn("TeamSetting").uniform);
  Tap(Child("uniformToggle", 2));
  player.TapText("Away");
  EXPECT_EQ(WornOn("UniformSelectPopupUI").uniform, "Badgers");
  EXPECT_TRUE(WornOn("UniformSelectPopupUI").away);
  Tap("UniformSelectPopupUI/btn_Select");
  EXPECT_EQ(WornOn("TeamSetting").uniform, "Badgers");
  // Away is only a way of looking at the uniform. The choice is carried back to the page, the side
  // is not.
  EXPECT_FALSE(WornOn("TeamSetting").away);

  Tap("btn_Uniform");
  EXPECT_EQ(Shown("UniformSelectPopupUI/lb_TeamName"), "Pinewood Badgers");
  // This uniform is tried on but never selected, so Back must leave the Badgers in place.
  Tap(Child("uniformToggle", 5));
  player.Back();
  Settle();
  EXPECT_EQ(Shown("btn_Uniform/Value"), "Pinewood Badgers");
  EXPECT_EQ(Scenes::Current().FindAll<CharacterManager>().size(), 1);

  player.Drag("TeamSetting/charEvent", {-100, 0});
  EXPECT_NEAR(Josie("TeamSetting")->rotation.ToEuler().y, 50, 1);
}

TEST_F(FoundingTest, TheChoicesFoundTheTeamAndItsPhotographLeadsHome) {
  SkipTheWelcome();
  Tap("btn_Uniform");
  Tap(Child("uniformToggle", 2));
  Tap("UniformSelectPopupUI/btn_Select");
  Tap("btn_Stadium");
  EXPECT_FALSE(player.Sees("381 ft"));
  Tap(Child("listParentGrid", 1));
  player.TapOver(Child("listParentGrid", 3));  // Locked.
  Tap("btn_Apply");
  Name("Otters");
  // The name is only noted on the page. It travels with the founding, not in a request of its own.
  EXPECT_EQ(TimesHeard(ProtocolId::NicknameChange), 0);
  EXPECT_FALSE(User().IsTeamCreated());

  Tap("btn_Select");
  RunSeconds(1.5f);
  const std::vector<std::string> texts = player.Texts("TeamSettingResult");
  // Text 15 is read below, so the test has to stop here if there are fewer. The photograph lists
  // hitters from 0, the first starter at 9, a relief pitcher at 14 and then the team's name.
  ASSERT_GT(texts.size(), 15);
  EXPECT_EQ(texts[0], User().team->GetHitterData(0)->name());
  EXPECT_EQ(texts[9], User().team->CurrentStartPitcherFromOrder(0)->name());
  EXPECT_EQ(texts[14], User().team->CurrentRelayPitcherFromOrder(2)->name());
  EXPECT_EQ(texts[15], "Otters");
  EXPECT_EQ(WornOn("charUIs").uniform, "Badgers");
  EXPECT_THAT(
      Phone::Asked("Reports.Analytics").back(),
      ElementsAre("fi_team_foundation", "fi_uniform=Uniform_3", "fi_home_stadium=Stadium_Sunshine", "fi_nickname=yes"));
  EXPECT_THAT(KeysCounted(), ElementsAre("team_uniform", "team_homestadium", "team_foundation", "team_namechange"));

  player.Tap("TeamSettingResult/btn_Back");
  Settle();
  // The back key after the photograph must not stop the way into the tutorial match.
  player.Back();
  ASSERT_TRUE(RunUntil([] { return bool(InGameController::Instance()); }));
  EXPECT_EQ(GameManager::Instance()->GameMode, GameMode::TutorialMode);
  EXPECT_FALSE(player.Find("TeamSettingResult"));

  auto team = [] {
    return std::tuple(User().NickName, User().NicknameChangeCount, User().EquippedUniformID, User().CurrentLogoID,
                      User().HomeBasicStadiumID, User().UniformList.size());
  };
  // The ids are one more than the places tapped: uniform 2 gives id 3, which sets the logo too,
  // and stadium 1 gives id 2. The name chosen here counts as the first change. Comparing again
  // after the restart shows that the server kept the same.
  const auto founded = std::tuple("Otters", 1, 3, 3, 2, 1);
  EXPECT_EQ(team(), founded);
  RestartGame(Stage::Arrival::AtTheDoor);
  EXPECT_EQ(team(), founded);
}

TEST_F(FoundingTest, ADoubleTapThatClosesAPopupDoesNotFoundTheTeam) {
  SkipTheWelcome();
  for (auto [opens, closes] :
       {std::pair("btn_Uniform", "UniformSelectPopupUI/btn_Select"), {"btn_Stadium", "btn_Apply"}}) {
    Tap(opens);
    player.Tap(closes);
    // The second tap of a double tap lands 0.1 s later on btn_Select, which lies under the closed
    // popup. It must be ignored, or the team would be founded by accident.
    RunSeconds(0.1f);
    Tap("btn_Select");
    ASSERT_FALSE(User().IsTeamCreated()) << opens;
  }
}

TEST_F(FoundingTest, ANameThatIsTakenLeavesThePageForAnotherTry) {
  // The name is claimed in small letters for account 77, yet Otters is refused too: capitals don't
  // make a name different.
  OnServer([](LocalServer::Call& call) { EXPECT_TRUE(call.server.archive->names.Claim("nickname", "otters", 77)); });
  SkipTheWelcome();
  Name("Otters");
  Tap("btn_Select");
  EXPECT_FALSE(User().IsTeamCreated());
  Tap("OKBtn");

  Name("Herons");
  Tap("btn_Select");
  EXPECT_EQ(User().NickName, "Herons");
}

TEST_F(FoundingTest, AnAnswerWithUnknownIdsLeavesATeamThatCanPlay) {
  using namespace ZezGame;
  server->Instead<TeamSettingReq>([](LocalServer::Call&, const TeamSettingReq&, TeamSettingRes& answer) {
    // No table has these ids. The phone has to fall back on ones it knows, or later lookups of the
    // uniform and the stadium would find nothing.
    answer.UniformBasicId = -7;
    answer.StadiumBasicId = 9999;
  });
  SkipTheWelcome();
  Tap("btn_Select");
  EXPECT_TRUE(Tables().uniformTable.Get(User().EquippedUniformID));
  EXPECT_TRUE(Tables().stadiumResourceTable.GetFromBasicID(User().HomeBasicStadiumID));
}

TEST_F(FoundingTest, WhoChoosesNothingGetsATeamAndKeepsTheFreeName) {
  const std::string given = User().NickName;
  SkipTheWelcome();
  Tap("btn_Select");
  EXPECT_TRUE(User().IsTeamCreated());
  EXPECT_EQ(User().NickName, given);
  // The count stays at 0, where a name chosen at the founding makes it 1, so the free change is
  // still to be had.
  EXPECT_EQ(User().NicknameChangeCount, 0);
  EXPECT_EQ(Phone::Asked("Reports.Attribution").back().back(), "af_nickname=no");
  EXPECT_THAT(KeysCounted(), ElementsAre("team_foundation"));
}

using StadiumChoiceTest = LobbyTest;

TEST_F(StadiumChoiceTest, TheBestClassOpensStadiumsAndAFarOneIsBroughtIntoView) {
  // The best class ever reached is set here, and it alone must open the stadiums.
  User().BestClassId = 13;
  std::vector<int> chosen;
  const auto popup = Open<StadiumSelectPop>();
  // The popup opens on stadium 8, far down the list. Cell 9 can then be tapped without any
  // scrolling, which shows that the list has moved there by itself.
  popup->SetPop(8, {Nobody, [&](int idx) { chosen.push_back(idx); }});
  popup->DetailInfoSet();
  Settle();
  const auto cells = player.Find("listParentGrid")->Children();
  EXPECT_THAT(player.Texts(cells[8]), testing::IsSupersetOf({"328 ft", "407 ft", "420 ft", "Size : Huge"}));
  player.Tap(cells[9]);
  // The tap on cell 10 must not change the choice, so 9 is what gets applied.
  player.TapOver(cells[10]);
  player.Tap("btn_Apply");
  EXPECT_THAT(chosen, ElementsAre(9));
}

}  // namespace

// From no club to one of the player's own, by touches.
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/league/LeagueStanding.h"
#include "model/account/MoneyManage.h"
#include "protocol/club/ClubMessages.h"
#include "tests/support/LobbyTest.h"
#include "ui/club/ClubPopupUI.h"
#include "ui/clubsearch/ClubDetailPopupUI.h"
#include "ui/clubsearch/ClubMakePopupUI.h"
#include "ui/clubsearch/ClubSearchPopupUI.h"
#include "ui/clubsearch/ClubTrophyLimitUI.h"

using Zez::ClubJoinCondition;
using ZezGame::ProtocolId;

namespace {

// Takes a player without a club through founding one, searching, applying and joining. The
// constructor gives the account 650 trophies on the server and on the phone, because both sides
// weigh them against a club's limit. Tests either play against the server's own clubs or put
// made-up ones in its answer with AClub and ListClubs. The recorded requests show what the phone
// really asked for, and are cleared where counting has to start afresh.
constexpr int Trophies = 650;

class ClubSearchTest : public RichLobbyTest {
 protected:
  ClubSearchTest() {
    OnServer([](LocalServer::Call& call) {
      const auto standing = call.account->Kept<LocalServer::LeagueStanding>();
      standing->Trophies = standing->BestTrophies = Trophies;
    });
    // The phone learnt its trophies before the server's were changed, so it has to be told
    // separately.
    User().SetBestTrophy(Trophies, true);
  }

  static Ref<Zez::ClubInfoBasic> AClub(int64_t seq) {
    return New<Zez::ClubInfoBasic>(
        Zez::ClubInfoBasic{.Seq = seq,
                           .Name = Format("Club {0}", seq),
                           .Country = "JP",
                           .MemberCount = 12,
                           .MemberMaxCount = 20,
                           .JoinCondition = ClubJoinCondition::Free,
                           .ClubGrade = New<Zez::ClubGradeInfo>(Zez::ClubGradeInfo{.GradeId = 3})});
  }

  // The list is copied into the answer and may end with the caller, but the clubs in it are
  // shared: changing one later changes what is sent.
  void ListClubs(const std::vector<Ref<Zez::ClubInfoBasic>>& clubs) {
    server->Instead<ZezGame::ClubListGetReq>([clubs](auto&, const auto&, ZezGame::ClubListGetRes& answer) {
      answer.ClubList = List<Ref<Zez::ClubInfoBasic>>::From(clubs);
    });
  }

  // Relies on at least one row whose name begins with "CPU "; the other texts of a row, such as
  // its limits, are skipped.
  std::string FirstListed() const {
    const std::vector<std::string> texts = player.Texts("Search/clubList");
    return *std::ranges::find_if(texts, [](const std::string& text) { return text.starts_with("CPU "); });
  }

  // The newest request must be of the type asked for. The reference points into the recorded
  // message, so it is to be read before the requests are cleared.
  template <class Req>
  const Req& LastRequest() {
    return *requests.back().Protocol.As<Req>();
  }
};

TEST_F(ClubSearchTest, WhoFoundsAClubOwnsIt) {
  const int64_t gems = User().money->GetTotalGem();
  Tap("btn_Club");
  TapText("Found a Club");
  // A club without a name cannot be founded.
  EXPECT_FALSE(player.Find<Button>("createBtn")->interactable);
  player.Type("inputName", "NightOwls");
  player.Type("inputNotice", "Nobody bunts.");
  TapText("By Approval");
  Tap("trophyLimitUpBtn");
  Tap("nation");
  TapText(" Uruguay");
  TapText("Select");
  EXPECT_TRUE(player.Sees("Uruguay"));
  Tap("nation");  // The choice begins at the player's own country again.
  TapText("Select");
  Tap("createBtn");

  // The windows for finding and founding are gone, and the new club's own window is the only one
  // left.
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_TRUE(UI().GetPopupComponent<ClubPopupUI>());
  // Founding costs 100 gems, measured against what the player had at the start.
  EXPECT_EQ(User().money->GetTotalGem(), gems - 100);
  player.Back();
  EXPECT_THAT(player.Texts("TopUI"), testing::Contains("NightOwls"));

  // After the restart the club comes from the server, which shows that the choices were sent and
  // kept.
  RestartGame();
  EXPECT_EQ(User().myClubPosition, Zez::ClubPositionType::Master);
  EXPECT_EQ(User().myClub->Name, "NightOwls");
  // Confirming the second choice without touching a country replaced Uruguay by the player's own.
  EXPECT_EQ(User().myClub->Country, "US");
  // A single touch of the up button is one step of 100.
  EXPECT_EQ(User().myClub->TrophyLimit, 100);
  EXPECT_EQ(User().myClub->JoinCondition, ClubJoinCondition::Approval);
}

TEST_F(ClubSearchTest, ANameHasTwoToTwelveCharactersAsAReaderCountsThem) {
  const std::vector<std::pair<int, bool>> cases = {{1, false}, {2, true}, {12, true}, {13, false}};
  // The server turns down the names that do get sent, so no club is founded and the same window
  // serves the four cases.
  server->Instead<ZezGame::ClubCreateReq>(
      [](auto&, const auto&, auto&) { LocalServer::Refuse(Zez::Result::ClubExists); });
  Open<ClubMakePopupUI>();
  for (const auto& [owls, isSent] : cases) {
    std::string name;
    // An owl is one character to a reader but four bytes in UTF-8. Twelve of them take 48 bytes
    // and must still pass, so counting bytes would fail here.
    for (int i = 0; i < owls; ++i) name += "🦉";
    player.Find<InputField>("inputName")->SetText(name);
    RunFrames();
    requests.clear();
    Tap("createBtn");
    // The flag compares as 1 or 0, so a name that is allowed must be sent exactly once.
    EXPECT_EQ(TimesHeard(ProtocolId::ClubCreate), isSent) << owls;
    EXPECT_EQ(player.Sees("2 to 12 characters"), !isSent) << owls;
    // Closes the message, which came from the server or from the phone, and leaves the window for
    // the next name.
    player.Back();
  }
}

TEST_F(ClubSearchTest, WhoCannotPayIsOfferedGems) {
  // An empty purse on the phone alone; the test is about the phone noticing it before asking the
  // server.
  User().money->UpdateMoney(New<Zez::Money>());
  Open<ClubMakePopupUI>();
  player.Type("inputName", "Owls");
  requests.clear();
  Tap("createBtn");
  EXPECT_THAT(requests, testing::IsEmpty());
  // The offer of gems lies over the window for founding, which stays open.
  EXPECT_EQ(UI().GetPopupCount(), 2);
}

TEST_F(ClubSearchTest, TheTrophyLimitGoesOnFromWhereItWasSwitchedOff) {
  Open<ClubMakePopupUI>();
  const Ref<ClubTrophyLimitUI> limit = player.Find<ClubTrophyLimitUI>("clubTrophyLimit");
  // Touches the buttons in the given order and gives the limit that results, so the checks below
  // build on each other.
  const auto after = [&](std::initializer_list<const char*> taps) {
    for (const char* button : taps) player.Tap(button);
    return limit->GetTrophyLimit();
  };
  constexpr char Up[] = "trophyLimitUpBtn", Down[] = "trophyLimitDownBtn", None[] = "noTrophyLimitBtn";
  // Below zero there is nothing, so the first step down changes nothing.
  EXPECT_EQ(after({Down}), 0);
  EXPECT_EQ(after({Up}), 100);
  EXPECT_EQ(after({Down}), 0);
  EXPECT_TRUE(player.Find("trophyLimitOff")->IsShown());
  // Switched off, the limit counts as 0, but the label keeps the 300 from three steps up.
  EXPECT_EQ(after({Up, Up, Up, None}), 0);
  EXPECT_EQ(player.Find<Label>("trophyLimitLabel")->text, "300");
  // The next step goes on from the remembered value: 300 + 100 = 400. Stepping down after
  // switching off works alike, 400 - 100 = 300.
  EXPECT_EQ(after({Up}), 400);
  EXPECT_EQ(after({None, Down}), 300);

  limit->Setting(User().GetMaxAbleTrophy());
  // At the highest limit the player may set, a further step up stays where it is.
  EXPECT_EQ(after({Up}), User().GetMaxAbleTrophy());
}

TEST_F(ClubSearchTest, EachTabAsksForItsClubsWhenItIsChosen) {
  Tap("btn_Club");
  requests.clear();
  TapText("Find a Club");
  // The window opens on the top clubs and asks for them unbidden.
  EXPECT_EQ(LastRequest<ZezGame::ClubListGetReq>().SearchType, Zez::SearchType::Top100);
  EXPECT_TRUE(player.Find("Top100/rankMedals")->IsShown());
  TapText("Search");
  // The search tab waits for the player's words, so the count is still at one.
  EXPECT_EQ(TimesHeard(ProtocolId::ClubListGet), 1);
  TapText("Suggested");
  EXPECT_EQ(LastRequest<ZezGame::ClubListGetReq>().SearchType, Zez::SearchType::Recommend);
  TapText("Applied");
  EXPECT_EQ(LastRequest<ZezGame::ClubListGetReq>().SearchType, Zez::SearchType::WaitForApproval);
  EXPECT_TRUE(player.Sees("No applications"));
  TapText("Applied");
  // Choosing the tab that is already open asks nothing. The three requests are the top clubs, the
  // suggested and the applied ones.
  EXPECT_EQ(TimesHeard(ProtocolId::ClubListGet), 3);
}

TEST_F(ClubSearchTest, ARowSaysWhatTheClubIsAndAsks) {
  std::vector<Ref<Zez::ClubInfoBasic>> clubs;
  // Three ways to show a rank: the first has no number among its texts, 0 means unranked and reads
  // "-", and 4 is written out.
  for (const int rank : {1, 0, 4}) {
    clubs.push_back(AClub(200 + rank));
    clubs.back()->BattleRank = rank;
  }
  clubs[2]->TrophyLimit = 300;
  clubs[2]->JoinCondition = ClubJoinCondition::Approval;
  clubs[2]->Name = "[b]비버 ビーバー 海狸";  // As it was typed.
  ListClubs(clubs);
  Open<ClubSearchPopupUI>();
  Settle();
  EXPECT_THAT(player.Texts("clubList"),
              testing::ElementsAre("Club 201", "Open to All", "None", "12", "-", "Club 200", "Open to All", "None",
                                   "12", "4", "[b]비버 ビーバー 海狸", "By Approval", "300", "12"));
}

TEST_F(ClubSearchTest, AListScrollsFromSixClubsOnAndMayBecomeEmpty) {
  // Five clubs fit, six can be scrolled, and none brings up the message instead.
  for (const int count : {5, 6, 0}) {
    std::vector<Ref<Zez::ClubInfoBasic>> clubs;
    for (int i = 0; i < count; ++i) clubs.push_back(AClub(200 + i));
    ListClubs(clubs);
    Open<ClubSearchPopupUI>();
    Settle();
    const Ref<SceneObject> list = player.Find("clubList");
    // An empty list has nothing to take hold of.
    if (count > 0) player.Drag("clubList", {0, 120});
    EXPECT_EQ(list->position.y > 1, count == 6) << count;
    EXPECT_EQ(player.Sees("No clubs found"), count == 0);
    player.Back();
  }
}

TEST_F(ClubSearchTest, AClubThatIsOpenToAllIsJoinedAtOnce) {
  Tap("btn_Club");
  TapText("Find a Club");
  TapText("Search");
  Tap("detailOnBtn");
  Tap("NameCheck");
  // The name is ticked from the start, so this touch clears it. With no condition left there is
  // nothing to search by.
  EXPECT_FALSE(player.CanTap("detailSearchBtn"));
  Tap("JoinCheck");
  Tap("TrophyCheck");
  Tap("detailSearchBtn");
  const Zez::SearchDetail& wanted = *LastRequest<ZezGame::ClubListGetReq>().SearchDetail;
  // Conditions that are not ticked are absent from the request rather than sent as empty text.
  EXPECT_TRUE(wanted.Country.IsAbsent() && wanted.Name.IsAbsent());
  EXPECT_EQ(wanted.TrophyLimit, 0);
  EXPECT_EQ(wanted.JoinCondition, ClubJoinCondition::Free);

  const std::string name = FirstListed();
  TapText(name);
  TapText("Join");
  // No approval is needed, so joining closes the windows and the lobby shows the club's name at
  // once.
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_THAT(player.Texts("TopUI"), testing::Contains(name));
  Tap("btn_Club");
  EXPECT_EQ(User().myClubPosition, Zez::ClubPositionType::Member);
  EXPECT_TRUE(UI().GetPopupComponent<ClubPopupUI>());
}

TEST_F(ClubSearchTest, AnApplicationWaitsAmongTheAppliedOnes) {
  Tap("btn_Club");
  TapText("Find a Club");
  TapText("Search");
  Tap("detailOnBtn");
  Tap("NameCheck");
  Tap("JoinCheck");
  // The condition starts as open to all, so the other one has to be chosen.
  TapText("By Approval");
  Tap("TrophyCheck");
  Tap("detailSearchBtn");
  const std::string name = FirstListed();
  TapText(name);
  TapText("Join");
  EXPECT_EQ(UI().GetPopupCount(), 2);
  // Applying is not joining: the player still has no club, and the windows stay open.
  EXPECT_FALSE(User().myClub);
  TapText("Applied");
  TapText(name);
  EXPECT_TRUE(player.Sees("Pending"));
  // A club that is already considering the player cannot be asked a second time.
  EXPECT_FALSE(player.Find("clubJoinBtn")->IsShown());
}

TEST_F(ClubSearchTest, ASearchNeedsTwoCharactersAndBeginsAnewEachTime) {
  Open<ClubSearchPopupUI>();
  Settle();
  TapText("Search");
  requests.clear();
  player.Type("nameHint/inputName", "C");
  player.TapOver("searchBtn");
  EXPECT_THAT(requests, testing::IsEmpty());
  // Typing adds to what is there: "C" and "PU 7" give the "CPU 7" that is sent.
  player.Type("nameHint/inputName", "PU 7");
  Tap("searchBtn");
  EXPECT_EQ(LastRequest<ZezGame::ClubListGetReq>().SearchWord, "CPU 7");
  Tap("detailOnBtn");
  // A choice made and left without searching, which must not turn up again later.
  TapText("By Approval");
  Tap("detailOffBtn");

  TapText("Suggested");
  TapText("Search");
  // Coming back from another tab finds the word gone, and further down the join condition is back
  // to open to all.
  EXPECT_EQ(player.Find<InputField>("nameHint/inputName")->Text(), "");
  Tap("detailOnBtn");
  Tap("JoinCheck");
  player.Type("inputDetailName", "CP");
  Tap("detailSearchBtn");
  EXPECT_EQ(LastRequest<ZezGame::ClubListGetReq>().SearchDetail->JoinCondition, ClubJoinCondition::Free);
  EXPECT_EQ(LastRequest<ZezGame::ClubListGetReq>().SearchDetail->Name, "CP");
}

TEST_F(ClubSearchTest, OnlyWhoFitsMayJoin) {
  const auto club = New<Zez::ClubInfo>();
  club->ClubInfoBasic = AClub(200);
  Zez::ClubInfoBasic& basic = *club->ClubInfoBasic;
  // Opens the details anew for each case, because the button is judged when the club is set.
  const auto mayJoin = [&] {
    const auto popup = Open<ClubDetailPopupUI>();
    popup->SetClubInfo(*club, true);
    const bool may = player.Find<Button>("clubJoinBtn")->interactable;
    // The popup must be gone at once, or the next search for the button could find the old one.
    popup->object->DestroyNow();
    return may;
  };
  EXPECT_TRUE(mayJoin());
  // 650 + 50 = 700, just above what the player has.
  basic.TrophyLimit = Trophies + 50;
  EXPECT_FALSE(mayJoin());
  basic.TrophyLimit = 0;
  basic.MemberCount = basic.MemberMaxCount;
  EXPECT_FALSE(mayJoin());
  // Makes room again, so that only the player's own club can stand in the way.
  basic.MemberCount = 1;
  User().myClub = AClub(201);
  EXPECT_FALSE(mayJoin());
}

}  // namespace

// The club's board, played by touches against the local server.
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "protocol/club/ClubMemberMessages.h"
#include "tables/SysMessageType.h"
#include "tests/ui/clubmates/ClubWindow.h"
#include "ui/clubmates/ClubBoardPopupUI.h"

using ZezGame::ProtocolId;

namespace {

// Opens the club window on its board and checks posts, notice and news as the player sees them,
// against what the server's club holds. Some tests change the club on the server, others replace
// the board's answer with a made-up one; either way the board is opened afterwards, since it shows
// what it has fetched. Talk and News read their lists from the top, where the latest entry stands.
class ClubBoardTest : public ClubWindowTest {
 protected:
  std::vector<std::string> Talk() const { return Column("boardUI/talkList", "messageLabel"); }
  std::vector<std::string> News() const { return Column("boardUI/newsList", "newsLabel"); }
  bool CanRefresh() const { return player.Find<TouchArea>("refreshBtn")->interactable; }
};

TEST_F(ClubBoardTest, APostStandsOnTopUntilItsWriterTakesItDown) {
  OpenClub(Position::Member, Window::BOARD);
  EXPECT_TRUE(player.Sees("Check in before Sunday!"));
  EXPECT_FALSE(player.Find("noticeEditBtn")->IsShown());
  // There is nothing to send while the input is empty.
  EXPECT_FALSE(player.Find<TouchArea>("talkBtn")->interactable);

  for (const char* text : {"Good game!", "[b]홈런[/b] 最高の試合でした"}) {
    player.Type("talkInput", text);
    Tap("talkBtn");
    EXPECT_EQ(player.Find<InputField>("talkInput")->Text(), "");
  }
  EXPECT_THAT(Talk(), ElementsAre("[b]홈런[/b] 最高の試合でした", "Good game!"));
  EXPECT_TRUE(player.Sees("[b]홈런[/b] 最高の試合でした")) << "as it was written";

  ReopenClub(Window::BOARD);
  // The fault strikes one removal only, so the same touch can be tried again and succeed.
  server->faults.Add({.trouble = LocalServer::Trouble::BadResult, .kind = ProtocolId::ClubBoardRemove, .times = 1});
  Tap(player.Find("talkList")->Children()[0]->FindBelow("deleteBtn"));
  // This closes the error message; removing a post asks no question, as the second try shows. The
  // refused post must still be in the list.
  Tap("OKBtn");
  EXPECT_THAT(Talk(), ElementsAre("[b]홈런[/b] 最高の試合でした", "Good game!"));
  Tap(player.Find("talkList")->Children()[0]->FindBelow("deleteBtn"));
  EXPECT_THAT(Talk(), ElementsAre("Good game!"));
  EXPECT_EQ(OwnClub()->Posts.Count(), 1);
}

TEST_F(ClubBoardTest, EnterPostsAndTheNextPostIsTypedAtOnce) {
  OpenClub(Position::Member, Window::BOARD);
  // The input is touched just this once. The later texts are typed without another touch, so the
  // field has to stay active after Enter.
  player.Tap("talkInput");
  for (const char* text : {"Good game!", "", "Again?"}) {
    // For the empty text Enter is pressed alone, and no post may come of it.
    if (*text) player.Type(text);
    player.PressKey(Key::Enter);
    Settle();
  }
  EXPECT_THAT(Talk(), ElementsAre("Again?", "Good game!"));
}

TEST_F(ClubBoardTest, ALeaderRewritesTheNoticeAndTakesDownWhatOthersBelowHaveWritten) {
  OpenClub(Position::Manager, Window::MAIN);
  // One post from a writer of each position, so that a single look shows whose posts a manager may
  // take down.
  server->Instead<ZezGame::ClubBoardGetReq>([](auto&, const auto&, ZezGame::ClubBoardGetRes& answer) {
    for (const Position writer :
         {Position::Master, Position::Manager, Position::Ace, Position::Member, Position::None}) {
      answer.ClubBoardList.Add(New<Zez::ClubBoard>(
          Zez::ClubBoard{.Id = +writer + 1, .Suid = 7, .ClubPositionType = writer, .Message = ToText(writer)}));
    }
  });
  TapText("Board");
  std::string removable;
  for (const auto& row : player.Find("talkList")->Children()) {
    if (row->FindBelow("deleteBtn")->IsShown()) removable += row->FindBelow("messageLabel")->Get<Label>()->text + " ";
  }
  // The list runs opposite to the answer, from None up. A manager's own rank and the owner's are
  // missing: only posts from below may be removed.
  EXPECT_EQ(removable, "None Member Ace ");

  Tap("noticeEditBtn");
  EXPECT_TRUE(player.Sees("0/255"));
  // An empty notice cannot be confirmed.
  EXPECT_FALSE(player.Find<TouchArea>("okBtn")->interactable);
  player.Type("input", "Game night on Friday.");
  // The counter follows the typing: the sentence has 21 characters with its spaces and full stop.
  EXPECT_TRUE(player.Sees("21/255"));
  Tap("okBtn");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_TRUE(player.Sees("Game night on Friday."));
  EXPECT_EQ(OwnClub()->Notice, "Game night on Friday.");
}

TEST_F(ClubBoardTest, NewsFillTheirGapsAndMoreThanThreeScroll) {
  // The replaced answer holds this by reference, so the loop below decides how many news the next
  // opening brings.
  int count = 0;
  server->Instead<ZezGame::ClubBoardGetReq>([&](auto&, const auto&, ZezGame::ClubBoardGetRes& answer) {
    // One name for one gap, none at all, one too many, and four.
    const List<Text> told[] = {{"Ana"}, {}, {"Bo", "x"}, {"a", "b", "c", "d"}};
    for (int i = 0; i < count; ++i) {
      answer.ClubNewsList.Add(New<Zez::ClubNews>(Zez::ClubNews{
          .MessageId = +SysMessageType::Club_NewsType2, .Params = told[i], .LastTime = TimeSpan::FromHours(i)}));
    }
  });
  JoinSampleClub(*server);
  for (count = 3; count <= 4; ++count) {
    ReopenClub(Window::BOARD);
    player.Drag("newsScroll", {0, 100});
    // Three news fit and must spring back after the drag; the fourth makes the list scroll.
    EXPECT_EQ(player.Find<ScrollView>("newsScroll")->DragAmount().y > 0.5f, count == 4);
  }
  // The last one added comes first. Four parameters give an empty line, the spare "x" is ignored,
  // and a gap without a parameter stays as {0}.
  EXPECT_THAT(News(), ElementsAre("", "Bo joined the club.", "{0} joined the club.", "Ana joined the club."));
  EXPECT_THAT(Column("boardUI/newsList", "timeLabel"), ElementsAre("3h ago", "2h ago", "1h ago", "0m ago"));
}

TEST_F(ClubBoardTest, NewsCallGradesAndTeamsByTheirNames) {
  OpenClub(Position::Member, Window::BOARD);
  OnServer([](LocalServer::Call& call) {
    const auto club = LocalServer::ClubOf(call);
    // The news carry bare numbers as text, and the page has to look up the names that belong to
    // them.
    club->Tell(SysMessageType::Club_NewsType9, {"6"}, call.now);
    club->Tell(SysMessageType::Club_NewsType14, {"1"}, call.now);
  });
  ReopenClub(Window::BOARD);
  EXPECT_EQ(News().at(0), "The club beat Scrapyard Sluggers in Co-op!");
  EXPECT_EQ(News().at(1), "The club moved up to Town V!");
}

TEST_F(ClubBoardTest, WhoWasRemovedMeanwhileLearnsItFromTheNextDeed) {
  OpenClub(Position::Member, Window::BOARD);
  player.Type("talkInput", "Hello?");
  Tap("talkBtn");
  // The player is put out on the server alone, so the window stays open as if nothing had happened
  // until the next request.
  OnServer([&](LocalServer::Call& call) { LeaveClub(call, *LocalServer::ClubOf(call), User().Suid, true); });
  Tap("deleteBtn");
  // The club is forgotten as soon as the answer is in, before the message is confirmed; confirming
  // then closes the window too.
  EXPECT_FALSE(User().myClub);
  Tap("OKBtn");
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(ClubBoardTest, ItCanBeRefreshedNowAndThen) {
  OpenClub(Position::Member, Window::BOARD);
  // Opening the board has just fetched it, so refreshing has to wait.
  EXPECT_FALSE(CanRefresh());
  RunSeconds(3);
  EXPECT_TRUE(CanRefresh());
  const int asked = TimesHeard(ProtocolId::ClubBoardGet);
  player.Tap("refreshBtn");
  Settle();
  // One touch means one request, and the wait begins again from there. Two seconds later it is
  // over.
  EXPECT_EQ(TimesHeard(ProtocolId::ClubBoardGet), asked + 1);
  EXPECT_FALSE(CanRefresh());
  RunSeconds(2);
  EXPECT_TRUE(CanRefresh());
}

}  // namespace

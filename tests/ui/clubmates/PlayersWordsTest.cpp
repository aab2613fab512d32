// What other players call themselves and write to each other: it stands as they have written it, and inside its place.
// The player inspects what they see.
#include "engine/base/Unicode.h"
#include "protocol/club/ClubMemberMessages.h"
#include "tables/SysMessageType.h"
#include "tests/ui/clubmates/ClubWindow.h"
#include "ui/clubmates/ClubAttendancePopupUI.h"
#include "ui/clubmates/ClubJoinListPopupUI.h"

namespace {

// The longest names there are, in each script, and one that looks like markup.
constexpr const char* Names[] = {"WWWWWWWWWWWW", "밤하늘야구단우리모두함께", "漢字漢字漢字漢字漢字漢字",
                                 "ホームランをうちたいよね", "[b]{0}[/b]Ñ"};

// Feeds the longest names, and one that resembles markup, through the places where players read
// each other: members, check-ins, applicants and the board. The server's answers are replaced so
// that these names arrive as if from other players, and the screen is then searched for the exact
// text.
class PlayersWordsTest : public ClubWindowTest {
 protected:
  void SeeAllNames(const char* where) {
    for (const char* name : Names) EXPECT_TRUE(player.Sees(name)) << where << ": " << name;
  }
};

TEST_F(PlayersWordsTest, NamesFitEveryList) {
  List<Ref<Zez::ClubMember>> members;
  List<Ref<Zez::ClubApplicant>> applicants;
  // The suid goes up only in the second record, so a member and an applicant of the same name
  // share it. The large numbers and long times fill the space next to the name.
  for (int64_t suid = 1; const char* name : Names) {
    members.Add(New<Zez::ClubMember>(
        Zez::ClubMember{.Suid = suid, .Nickname = name, .Cp = 1234567, .LastLoginTime = TimeSpan::FromDays(1000)}));
    applicants.Add(New<Zez::ClubApplicant>(
        Zez::ClubApplicant{.Suid = suid++, .Nickname = name, .Trophy = 123456, .LastTime = TimeSpan::FromDays(1000)}));
  }
  server->Instead<ZezGame::ClubMemberListGetReq>(
      [&](auto&, const auto&, ZezGame::ClubMemberListGetRes& answer) { answer.Members = members; });
  OpenClub(Position::Member, Window::MEMBER);
  SeeAllNames("members");
  const auto checkIns = Open<ClubAttendancePopupUI>();
  checkIns->UpdateList(members);
  RunSeconds(0.5f);
  SeeAllNames("check-ins");
  checkIns->object->Destroy();
  Open<ClubJoinListPopupUI>()->UpdateList(applicants, {});
  RunSeconds(0.5f);
  SeeAllNames("applicants");
}

TEST_F(PlayersWordsTest, TheBoardHasRoomForAllThatTheyWrite) {
  JoinSampleClub(*server);
  for (const char* name : Names) {
    // Whole names are added until there are at least 240 characters as a reader counts them. A
    // name of 12 fits in exactly 20 times; the one with brackets has 11 and goes in 22 times,
    // which makes 242.
    std::string text;
    while (Unicode::TextElementCount(text) < 240) text += name;
    // The text is held by reference, so the board has to be opened within the same round.
    server->Instead<ZezGame::ClubBoardGetReq>([&](auto&, const auto&, ZezGame::ClubBoardGetRes& answer) {
      answer.Notice = text;
      answer.ClubNewsList.Add(
          New<Zez::ClubNews>(Zez::ClubNews{+SysMessageType::Club_NewsType16, {name}, TimeSpan::FromDays(1000)}));
      // Two posts with the same words, from writers of different rank.
      for (const Position position : {Position::Member, Position::Manager}) {
        answer.ClubBoardList.Add(
            New<Zez::ClubBoard>(Zez::ClubBoard{.ClubPositionType = position, .Nickname = name, .Message = text}));
      }
    });
    ReopenClub(Window::BOARD);
    EXPECT_TRUE(player.Sees(text)) << name;
    // The name also has to pass through the news sentence unharmed, even where it contains {0}
    // itself.
    EXPECT_TRUE(player.Sees(std::string(name) + " updated the Club League roster.")) << name;
  }
}

}  // namespace

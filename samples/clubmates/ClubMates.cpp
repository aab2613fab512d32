// The people of a club: its members, their check-ins, those who ask to join, and what they write.
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"
#include "localserver/features/club/Club.h"
#include "localserver/rules/Calendar.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ClubRecords.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
#include "tables/SysMessageType.h"
#include "ui/club/ClubPopupUI.h"
#include "ui/clubmates/ClubAttendancePopupUI.h"
#include "ui/clubmates/ClubJoinListPopupUI.h"
#include "ui/clubmates/ClubMemberItemTooltip.h"
#include "ui/clubmates/ClubNoticePopupUI.h"
#include "ui/clubmates/ClubPopupMemberUI.h"

namespace {

using Window = ClubPopupUI::CLUBWINDOWS;

// They write in all scripts, and as much as they may.
void WriteOnBoard(LocalServer::Call& call) {
  // The club must have at least ten members, since the posts name their writers by index up to 9.
  // The sample club has seventeen.
  const auto club = LocalServer::ClubOf(call);
  const auto post = [&](int mate, double minutesAgo, Text message) {
    // The id is raised before use, so each post has a new one. The calls below go from the oldest
    // post to the newest, and ids and times rise together.
    club->Posts.Add(
        {++club->LastPostId, club->Mates[mate]->Suid, message, call.now - TimeSpan::FromMinutes(minutesAgo)});
  };
  post(9, 4000, "Hi everyone, happy to be here!");
  post(4, 1500, "오늘 밤 협동전에 오실 분 계신가요? 저는 아홉 시부터 접속합니다.");
  post(2, 400, "昨日の試合は最高でした。来週の順位戦もがんばりましょう!");
  post(7, 95,
       "Check in, then play your three co-op runs before you go to bed. We are two hundred points away from the "
       "next step, and the box at the end of it has a major league card in it for each of us. Let's get it!");
  post(1, 12, "週六的比賽請記得先換上球隊的制服。");
  post(0, 3, "Roster is set for Tuesday.");
  using enum SysMessageType;
  // The news is also told from the oldest to the newest, from 50 hours ago to 20 minutes ago. The
  // texts in braces fill the gaps of each message.
  club->Tell(Club_NewsType2, {"CPU Delgado"}, call.now - TimeSpan::FromHours(50));
  club->Tell(Club_NewsType7, {"CPU Ferreira"}, call.now - TimeSpan::FromHours(30));
  club->Tell(Club_NewsType9, {"6"}, call.now - TimeSpan::FromHours(9));
  club->Tell(Club_NewsType14, {"4"}, call.now - TimeSpan::FromHours(7));
  club->Tell(Club_NewsType11, {"CPU Okafor"}, call.now - TimeSpan::FromMinutes(20));
}

// Serves any request with a ClubSeq. It reads the player's own club, so JoinSampleClub must have
// run before.
template <class Message>
Ref<Message> AboutOwnClub() {
  const auto message = New<Message>();
  message->ClubSeq = UserData::Instance()->myClub->Seq;
  return message;
}

void OpenClubAt(Window tab) {
  auto& server = Stage::StartInLobby();
  JoinSampleClub(server);
  // The board is written before the club is asked for, so the answer can include the posts.
  Stage::OnServer(server, WriteOnBoard);
  // The tab is captured by value, because the answer may come when this function has already
  // returned. The window is made only then.
  auto open = [tab](Ref<ZezGame::ClubInfoGetRes> answer) {
    const auto window = Open<ClubPopupUI>();
    // Set before the data, so that the window knows its first tab when SetClanData fills it.
    window->StartTab = tab;
    window->SetClanData(answer->ClubInfo);
  };
  Quintaro2WebClient::Request(AboutOwnClub<ZezGame::ClubInfoGetReq>(), true, {Nobody, open});
}

}  // namespace

SAMPLE(ClubPopupMemberUI) { OpenClubAt(Window::MEMBER); }
SAMPLE(ClubBoardPopupUI) { OpenClubAt(Window::BOARD); }

SAMPLE(ClubMemberItemTooltip) {
  Stage::StartInLobby();
  // This member is made by hand and belongs to no club on the server, so none has to be joined.
  const auto mate = New<Zez::ClubMember>(Zez::ClubMember{.Suid = 7, .ClubPosition = Zez::ClubPositionType::Member});
  // The tooltip is not told the player's own rank, so it is put into UserData before the tooltip
  // opens.
  UserData::Instance()->myClubPosition = Zez::ClubPositionType::Master;
  Open<ClubMemberItemTooltip>()->SetItem(mate, nullptr, {});
}

SAMPLE(ClubAttendancePopupUI) {
  auto& server = Stage::StartInLobby();
  JoinSampleClub(server);
  Stage::OnServer(server, [](LocalServer::Call& call) {
    constexpr int Days = 4;
    const int today = Current(call, LocalServer::Cycle::Day).number;
    // The counter runs on from one member to the next instead of starting again, which shifts the
    // gaps. The first member misses today and three days ago, the second misses two days ago, the
    // third misses yesterday, and the fourth is like the first.
    for (int i = 0; const auto& mate : LocalServer::ClubOf(call)->Mates) {
      // Everybody joined four days ago, so the check-ins, which go back three days at most, all
      // fall within their membership.
      mate->Joined = call.now - TimeSpan::FromDays(Days);
      for (int day = 0; day < Days; ++day, ++i) {
        // Days are stored by number, today's first. Every third turn of the counter is left out.
        if (i % 3 != 0) mate->CheckIns.Add(today - day);
      }
    }
  });
  auto open = [](Ref<ZezGame::ClubMemberListGetRes> answer) {
    Open<ClubAttendancePopupUI>()->UpdateList(answer->Members);
  };
  Quintaro2WebClient::Request(AboutOwnClub<ZezGame::ClubMemberListGetReq>(), true, {Nobody, open});
}

SAMPLE(ClubJoinListPopupUI) {
  auto& server = Stage::StartInLobby();
  JoinSampleClub(server);
  Stage::OnServer(server, [](LocalServer::Call& call) {
    // Six more applicants join the one that the sample club starts with. Their ids lie well above
    // those of the members, which end at 805.
    for (int suid = 1201; suid <= 1206; ++suid) LocalServer::ClubOf(call)->Applications.Add({suid, call.now});
  });
  auto open = [](Ref<ZezGame::ClubApplicantListGetRes> answer) {
    Open<ClubJoinListPopupUI>()->UpdateList(answer->ApplicantList, {});
  };
  // The list is asked for after the applications are added, and the popup opens only with the
  // answer.
  Quintaro2WebClient::Request(AboutOwnClub<ZezGame::ClubApplicantListGetReq>(), true, {Nobody, open});
}

SAMPLE(ClubNoticePopupUI) {
  Stage::StartInLobby();
  Open<ClubNoticePopupUI>()->Setting("Check in before Sunday!", {});
}

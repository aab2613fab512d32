// The club's board: its news, its posts and its notice.
#include "engine/base/Format.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/club/ClubTerms.h"
#include "localserver/features/league/Standings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Texts.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubSettingMessages.h"
#include "tables/SysMessageType.h"
#include "tables/modes/ClubModeTables.h"

namespace LocalServer {
namespace {

using QuintaroTable::ClubPosition;

// One who has left has none.
ClubPositionType PositionIn(const Club& club, int64_t suid) {
  const Ref<ClubMate> mate = club.Find(suid);
  return mate ? mate->Position : ClubPositionType::None;
}

// Only the author's Suid is stored with a post. Face and position are looked up anew at each
// showing, so an old post shows the position that its author holds now. LastTime is an age, not a
// date: written at 10:00 and read at 12:30, it is two and a half hours.
Ref<ClubBoard> ShownPost(Call& call, const Club& club, const ClubPost& post) {
  const Face face = FaceOf(call, post.Suid);
  return New<ClubBoard>(ClubBoard{.Id = post.Id,
                                  .Suid = post.Suid,
                                  .ClubPositionType = PositionIn(club, post.Suid),
                                  .PhotoUrl = face.Photo,
                                  .Country = face.Country,
                                  .Nickname = face.Nickname,
                                  .Message = post.Message,
                                  .LastTime = call.now - post.Written});
}

// Who was up to date stays so with what they write.
int64_t NextPostId(Call& call, Club& club) {
  // The account must be a member, for the result of Find is used unchecked. Both callers get their
  // club from OwnClub, which refuses strangers.
  const Ref<ClubMate> writer = club.Find(call.account->Suid);
  // Compared before the count goes up, or nobody would ever be up to date. With LastPostId 7, a
  // writer who has seen 7 goes on to 8, while one who has seen 5 stays at 5, as 6 and 7 are still
  // unread.
  const bool isUpToDate = writer->SeenPost == club.LastPostId;
  ++club.LastPostId;
  if (isUpToDate) writer->SeenPost = club.LastPostId;
  return club.LastPostId;
}

// Grades and teams are kept by their numbers, and told by the names that the reader knows them by.
List<Text> InWords(Call& call, const ClubEvent& event) {
  const auto nameIn = [&](int id) { return TextIn(call.account->Kept<SpokenLanguage>()->Language, id); };
  // News of types 9 and 14 must be told with a number as its first parameter, as there is no
  // fallback for other text.
  const auto number = [&] { return ParseInt(event.Params[0]).value(); };
  switch (SysMessageType(event.MessageId)) {
    case SysMessageType::Club_NewsType9:
      return {nameIn(Tables().clubGradeTable.GetClubGrade(number())->ClubGradeNameId)};
    case SysMessageType::Club_NewsType14: return {nameIn(Tables().cooperationTeamTable.Get(number())->TeamNameId)};
    default: return event.Params;
  }
}

void TellBoard(Call& call, const ClubBoardGetReq& request, ClubBoardGetRes& answer) {
  const Ref<Club> club = OwnClub(call, request.ClubSeq);
  // Opening the board marks the posts and the notice as seen together, since both draw their
  // numbers from LastPostId.
  club->Find(call.account->Suid)->SeenPost = club->LastPostId;
  answer.Notice = club->Notice;
  for (const ClubPost& post : club->Posts) answer.ClubBoardList.Add(ShownPost(call, *club, post));
  for (const ClubEvent& event : club->News) {
    answer.ClubNewsList.Add(New<ClubNews>(ClubNews{event.MessageId, InWords(call, event), call.now - event.Happened}));
  }
}

void WritePost(Call& call, const ClubBoardRegisterReq& request, ClubBoardRegisterRes& answer) {
  const Ref<Club> club = OwnClub(call);
  // Checked before NextPostId, so that a refused text uses up no number.
  CheckClubText(request.Content, 1, Result::ClubBoardCursed);
  club->Posts.Add({NextPostId(call, *club), call.account->Suid, request.Content, call.now});
  // One post comes in at a time, so dropping one from the front is enough: with PostsKept at 50,
  // the 51st pushes out the oldest.
  if (club->Posts.Count() > Content<ClubRules>().PostsKept) club->Posts.RemoveAt(0);
  answer.ClubBoard = ShownPost(call, *club, club->Posts.Last());
}

// One's own, or that of a lower member with the right to it.
void RemovePost(Call& call, const ClubBoardRemoveReq& request, ClubBoardRemoveRes&) {
  const Ref<Club> club = OwnClub(call);
  const int64_t self = call.account->Suid;
  const int index = club->Posts.IndexWhere([&](const ClubPost& post) { return post.Id == request.BoardId; });
  if (index < 0) return;  // Another was faster.
  const int64_t author = club->Posts[index].Suid;
  const ClubPositionType position = PositionIn(*club, author);
  // A greater position is a lower one. Equals are not lower, so two managers can't remove each
  // other's posts. None is tested by itself, which leaves the posts of those who have gone to
  // whoever has the right.
  const bool isLower = position == ClubPositionType::None || position > PositionIn(*club, self);
  if (author != self && !(isLower && MayIn(*club, self, &ClubPosition::AuthorityNoticeBoard))) {
    Refuse(Result::ClubInsufficientAuthority);
  }
  club->Posts.RemoveAt(index);
}

void WriteNotice(Call& call, const ClubNoticeEditReq& request, ClubNoticeEditRes&) {
  const Ref<Club> club = OwnClub(call, &ClubPosition::AuthorityNotice);
  CheckClubText(request.Content, 1, Result::ClubNoticeCursed);
  club->Notice = request.Content;
  // The notice takes a number from the posts' count, so members who were up to date fall behind it
  // and have something new to see. Post numbers may therefore have gaps: post 8, notice 9, post
  // 10.
  club->NoticeId = NextPostId(call, *club);
  club->Tell(SysMessageType::Club_NewsType11, {FaceOf(call, call.account->Suid).Nickname}, call.now);
}

SERVE(TellBoard, WritePost, RemovePost, WriteNotice)

}  // namespace
}  // namespace LocalServer

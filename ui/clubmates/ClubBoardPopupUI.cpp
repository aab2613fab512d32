/*
 * Shows the club's notice, news and talk, and lets members post, delete and refresh. SetData
 * spreads a server answer over the three parts. The posts are kept in clubBoard, and posting or
 * deleting changes that list first and then rebuilds the rows from it. Refreshing is held back by
 * cooltime, which belongs to the app and not to the page, so that reopening the page does not get
 * round the wait.
 */
#include "ui/clubmates/ClubBoardPopupUI.h"

#include "app/common/ClubPeople.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTable.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubRecords.h"
#include "tables/SysMessageTable.h"
#include "ui/clubmates/ClubNoticePopupUI.h"
#include "ui/common/PhotoUI.h"

namespace {

constexpr Color MasterColor{1, 0.78f, 0}, ManagerColor{0.53f, 0.97f, 1};

bool IsLeader(Zez::ClubPositionType position) {
  return position == Zez::ClubPositionType::Master || position == Zez::ClubPositionType::Manager;
}

// A leader may take down what anybody below has written, or who has left.
bool MayDelete(const Zez::ClubBoard& talk) {
  const auto user = UserData::Instance();
  // A greater position value ranks lower, and the comparison is strict: a manager may delete what
  // a plain member wrote, but not the post of another manager or the master. None is asked for by
  // itself, so it does not depend on its place in that order.
  const bool isBelow =
      talk.ClubPositionType == Zez::ClubPositionType::None || talk.ClubPositionType > user->myClubPosition;
  return talk.Suid == user->Suid || (IsLeader(user->myClubPosition) && isBelow);
}

void ClearRows(const SceneObject& list) {
  // The children are copied first, because destroying them changes the list that would be walked.
  // They go at once and not at the end of the frame, or the old rows would still be there when the
  // new ones are laid out.
  const std::vector<Ref<SceneObject>> rows = list.Children();
  for (const auto& row : rows) row->DestroyNow();
}

}  // namespace

SCREEN(ClubNoticeListItem, Screen, WIDGETS(newsLabel, timeLabel))
SCREEN(ClubTalkListItem, Screen,
  WIDGETS(defaultBg, myBg, photoUI, writer, positionLabel, nameLabel, messageLabel, timeLabel, managerMark, deleteBtn)
  SETTINGS(leastHeight, aroundMessage)
  EVENTS(OnClickDelete))
SCREEN(ClubBoardPopupUI, Screen,
  WIDGETS(noticeLabel, noticeScroll, noticeEditBtn, newsScroll, newsList, newsItem)
  WIDGETS(talkScroll, talkList, talkItem, noTalk, talkInput, talkBtn, refreshBtn)
  SETTINGS(leastInput, aroundInput)
  EVENTS(OnClickRefresh, OnClickTalk, OnClickEditNotice))
SCREEN_PATH(ClubBoardPopupUI, "UI/Prefabs/clubmates/ClubBoardPopupUI")

void ClubNoticeListItem::Setting(const Zez::ClubNews& news) {
  constexpr int MostParams = 3;
  const std::vector<FormatArgument> told(news.Params.begin(), news.Params.end());
  // With more than three parameters the text is not formatted and the label stays as it was; the
  // time is set in either case.
  if (std::ssize(told) <= MostParams) {
    newsLabel->text = FormatList({}, TextOf(news.MessageId), told.data(), told.size());
  }
  timeLabel->text = Common::GetTimeAgo(news.LastTime);
}

void ClubTalkListItem::Setting(const Zez::ClubBoard& talk) {
  id = talk.Id;
  ShowWriter(talk);
  messageLabel->text = talk.Message;
  timeLabel->text = Common::GetTimeAgo(talk.LastTime);
  deleteBtn->SetActive(MayDelete(talk));
  // The text has to be in the label before it is measured. With 41.7 printed, 20 around it and a
  // least height of 50, the row gets 41 + 20 = 61; a single line of 18 would give 38 and so gets
  // 50.
  const float height = std::max<float>(Trunc(messageLabel->PrintedSize().y) + aroundMessage, leastHeight);
  defaultBg->size.y = myBg->size.y = height;
}

void ClubTalkListItem::ShowWriter(const Zez::ClubBoard& talk) {
  const bool isOwn = talk.Suid == UserData::Instance()->Suid;
  defaultBg->object->SetActive(!isOwn);
  myBg->object->SetActive(isOwn);
  photoUI->Setting(talk.PhotoUrl, talk.Country);
  nameLabel->text = talk.Nickname;
  const bool isLeader = IsLeader(talk.ClubPositionType);
  managerMark->SetActive(isLeader);
  positionLabel->object->SetActive(isLeader);
  positionLabel->text = Common::GetClubPosition(talk.ClubPositionType);
  // Anyone who is no leader gets the manager's colour too, but the label is hidden for them.
  positionLabel->color = talk.ClubPositionType == Zez::ClubPositionType::Master ? MasterColor : ManagerColor;
  // Comes last, since the name's width and the hidden marks decide where things go.
  writer->Reposition();
}

void ClubTalkListItem::OnClickDelete() {
  // The row hides before the server has answered. If the request fails, the rows are rebuilt from
  // clubBoard and it comes back.
  object->GetAbove<ClubBoardPopupUI>()->DeleteTalk(id);
  object->Hide();
}

void ClubBoardPopupUI::OnCreate() {
  const auto post = [this](const std::string& text) {
    // Submitting from the keyboard does not pass through talkBtn, so the empty text that disables
    // the button has to be caught here as well.
    if (text.empty()) return talkInput->BeginEditing();
    OnClickTalk();
  };
  talkInput->submitted.Add({this, post});
}

void ClubBoardPopupUI::OnShow() {
  noticeEditBtn->SetActive(IsLeader(UserData::Instance()->myClubPosition));
  // A wait begun before the page was closed goes on from the seconds that are left.
  Restart(cooling, Co_RefreshCooltime());
}

void ClubBoardPopupUI::OnLateFrame() {
  talkBtn->interactable = !talkInput->Text().empty();
  // Done each frame, as the text may change in any of them. The field grows with its lines but
  // never falls below leastInput.
  talkInput->object->Get<Sprite>()->size.y = std::max(leastInput, talkInput->label->PrintedSize().y + aroundInput);
}

void ClubBoardPopupUI::SetData(const ZezGame::ClubBoardGetRes& board) {
  ResetNotice(board.Notice);
  clubBoard = board.ClubBoardList;
  SetNewsItems(board.ClubNewsList);
  SetTalkItems();
  // Goes on with what is left and sets no new wait, though the second under way begins again.
  Restart(cooling, Co_RefreshCooltime());
}

void ClubBoardPopupUI::SetNewsItems(const List<Ref<Zez::ClubNews>>& clubNews) {
  ClearRows(*newsList->object);
  // Walked from the end, so the last of the list becomes the top row.
  for (int i = clubNews.Count() - 1; i >= 0; --i) {
    Make<ClubNoticeListItem>(newsItem, newsList->object)->Setting(*clubNews[i]);
  }
  newsList->Reposition();
  newsScroll->ResetPosition();
}

void ClubBoardPopupUI::SetTalkItems() {
  ClearRows(*talkList->object);
  // The oldest post is first in the list, so going backwards puts the newest on top: posts 1, 2, 3
  // show as 3, 2, 1.
  for (int i = clubBoard.Count() - 1; i >= 0; --i) {
    Make<ClubTalkListItem>(talkItem, talkList->object)->Setting(*clubBoard[i]);
  }
  talkList->Reposition();
  talkScroll->ResetPosition();
  noTalk->SetActive(clubBoard.empty());
}

Sequence ClubBoardPopupUI::Co_RefreshCooltime() {
  refreshBtn->interactable = *cooltime <= 0;
  // The count goes down after each second waited, so stopping midway keeps the rest. From 2 the
  // button is locked for two seconds; from 0 the loop is skipped and it is free at once.
  for (; *cooltime > 0; --*cooltime) co_await Seconds(1);
  refreshBtn->interactable = true;
}

void ClubBoardPopupUI::OnClickRefresh() {
  constexpr int SecondsBetween = 2;
  *cooltime = SecondsBetween;
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubBoardGetReq>();
  message->ClubSeq = UserData::Instance()->myClub->Seq;
  // Started before the request, so the button is locked while the answer is still under way.
  Restart(cooling, Co_RefreshCooltime());
  Quintaro2WebClient::Request(message, true,
                              {this, [this](Ref<ZezGame::ClubBoardGetRes> answer) { SetData(*answer); }});
}

void ClubBoardPopupUI::OnClickTalk() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubBoardRegisterReq>();
  message->Content = talkInput->Text();
  Quintaro2WebClient::Request(message, true, {this, &ClubBoardPopupUI::TalkCallback});
}

void ClubBoardPopupUI::TalkCallback(Ref<ZezGame::ClubBoardRegisterRes> answer) {
  // Added at the end, where the newest belongs, so it shows on top without another fetch. The
  // field is cleared here and not on sending, so a failed post keeps its text.
  clubBoard.Add(answer->ClubBoard);
  SetTalkItems();
  talkInput->SetText("");
  talkInput->BeginEditing();
}

void ClubBoardPopupUI::DeleteTalk(int64_t id) {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubBoardRemoveReq>();
  message->BoardId = id;
  Quintaro2WebClient::Request(message, true, {this, &ClubBoardPopupUI::DeleteTalkCallback},
                              {this, &ClubBoardPopupUI::SetTalkItems});  // The post still stands.
}

void ClubBoardPopupUI::DeleteTalkCallback(Ref<ZezGame::ClubBoardRemoveReq> request, Ref<ZezGame::ClubBoardRemoveRes>) {
  // The request comes back with the answer and tells which post it was about, even if several are
  // being deleted at a time.
  clubBoard.RemoveIf([&](const auto& talk) { return talk->Id == request->BoardId; });
  SetTalkItems();
}

void ClubBoardPopupUI::OnClickEditNotice() {
  AudioManager::Instance()->PlayUINormalClk();
  // The editor starts with the notice as shown, and hands a changed one to the same method that
  // SetData uses.
  Open<ClubNoticePopupUI>()->Setting(noticeLabel->text, {this, &ClubBoardPopupUI::ResetNotice});
}

void ClubBoardPopupUI::ResetNotice(std::string notice) {
  noticeLabel->text = std::move(notice);
  noticeScroll->ResetPosition();
}

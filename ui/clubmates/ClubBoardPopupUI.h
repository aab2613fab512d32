// The club's notice, its news, and what its members have to say.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/App.h"
#include "engine/scene/Screen.h"

class Button;
class Grid;
class InputField;
class Label;
class PhotoUI;
class ScrollView;
class Sprite;
class WidgetTable;

namespace Zez {
struct ClubBoard;
struct ClubNews;
}  // namespace Zez

namespace ZezGame {
struct ClubBoardGetRes;
struct ClubBoardRegisterRes;
struct ClubBoardRemoveReq;
struct ClubBoardRemoveRes;
}  // namespace ZezGame

// One row of the news: a text looked up by its id and filled with its parameters, and how long ago
// it came.
class ClubNoticeListItem : public Screen {
 public:
  void Setting(const Zez::ClubNews& news);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> newsLabel, timeLabel;
};

// As high as its message needs.
class ClubTalkListItem : public Screen {
 public:
  void Setting(const Zez::ClubBoard& talk);

 private:
  void Fill(Layout& layout) override;
  void ShowWriter(const Zez::ClubBoard& talk);
  void OnClickDelete();

  // One of the two is active, myBg behind the player's own posts, but both get the same height.
  Ref<Sprite> defaultBg, myBg;
  Ref<PhotoUI> photoUI;
  Ref<WidgetTable> writer;
  Ref<Label> positionLabel, nameLabel, messageLabel, timeLabel;
  Ref<SceneObject> managerMark, deleteBtn;
  // The first is the lowest a row may be, the second what is added to the printed height of the
  // message.
  float leastHeight = 0, aroundMessage = 0;

  // The post that this row shows, sent along when it is deleted.
  int64_t id = 0;
};

// Holds the posts for its rows. A row finds this page among the objects above it, so it has to be
// made beneath it.
class ClubBoardPopupUI : public Screen {
 public:
  void SetData(const ZezGame::ClubBoardGetRes& board);
  void DeleteTalk(int64_t id);

  static inline PerApp<int> cooltime;  // Seconds until the next refresh.

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;
  void OnLateFrame() override;

  void SetNewsItems(const List<Ref<Zez::ClubNews>>& clubNews);
  // Builds the rows from clubBoard, so change the list before calling it. It also puts back a row
  // whose deletion failed.
  void SetTalkItems();
  Sequence Co_RefreshCooltime();

  void OnClickRefresh();
  void OnClickTalk();
  void TalkCallback(Ref<ZezGame::ClubBoardRegisterRes> answer);
  void DeleteTalkCallback(Ref<ZezGame::ClubBoardRemoveReq> request, Ref<ZezGame::ClubBoardRemoveRes> answer);
  void OnClickEditNotice();
  void ResetNotice(std::string notice);

  Ref<Label> noticeLabel;
  Ref<ScrollView> noticeScroll, newsScroll, talkScroll;
  Ref<SceneObject> noticeEditBtn, noTalk;
  Ref<Button> refreshBtn, talkBtn;
  Ref<InputField> talkInput;
  Ref<Grid> newsList;
  Ref<WidgetTable> talkList;
  Ref<Template> newsItem, talkItem;
  float leastInput = 0, aroundInput = 0;  // The field's height follows what is typed.

  List<Ref<Zez::ClubBoard>> clubBoard;  // The oldest first.
  // The one countdown for refreshBtn. Showing the page, new data and a refresh each restart it.
  Running cooling;
};

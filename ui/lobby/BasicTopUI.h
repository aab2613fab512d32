// The bar over the lobby's pages: who the player is, what they have, and the way to news, mail, options and home.
#pragma once

#include "app/lobby/LobbyController.h"

class Label;
class NumberUI;
class PhotoUI;
class ProgressBar;
class Texture;
class TopMoneyUI;
class WidgetTable;

class BasicTopUI : public Screen {
 public:
  // After a change that no notification tells of: the club, honour points, tickets, the news.
  void UpdateUI();
  void PageStateSet(LobbyController::Page page);
  void Show(bool left, bool right);
  void Hide() { Show(false, false); }

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void ProfileUpdate();
  void UpdateOvr();
  void UpdatePhoto();
  void UpdateNewIcon();
  void UpdateTrophy();
  void UpdateMail();
  void UpdateNotice();
  void UpdateTicket();
  Sequence Co_Ticket();

  void OnClickProfile();
  void OnClickTrophy();
  void OnClickNotice();
  void OnClickMail();
  void OnClickOption();
  void OnClickHome();

  Ref<SceneObject> leftObject, newIcon;
  Ref<PhotoUI> userPhoto;
  Ref<Label> lb_nick, lb_club;
  Ref<NumberUI> ovrNum;

  Ref<SceneObject> rightObject, btn_Trophy, point_trophy, trophyMaxUI;
  Ref<WidgetTable> rightRow;
  Ref<Texture> tx_Class;
  Ref<Label> lb_trophy, trophyNoLimitCount;
  Ref<ProgressBar> trophySlider;
  Ref<TopMoneyUI> pomUI, honorUI;
  Ref<SceneObject> pomTicketObj, honorObj, LessonTicket;
  Ref<Label> lb_LessonTicket, lb_MailCount;
  Ref<SceneObject> btn_Notice, noticeAlert, btn_Mail, mailAlert, btn_Option, btn_Home;
  Running TicketCo;
};

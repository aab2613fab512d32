/*
 * Runs the top bar of the lobby: the profile on the left, and on the right the trophies, tickets,
 * mail, notices and buttons. PageStateSet decides which parts a page shows and then refreshes them
 * all through UpdateUI, while LobbyController's events refresh single parts in between. The values
 * come from UserData on each update. The only running work is the scrapbook ticket countdown, held
 * in TicketCo and restarted with every ticket update.
 */
#include "ui/lobby/BasicTopUI.h"

#include "app/common/Emblems.h"
#include "app/common/Grades.h"
#include "app/common/Texts.h"
#include "app/global/Addresses.h"
#include "app/global/PhoneDialogs.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/UIManager.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/WidgetTable.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/progress/TrophyRewardData.h"
#include "model/progress/UserAchievementsData.h"
#include "model/progress/UserMailData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/UserTeamData.h"
#include "services/help/Help.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/ClassTables.h"
#include "ui/common/PhotoUI.h"
#include "ui/common/TopMoneyUI.h"
#include "ui/inventory/MailBoxListPop.h"
#include "ui/options/OptionPopup.h"
#include "ui/profile/UserInfoPop.h"
#include "ui/title/QuintaroDialogController.h"

SCREEN(BasicTopUI, Screen,
  WIDGETS(leftObject, userPhoto, lb_nick, lb_club, ovrNum, newIcon)
  WIDGETS(rightObject, rightRow, btn_Trophy, tx_Class, lb_trophy, point_trophy, trophySlider, trophyMaxUI, trophyNoLimitCount)
  WIDGETS(pomTicketObj, pomUI, honorObj, honorUI, LessonTicket, lb_LessonTicket)
  WIDGETS(btn_Notice, noticeAlert, btn_Mail, mailAlert, lb_MailCount, btn_Option, btn_Home)
  EVENTS(OnClickProfile, OnClickTrophy, OnClickNotice, OnClickMail, OnClickOption, OnClickHome))
SCREEN_PATH(BasicTopUI, "UI/Prefabs/lobby/TopUI")

void BasicTopUI::OnCreate() {
  // The team's strength can change through a card or through the deck, so both events lead to
  // UpdateOvr.
  WhileShown(&LobbyController::playerCardUpdate, &BasicTopUI::UpdateOvr);
  WhileShown(&LobbyController::deckUpdate, &BasicTopUI::UpdateOvr);
  WhileShown(&LobbyController::profileUpdate, &BasicTopUI::ProfileUpdate);
  WhileShown(&LobbyController::trophyUpdate, &BasicTopUI::UpdateTrophy);
  WhileShown(&LobbyController::mailUpdate, &BasicTopUI::UpdateMail);
  WhileShown(&LobbyController::achievementUpdate, &BasicTopUI::UpdateNewIcon);
  WhileShown(&LobbyController::myLeagueRankUpdate, &BasicTopUI::UpdatePhoto);
  WhileShown(&LobbyController::pomTicketUpdate, &BasicTopUI::UpdateTicket);
}

// Gold, gems and clovers follow the wallet by themselves, and may be in the middle of a gain.
void BasicTopUI::UpdateUI() {
  ProfileUpdate();
  UpdateNewIcon();
  UpdateTrophy();
  UpdateMail();
  UpdateNotice();
  UpdateTicket();
  honorUI->UpdateUI();
}

void BasicTopUI::Show(bool left, bool right) {
  leftObject->SetActive(left);
  rightObject->SetActive(right);
}

void BasicTopUI::PageStateSet(LobbyController::Page page) {
  using enum LobbyController::Page;
  const bool home = page == Home, shop = page == Shop;
  const bool scrapbook = page == PieceOfMemory || page == PieceOfMemoryChapter;
  const bool lesson = page == LessonBatterSelect || page == LessonStadiumSelect;
  // The profile side belongs to the home page alone; the right side stays on every page except
  // team setting and the start of the tutorial.
  Show(home, page != TeamSetting && page != TutorialStart);

  // The shop, scrapbook and lesson pages put honor, scrapbook tickets or lesson tickets in place
  // of the trophies. Situation training hides the trophies and puts none of these three there.
  btn_Trophy->SetActive(!shop && !scrapbook && !lesson && page != SituationTraining);
  honorObj->SetActive(shop);
  pomTicketObj->SetActive(scrapbook);
  LessonTicket->SetActive(lesson);
  for (const Ref<SceneObject>& button : {btn_Notice, btn_Mail, btn_Option}) button->SetActive(home);
  btn_Home->SetActive(!home);
  // Has to follow the switching above, so that the row is laid out with the parts that are now
  // active.
  rightRow->Reposition();
  UpdateUI();
}

void BasicTopUI::ProfileUpdate() {
  const Ref<UserData> user = UserData::Instance();
  lb_nick->text = user->NickName;
  Common::SetClubName(user->MyClubName(), lb_club);
  // Strength and photo have narrower events of their own, yet a profile change redraws them as
  // well.
  UpdateOvr();
  UpdatePhoto();
}

void BasicTopUI::UpdateOvr() { Common::SetOvrNumberUI(ovrNum, UserData::Instance()->team->CurrentDeckOvr()); }

void BasicTopUI::UpdatePhoto() {
  const Ref<UserData> user = UserData::Instance();
  userPhoto->Setting(user->PhotoUrl, user->Country, user->rankingInfo->IsNationPlayer());
}

void BasicTopUI::UpdateNewIcon() { newIcon->SetActive(UserData::Instance()->userAchievements->IsExistReward()); }

void BasicTopUI::UpdateTrophy() {
  const Ref<UserData> user = UserData::Instance();
  point_trophy->SetActive(user->trophyRewardData->IsTrophyRewardAble());
  tx_Class->picture = Common::GetClassEmblem(*user->Class());
  lb_trophy->text = ToText(user->CurrentTrophy);

  // The bar runs from the trophies that open the current class to those that the next one needs.
  // With 1000 and 1500, a player at 1200 has 200 of 500, so the slider stands at 0.4.
  const int from = user->Class()->ClassOpenTrophy, to = user->NextClassTrophy();
  // The last class alone is not enough: its upper mark must be reached too. Until then the slider
  // stays, and afterwards the max sign takes its place.
  const bool atTheTop = user->ClassId == user->MaxClassId && user->CurrentTrophy == to;
  trophyMaxUI->SetActive(atTheTop);
  // CurrentTrophyNoLimit goes on where CurrentTrophy stops: 5200 against 5000 reads "+200".
  trophyNoLimitCount->text = Format("+{0}", user->CurrentTrophyNoLimit - user->CurrentTrophy);
  trophySlider->object->SetActive(!atTheTop);
  // When both ends are equal the bar is shown full, which also avoids a division by zero. The cast
  // to float keeps the fraction from being cut to a whole number.
  trophySlider->SetValue(to > from ? float(user->CurrentTrophy - from) / (to - from) : 1);
}

void BasicTopUI::UpdateMail() {
  const size_t count = UserData::Instance()->userMailData->mailDatas.size();
  lb_MailCount->text = ToText(count);
  mailAlert->SetActive(count > 0);
}

void BasicTopUI::UpdateNotice() { noticeAlert->SetActive(Addresses::Current().CheckNoticeUpdated()); }

void BasicTopUI::UpdateTicket() {
  const Ref<MyLessonData> lessons = UserData::Instance()->myLessonData;
  lb_LessonTicket->text = Format("{0}/{1}", lessons->LessonTicket(), lessons->LessonTicketMax());
  pomUI->UpdateUI();
  // Restart replaces the wait held in TicketCo, so frequent updates do not pile up countdowns that
  // would each ask for a refresh. The lesson tickets above have no timer here and are redrawn only
  // when this method runs.
  Restart(TicketCo, Co_Ticket());
}

// Waits for the scrapbook's next ticket. Who has none sees the time in place of the count.
Sequence BasicTopUI::Co_Ticket() {
  const Ref<UserPieceOfMemoryData> scrapbook = UserData::Instance()->pieceOfMemoryData;
  // With all tickets in hand there is nothing to wait for.
  if (scrapbook->ticketCount >= scrapbook->ticketMax) co_return;
  // The countdown writes into the label that otherwise holds the count, so it runs only at zero
  // tickets. With one or more, but not all, the wait below passes unseen.
  if (scrapbook->ticketCount < 1) co_await Common::Co_RemainTimeSimple(pomUI->GetMoneyLabel(), scrapbook->RemainTime);
  co_await Common::Co_RunOut(scrapbook->RemainTime);
  // Asks for the new count once and ends. The next wait begins when UpdateTicket runs again, for
  // instance on pomTicketUpdate.
  LobbyController::Instance()->TicketRefresh();
}

void BasicTopUI::OnClickProfile() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<UserInfoPop>()->SetMyInfoPop();
}

void BasicTopUI::OnClickTrophy() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->ChangePage(LobbyController::Page::TrophyReward);
}

void BasicTopUI::OnClickNotice() {
  AudioManager::Instance()->PlayUINormalClk();
  Addresses& addresses = Addresses::Current();
  // Without an address the click ends in a short alert, and the notice time is not saved, so the
  // alert mark is left as it was.
  if (addresses.noticeUrl.empty())
    return UIManager::Instance()->ShowAlert(TextOf(SysMessageType::MainLobby_Inventory_Empty), 2);
  // Saved before UpdateNotice, which asks CheckNoticeUpdated again and sets the mark by its
  // answer.
  addresses.SaveNoticeTime();
  UpdateNotice();
  PhoneDialogs::Current().dialogController->ShowHelpWebview(addresses.noticeUrl, Vastel::Help::HelpItem::None);
}

void BasicTopUI::OnClickMail() {
  AudioManager::Instance()->PlayUINormalClk();
  // The popup opens from the request's callback and not at the click, so that it comes after the
  // mail list has been asked for.
  LobbyController::Instance()->RequestMailBoxListGet({.call = {this, [] { Open<MailBoxListPop>(); }}});
}

void BasicTopUI::OnClickOption() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<OptionPopup>();
}

void BasicTopUI::OnClickHome() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->ChangePage(LobbyController::Page::Home);
}

/*
 * Runs the home page: a player model on a stage of its own, and the buttons for the daily offers.
 * OnCreate ties the refreshes to notifications of the lobby's controller; OnShow runs a set of
 * them once and then starts the entry sequence. The refreshes read UserData and write to widgets,
 * while the answers to requests are stored first and then announced, which brings the refresh
 * round again. The countdowns of the daily pick and the adverts are given a request for renewal,
 * whose answer leads back to the refresh that restarts them.
 */
#include "ui/lobby/LobbyHomeUI.h"

#include "app/common/Emblems.h"
#include "app/common/LobbyModels.h"
#include "app/common/Waits.h"
#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/render/Camera.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/TouchArea.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/Attendance.h"
#include "model/progress/UserAdRewardData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "protocol/economy/AdvertMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/events/TimeGiftBtn.h"
#include "ui/events/WelcomEventPop.h"
#include "ui/lobby/LobbyIconBtn.h"
#include "ui/lobby/LobbyRightUI.h"
#include "ui/lobby/RewardBoxLobbyBtn.h"
#include "ui/opening/OpeningMissionBtn.h"
#include "ui/rewards/DailyPickPop.h"
#include "ui/rewards/LongTermAttendancePop.h"

namespace {

constexpr float DegreesPerDraggedPixel = -0.5f;

// An offer that comes once a day. When it has been used, its button darkens and counts down to the next.
Sequence ShowDailyOffer(bool open, Ref<Sprite> icon, Ref<Label> label, SysMessageType name, Ref<RemainTime> day,
                        Action<> renew) {
  // Half brightness marks a used offer; alpha stays at 1, so the icon darkens without turning
  // transparent.
  const float light = open ? 1 : 0.5f;
  icon->color = {light, light, light, 1};
  label->text = TextOf(name);
  // An open offer passes no label, so its name stays readable; the renewal is passed in both
  // cases, so that an unused offer is renewed too.
  co_await Common::Co_RenewAfter(open ? nullptr : label, day, {}, renew);
}

}  // namespace

SCREEN(LobbyHomeUI, LobbyBaseUI,
  WIDGETS(modelStage, charEvent, tx_Char, stadiumTexture, RewardEventHomeDeco, DefaultHomeDeco, rightUI, rewardBoxBtn)
  WIDGETS(btn_Ad, sp_ADIcon, lb_ADLabel, event_Ad, btn_LongtermAttendance, btn_Welcome, welcomeTipObj, btn_Camp, btn_TimeGift)
  WIDGETS(btn_DailyPick, sp_DailyIcon, lb_DailyLabel, dailyEventEff, dailyEventObj, lb_DailyRate)
  EVENTS(OnClickAd, OnClickAttendance, OnClickDailyPick, OnClickWelcome))
SCREEN_PATH(LobbyHomeUI, "UI/Prefabs/lobby/LobbyHomeUI")

void LobbyHomeUI::OnCreate() {
  // Card and deck changes go through PlayerChanged, which spares the model unless the captain is
  // another one.
  WhileShown(&LobbyController::playerCardUpdate, &LobbyHomeUI::PlayerChanged);
  WhileShown(&LobbyController::deckUpdate, &LobbyHomeUI::PlayerChanged);
  // Straight to CharacterSet: the captain's id stays the same when the uniform changes, so
  // PlayerChanged would skip it.
  WhileShown(&LobbyController::uniformChange, &LobbyHomeUI::CharacterSet);
  WhileShown(&LobbyController::myLeagueRankUpdate, &LobbyHomeUI::MyLeagueUpdateUI);
  WhileShown(&LobbyController::attendanceUpdate, &LobbyHomeUI::AttendanceUpdateUI);
  WhileShown(&LobbyController::longtermAttendanceUpdate, &LobbyHomeUI::LongTermAttendanceUpdateUI);
  WhileShown(&LobbyController::adRewardUpdate, &LobbyHomeUI::AdRewardUpdateUI);
  WhileShown(&LobbyController::deliveryUpdate, &LobbyHomeUI::UpdateDeliverybox);
  WhileShown(&LobbyController::homeStadiumUpdate, &LobbyHomeUI::MainTextureSet);
  WhileShown(&LobbyController::homeRewardEventUpdate, &LobbyHomeUI::SetRewardEventDeco);

  charEvent->dragged.Add({this, &LobbyHomeUI::OnCharacterDrag});
  charEvent->doubleTapped.Add({this, &LobbyHomeUI::OnCharacterDoubleClick});
  stage = Make(modelStage);
  // The page shows the model as a picture: the texture widget draws what the stage's camera
  // renders into its target.
  tx_Char->picture = stage->GetBelow<Camera>()->target;
}

// Whatever cannot be shown, the rest is, and the lobby is entered.
void LobbyHomeUI::OnShow() {
  stage->Show();
  for (const auto refresh :
       {&LobbyHomeUI::CharacterSet, &LobbyHomeUI::AttendanceUpdateUI, &LobbyHomeUI::LongTermAttendanceUpdateUI,
        &LobbyHomeUI::AdRewardUpdateUI, &LobbyHomeUI::MainTextureSet, &LobbyHomeUI::SetRewardEventDeco}) {
    Guard([&] { (this->*refresh)(); });
  }
  // Started last, once the refreshes have run. The flags in flowData let a later showing skip the
  // steps already done.
  Restart(homeFlowCoroutine, Co_HomeEnter());
}

// The wallet that came with the calendar's reward would be out of date after a purchase on another page.
void LobbyHomeUI::OnHide() {
  UserData::Instance()->longtermAttendance->TakeUnseen();
  if (stage) stage->Hide();
}

// The stage is an instance made in OnCreate, so the page shows, hides and destroys it itself.
void LobbyHomeUI::Release() {
  if (stage) stage->Destroy();
}

void LobbyHomeUI::CharacterSet() {
  const Ref<UserData> user = UserData::Instance();
  const Ref<UserPlayerData> captain = user->GetLobbyMainCharData();
  // Remembered for PlayerChanged, which compares the next captain with it.
  currentCharBasicID = captain->basicId;
  // Removed before its successor is made, so that two models never stand on the spot together. On
  // the first call there is none.
  if (charObj) charObj->DestroyNow();

  const Ref<SceneObject> spot = PartAt(stage, "ModelParent");
  charObj = Common::CreateLobbyPlayerHomeModel(captain, Zez::HomeAway::Home, user->EquippedUniformID);
  // Keeps its local placement, so the model stands relative to the spot and not where it was
  // created.
  charObj->SetParent(spot, SceneObject::Placement::KeepLocal);
  // The model and what hangs below it take the spot's layer, to be drawn as the spot would be.
  charObj->SetLayerBelow(spot->layer);
  Common::SetLobbyCharHand(*captain, charObj);
  charObj->Get<CharacterManager>()->SetLobbyAni("LobbyMotion");
}

void LobbyHomeUI::PlayerChanged() {
  if (UserData::Instance()->GetLobbyMainCharData()->basicId != currentCharBasicID) CharacterSet();
}

void LobbyHomeUI::OnCharacterDrag(const Gesture& drag) {
  // Only the sideways part of the drag counts: 100 pixels to the right turn the model by -50
  // degrees about the upright axis. The new turn is multiplied on the left, so it is about that
  // axis however the model already stands.
  if (charObj) charObj->rotation = Quat::About(Vec3::Up, drag.delta.x * DegreesPerDraggedPixel) * charObj->rotation;
}

void LobbyHomeUI::OnCharacterDoubleClick(const Gesture&) {
  if (charObj) charObj->Get<CharacterManager>()->SetLobbyAni("ConceptMotion");
}

void LobbyHomeUI::MainTextureSet() { stadiumTexture->picture = Common::GetHomeStadiumImage(); }

void LobbyHomeUI::SetRewardEventDeco() {
  const Ref<Zez::RewardEventData> event = UserData::Instance()->rewardBoxesData->rewardEvent.GetData();
  // Decorations are matched by object name, so renaming one in the prefab breaks its link to the
  // event's Resource. With no event, all of them go dark and the default returns.
  for (const Ref<SceneObject>& deco : RewardEventHomeDeco) deco->SetActive(event && event->Resource == deco->name);
  DefaultHomeDeco->SetActive(!event);
}

void LobbyHomeUI::AttendanceUpdateUI() {
  btn_Camp->Setting();
  btn_TimeGift->Setting();

  const UserAttendanceData& attendance = *UserData::Instance()->userAttendance;
  const auto today = attendance.AttendanceData;
  // Before the day's data has arrived, only the two buttons above are set; the rest keep their
  // state.
  if (!today) return;

  btn_DailyPick->NewIconEnable(false);
  dailyEventEff->SetActive(attendance.IsDailyPickEvent());
  dailyEventObj->SetActive(attendance.IsDailyPickEvent());
  lb_DailyRate->text = DailyPickPop::EventTag();
  // The coroutine is restarted with each refresh, so that a countdown begun with older data does
  // not go on writing to the label.
  Restart(AttTimeCoroutine,
          ShowDailyOffer(today->IsDailyPickAble, sp_DailyIcon, lb_DailyLabel, SysMessageType::DailyPick_,
                         attendance.RemainTime, {this, &LobbyHomeUI::ResetAttendance}));
  btn_Welcome->object->SetActive(!today->WelcomeClearGet);
  // Any one of the three is enough to light both the button's mark and the tip.
  const bool isWelcomeNews =
      WelcomEventPop::TimeGiftGetAble() || !WelcomEventPop::TraningingEnd() || WelcomEventPop::IsAllClear();
  btn_Welcome->NewIconEnable(isWelcomeNews);
  welcomeTipObj->SetActive(isWelcomeNews);
}

void LobbyHomeUI::LongTermAttendanceUpdateUI() {
  const auto calendar = UserData::Instance()->longtermAttendance->AttendanceData;
  if (!calendar) return;
  // Hidden only when no day has been counted and the calendar cannot be started either.
  btn_LongtermAttendance->object->SetActive(calendar->Days != 0 || calendar->AttendanceStartAble);
}

void LobbyHomeUI::AdRewardUpdateUI() {
  const UserAdRewardData& adverts = *UserData::Instance()->userADReward;
  btn_Ad->NewIconEnable(!adverts.IsAllReceived());
  event_Ad->SetActive(adverts.AdReward->IsEvent);
  // Open as long as at least one advert's reward is left; once all are received, the button
  // darkens and the countdown shows.
  Restart(TimeCoroutine,
          ShowDailyOffer(!adverts.IsAllReceived(), sp_ADIcon, lb_ADLabel, SysMessageType::Common_FreeReward,
                         adverts.RemainTime, {this, &LobbyHomeUI::ResetAdReward}));
}

void LobbyHomeUI::MyLeagueUpdateUI() { rightUI->SetMyLeaugeInfo(); }
void LobbyHomeUI::UpdateDeliverybox() { rewardBoxBtn->Setting(); }

// Not during the entry: the answer would take the place of one whose gift is still to be handed over.
void LobbyHomeUI::ResetAttendance() {
  if (!IsEntering()) LobbyController::Instance()->RequestAttendanceCheck({{this, &LobbyHomeUI::RcvAttendanceReset}});
}

void LobbyHomeUI::RcvAttendanceReset() {
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // The player may have left the lobby before the answer came.
  if (!lobby) return;
  lobby->AttendanceRewardGet();
  // Runs AttendanceUpdateUI, which starts the daily pick's countdown again with the new day's
  // data.
  lobby->attendanceUpdate.Notify();
  lobby->homeRewardEventUpdate.Notify();
  // Comes after the day's gift has been requested for display, because the calendar's turn follows
  // it.
  Start(Co_BeginDay());
}

void LobbyHomeUI::ResetAdReward() {
  auto answered = [](Ref<ZezGame::AdCheckRes> answer) {
    // Stored before the notification, since AdRewardUpdateUI reads the adverts from UserData and
    // not from the answer.
    UserData::Instance()->userADReward->SetRewardData(answer);
    NotifyLobby(&LobbyController::adRewardUpdate);
  };
  Quintaro2WebClient::Request(New<ZezGame::AdCheckReq>(), true, {this, answered});
}

void LobbyHomeUI::OnClickAd() { Common::EnterAdverts(); }

void LobbyHomeUI::OnClickAttendance() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<LongTermAttendancePop>()->SetPop();
}

void LobbyHomeUI::OnClickDailyPick() {
  AudioManager::Instance()->PlayUINormalClk();
  // Shares the check with the entry sequence: if today's pick is used or not yet known, the tap
  // makes its sound and opens nothing.
  OfferDailyPick();
}

void LobbyHomeUI::OnClickWelcome() { Open<WelcomEventPop>(); }

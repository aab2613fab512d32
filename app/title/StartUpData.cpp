/*
 * Builds lists of steps, each a request paired with the function that stores its answer, and runs
 * them strictly in order. Load runs the account's list. CheckReconnect first asks about a live
 * match, and runs a second, shorter list only if there is one to rejoin. Both go through Fetch,
 * which stops at the first failure and leaves it in `failed`; a caller must read that once the
 * sequence has ended. Nothing here clears the flag, so a new try takes a new object.
 */
#include "app/title/StartUpData.h"

#include "app/ads/AdMediationClient.h"
#include "app/common/Graphics.h"
#include "app/global/Global.h"
#include "app/requests/FailureBoxes.h"
#include "app/requests/Indicator.h"
#include "app/requests/NewRequest.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/settings/SaveData.h"
#include "engine/device/Device.h"
#include "engine/device/phone/Reports.h"
#include "match/link/BattleSession.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/progress/SuperSurvivalData.h"
#include "model/progress/TrophyRewardData.h"
#include "model/progress/UserAchievementsData.h"
#include "model/progress/UserAdRewardData.h"
#include "model/progress/UserConsumableData.h"
#include "model/progress/UserEventPopupData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/progress/UserStorageData.h"
#include "model/progress/UserSuperPassData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/progress/UserTimeGiftData.h"
#include "model/shop/HonorShopData.h"
#include "model/shop/ShopData.h"
#include "model/team/ModeTeams.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/club/ConfrontationMessages.h"
#include "protocol/economy/AdvertMessages.h"
#include "protocol/economy/ConsumableMessages.h"
#include "protocol/economy/HonorShopMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "protocol/economy/RewardMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/SuperPassMessages.h"
#include "protocol/economy/TimeGiftMessages.h"
#include "protocol/economy/TrophyRoadMessages.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "protocol/modes/BeginnerMessages.h"
#include "protocol/modes/LessonMessages.h"
#include "protocol/modes/NoticeMessages.h"
#include "protocol/modes/PomMessages.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "protocol/player/BattleConnectMessages.h"
#include "protocol/player/UserDataMessages.h"
#include "protocol/player/UserSettingMessages.h"

using namespace ZezGame;

struct StartUpData::Step {
  Ref<Protocol> request;  // Absent if there is no need to ask.
  // Fetch calls it only with an answer that is present. It may throw, which counts as a failed
  // request.
  std::function<void(const Ref<ProtocolRes>&)> apply;
};

namespace {

using StartUpSteps = std::vector<StartUpData::Step>;

// Wraps a typed handler into an untyped step: the answer is cast to the request's own Answer type,
// and UserData is looked up when the answer is applied, not when the list is built. The handler is
// a plain function pointer, so a lambda given here cannot capture. With nullptr the request is
// sent and its answer dropped.
template <class Req>
StartUpData::Step Ask(void (*apply)(UserData&, Ref<typename Req::Answer>), Ref<Req> request = NewRequest<Req>()) {
  return {request, [apply](const Ref<ProtocolRes>& answer) {
            if (apply) apply(*UserData::Instance(), answer.As<typename Req::Answer>());
          }};
}

// The step is built in either case. If it is not needed, an empty one takes its place in the list,
// and Fetch passes over that.
StartUpData::Step OnlyIf(bool needed, StartUpData::Step step) { return needed ? step : StartUpData::Step(); }

void TakeEventPopups(UserData&, Ref<EventPopupCheckRes> answer) {
  const Ref<Global> global = Global::Instance();
  global->IsChineseIp = answer->IsChineseIp;
  // Emptied first, because a retry loads everything again and would otherwise list each popup
  // twice.
  global->eventPopupDatas.clear();
  for (const Ref<EventPopupData>& record : answer->EventPopups) {
    const auto popup = New<UserEventPopupData>(*record);
    if (!popup->Viewable()) continue;
    global->eventPopupDatas.push_back(popup);
    // Nothing here waits for the picture. It reaches the popup through the callback, maybe after
    // the load has gone on.
    global->RequsetEventImage(record->Texture, {popup, &UserEventPopupData::SetTexture});
  }
}

void TakeWorldLeagues(UserData& user, Ref<WorldLeagueInfoGetRes> answer) {
  user.worldLeagueList.clear();
  for (const auto& league : answer->WorldLeagueInfos) user.worldLeagueList.push_back(New<WorldLeagueData>(league));
}

Ref<GraphicsOptionGetReq> GraphicsOfThisPhone() {
  const auto message = New<GraphicsOptionGetReq>();
  message->DeviceModel = Device::Current().model;
  return message;
}

void TakeGraphics(UserData&, Ref<GraphicsOptionGetRes> answer) {
  // Levels below None are raised to None. Only High gets 60 frames; the others get 30.
  const auto level = std::max(GraphicsOption(+answer->Level), GraphicsOption::None);
  const FrameOption frames = level == GraphicsOption::High ? FrameOption::FPS60 : FrameOption::FPS30;
  SaveData::Instance()->SetGraphic(level);
  SaveData::Instance()->SetGameFrame(frames);
  Common::SettingQuality(SaveData::Instance()->Graphic());
  Common::SetTargetFrameRate(frames);
}

void TakePassState(UserData& user, Ref<SuperPassStateGetRes> answer) { user.superPassData->SetState(answer); }

void TakeClubSchedule(UserData&, Ref<ConfrontationScheduleGetRes> answer) {
  const Ref<Global> global = Global::Instance();
  global->ClubRosterBuildStart = New<RemainTime>(answer->RosterBuildStartRemainTime);
  global->ClubScheduleStart.clear();
  for (TimeSpan start : answer->ScheduleStartRemainTimes) global->ClubScheduleStart.push_back(New<RemainTime>(start));
}

// Belongs to the last step of the list, so the ad client is initialised only after all the earlier
// answers have been taken.
void TakeAccount(UserData& user, Ref<UserDataLoadRes> answer) {
  user.SetUserDBData(*answer);
  Global::Instance()->isJapanIP = answer->IsJapanIP;
  Phone::Reports::SetUser(ToText(user.Suid));
  AdMediationClient::Instance()->Init();
}

// A battle of a kind that this version does not know is nothing to rejoin. Nor is one that has failed twice in a row:
// the player would not see the lobby before it lapses.
bool CanBeRejoined(const GameReconnectRes& battle) {
  using enum Zez::BattleMode;
  // With 0 or 1 failed rejoins the match is still offered. At 2 it is not, and CheckReconnect then
  // sets the count back to 0.
  constexpr int Attempts = 2;
  return battle.IsReconnectable && (battle.BattleMode == Crestmark || battle.BattleMode == Club) &&
         *BattleSession::failedRejoins < Attempts;
}

// The whole list is built before the first request goes out. A retry sends it again from the top,
// so each handler must bear being applied more than once.
StartUpSteps StepsOfTheAccount() {
  // A saved level of None marks a first start. It is read once, before TakeGraphics can store
  // another level, so both requests that depend on it are decided alike.
  const bool firstStart = SaveData::Instance()->Graphic() == GraphicsOption::None;
  return {
      Ask<EventPopupCheckReq>(TakeEventPopups),
      Ask<WorldLeagueInfoGetReq>(TakeWorldLeagues),
      OnlyIf(firstStart, Ask<LanguageSetReq>(nullptr)),
      OnlyIf(firstStart, Ask(TakeGraphics, GraphicsOfThisPhone())),
      Ask<RewardBoxesInfoGetReq>(
          [](auto& user, auto answer) { user.rewardBoxesData = New<UserRewardBoxesData>(answer->RewardBoxesInfo); }),
      Ask<CrestmarkRewardBoxInfoReq>([](auto& user, auto answer) { user.crestmarkBoxData->SetData(*answer); }),
      Ask<SituationTrainingInfoGetReq>(
          [](auto& user, auto answer) { user.situationTrainingData = New<SituationTrainingData>(*answer); }),
      Ask<TrophyRewardInfosGetReq>(
          [](auto& user, auto answer) { user.trophyRewardData = New<TrophyRewardData>(*answer); }),
      Ask<AdCheckReq>([](auto& user, auto answer) { user.userADReward->SetRewardData(answer); }),
      Ask<TimeGiftGetReq>(
          [](auto& user, auto answer) { user.timeGiftData = New<UserTimeGiftData>(answer->TimeGiftData); }),
      Ask<OpeningMissionGetReq>(
          [](auto& user, auto answer) { user.openingMissionData = New<UserOpeningMissionData>(answer->Missions); }),
      Ask<PomInfoGetReq>([](auto& user, auto answer) { user.pieceOfMemoryData->SetData(answer); }),
      Ask<HonorShopInfoGetReq>([](auto& user, auto answer) { user.honorShopData->ShopInfoData = answer; }),
      Ask<SuperPassInfoGetReq>([](auto& user, auto answer) { user.superPassData->info = answer; }),
      Ask<SuperPassStateGetReq>(TakePassState),
      Ask<ConsumableItemSaleInfoGetReq>(
          [](auto& user, auto answer) { user.consumableData = New<UserConsumableData>(answer); }),
      Ask<SuperSurvivalInfoGetReq>(
          [](auto& user, auto answer) { user.superSurvivalData = New<SuperSurvivalData>(answer->Info); }),
      Ask<ConfrontationScheduleGetReq>(TakeClubSchedule),
      Ask<LessonDataGetReq>([](auto& user, auto answer) { user.myLessonData = New<MyLessonData>(answer->LessonData); }),
      Ask<ShopInfoGetReq>([](auto& user, auto answer) { user.shopData->SetShopInfo(answer); }),
      Ask<UserDataLoadReq>(TakeAccount),
  };
}

// The pass state is in the account's list as well, so a rejoin sets it a second time through the
// same handler.
StartUpSteps StepsOfARejoin() {
  return {
      Ask<StorageListGetReq>(
          [](auto& user, auto answer) { user.userStorageData->SetStorage(answer->Items, answer->MailItems); }),
      Ask<AchievementInfoGetReq>(
          [](auto& user, auto answer) { user.userAchievements->InitData(answer->Achievements); }),
      Ask<SuperPassStateGetReq>(TakePassState),
      Ask<SuperSevenGetReq>([](auto& user, auto answer) { user.userSuperSeven->InitData(*answer); }),
  };
}

}  // namespace

Sequence StartUpData::Load() { co_await Fetch(StepsOfTheAccount()); }

Sequence StartUpData::CheckReconnect() {
  auto keep = [this](const Ref<ProtocolRes>& answer) { battle = answer.As<GameReconnectRes>(); };
  co_await Fetch({Step{New<GameReconnectReq>(), keep}});
  // From here on, a `battle` that is set is one to rejoin; callers need not test it again.
  if (battle && !CanBeRejoined(*battle)) battle = {};
  // The count is of failures in a row, so it starts anew when there is no match to rejoin.
  if (!battle) *BattleSession::failedRejoins = 0;
  Global::Instance()->reconnectGameWait = bool(battle);
  // This fetch can fail with `battle` already set. A caller must therefore look at `failed` before
  // `battle`, as TitleController::LoadData does.
  if (battle) co_await Fetch(StepsOfARejoin());
}

Sequence StartUpData::Fetch(std::vector<Step> steps) {
  // Lives as long as the sequence, so it spans all the requests and the gaps between them. It also
  // goes if the sequence is stopped half-way.
  Indicator::Token waiting;
  for (const Step& step : steps) {
    if (failed) break;
    if (!step.request) continue;
    // Shared with the callback, which belongs to Nobody and can still fire after the sequence was
    // stopped. A plain local would be gone by then; this way a late answer is written where nobody
    // reads it.
    const auto answer = std::make_shared<Ref<ProtocolRes>>();
    Quintaro2WebClient::RequestAny(step.request, true,
                                   {Nobody, [answer](Ref<Protocol>, Ref<ProtocolRes> given) { *answer = given; }},
                                   {this, [this] { failed = true; }});
    // One of the two callbacks ends the wait: the first by filling in the answer, the second by
    // setting `failed`.
    co_await While([&] { return !*answer && !failed; });
    // After a failed request, `continue` leads to the break at the top of the loop. After an
    // answer that was applied without an exception, it leads to the next step.
    if (failed || Guard([&] { step.apply(*answer); })) continue;
    failed = true;  // An answer that cannot be used is as bad as none.
    // Only this failure needs a box from here; for a failed request the player is already being
    // told. The box gets no action of its own, since the retry is the caller's business.
    FailureBoxes::ShowNoConnection(SysMessageType::Network_FailNRetry, {});
  }
}

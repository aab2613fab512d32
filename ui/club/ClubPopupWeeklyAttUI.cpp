/*
 * Shows the club's weekly attendance and plays what follows a check-in. The answer to a check-in
 * leaves its reward in rewadData, then the club is fetched again, a promotion is shown if there is
 * one, and the gauge and box move from the old week's values to the new ones. The reward popup
 * comes last and leads back to the clubhouse's own reward check. Both the popup and the hiding of
 * the screen take the reward from the same field, so it is credited once, whichever comes first.
 */
#include "ui/club/ClubPopupWeeklyAttUI.h"

#include "app/common/Rewards.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/RemainTime.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "core/widgets/numbers/ProgressAnimation.h"
#include "engine/base/Format.h"
#include "engine/scene/Finally.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/shop/ShopEx.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ClubSettingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/RewardBoxTables.h"
#include "tables/modes/ClubTables.h"
#include "ui/boxes/RewardBoxItemUI.h"
#include "ui/club/ClubGradePromoteUI.h"
#include "ui/club/ClubPopupMainUI.h"
#include "ui/common/CommonGetItemPop.h"

namespace {

constexpr float StampTime = 1.7f, BoxOpensAfter = 1, FillTime = 0.4f, RewardPause = 0.5f;

// The step must have a row in the table; the result is the StepExp at which the gauge is full.
int StepNeed(int step) {
  return Tables().clubAttendanceTable.First(&QuintaroTable::ClubAttendance::ClubAttendanceId, step)->NextStepNeed;
}

float StepShare(const Zez::ClubWeeklyAttendance& week) {
  // The cast keeps the fraction: 30 of 40 gives 0.75. The cap holds the gauge at 1 when the points
  // go past the need, as 50 of 40 would.
  return std::min(1.f, float(week.StepExp) / StepNeed(week.Step));
}

// The last step stays full.
bool IsAtTheEnd(const Zez::ClubWeeklyAttendance& week) {
  // Both parts are needed: the last step that the week's grade allows, and enough points to fill
  // it.
  return week.Step == Tables().clubGradeTable.GetClubGrade(week.WeeklyClubGrade)->ClubAttendanceIdEnd &&
         week.StepExp >= StepNeed(week.Step);
}

void PlayAttendanceSound(const char* kind) {
  AudioManager::Instance()->PlaySFX(std::string("Sound/FX/Effect_ClubAttendance") + kind);
}

}  // namespace

SCREEN(ClubPopupWeeklyAttUI, Screen,
  WIDGETS(nameLabel, timeLabel, gaugeLabel, gauge, gaugeIcon, gaugeMaxIcon, rewardTexture, boxStepUpAni)
  WIDGETS(boxTooltip, cards, attendBtnLock, attendanceAni)
  ROWS(cards, 3)
  EVENTS(OnClickAttend, OnClickBox, OnClickBoxtipBack))

Ref<ClubPopupMainUI> ClubPopupWeeklyAttUI::Clubhouse() const { return object->GetAbove<ClubPopupMainUI>(); }

void ClubPopupWeeklyAttUI::Setting(const Ref<Zez::ClubWeeklyAttendance>& week) {
  data = week;
  // The flag says that a check-in is still open to the player, so the lock shows when it is false.
  attendBtnLock->SetActive(!UserData::Instance()->myClubAttend);
  remainTime = New<RemainTime>(data->RemainTime);
  StartCountdown();
  SetStep();
  gauge->SetValue(StepShare(*data));
  SetBoxUI();
}

void ClubPopupWeeklyAttUI::StartCountdown() {
  // The screen can be shown before Setting has given it a week, and then there is no time to count
  // yet. Later showings start the countdown again.
  if (remainTime) Restart(countdown, Common::Co_RemainTime(timeLabel, remainTime));
}

void ClubPopupWeeklyAttUI::SetStep() {
  nameLabel->text = Format(TextOf(SysMessageType::Club_Attendance_Title), data->Step);
  gaugeLabel->text = Format("{0}/{1}", data->StepExp, StepNeed(data->Step));
  gaugeIcon->SetActive(!IsAtTheEnd(*data));
  gaugeMaxIcon->SetActive(IsAtTheEnd(*data));
}

void ClubPopupWeeklyAttUI::SetBoxUI() {
  ShowBox(*Tables().rewardBoxBasicTable.GetData(data->RewardBoxBasicId));
  const auto certain = CertainCards(*data);
  for (size_t i = 0; i < cards.size(); ++i) {
    // Hidden first, so cards without an entry stay out of sight: with two certain entries the
    // third card remains hidden. Entries beyond the number of cards are left out.
    cards[i]->object->Hide();
    if (i < certain.size()) cards[i]->Setting(certain[i].first, certain[i].second);
  }
}

void ClubPopupWeeklyAttUI::ShowBox(const QuintaroTable::RewardBoxBasic& box) {
  rewardTexture->Load("Texture/Box/" + box.BoxResource + "_L");
}

void ClubPopupWeeklyAttUI::UpgradeBox() {
  if (boxUp) {
    // Cleared before the show starts, so that the same growth is not played again at the next
    // reward check.
    boxUp = false;
    Restart(show, BoxUp());
  }
}

Sequence ClubPopupWeeklyAttUI::BoxUp() {
  const auto& boxes = Tables().rewardBoxBasicTable;
  // Boxes are compared by neighbouring ids: for box 5 the one before is 4. The first box may have
  // none before it.
  const auto before = boxes.GetData(data->RewardBoxBasicId - 1), after = boxes.GetData(data->RewardBoxBasicId);
  // Two boxes can share a picture. The animation is then skipped, and just the contents are set.
  if (before && before->BoxResource != after->BoxResource) {
    ShowBox(*before);
    boxStepUpAni->Play("WeeklyAttendanceBoxAni");
    co_await Seconds(BoxOpensAfter);
  }
  SetBoxUI();
}

void ClubPopupWeeklyAttUI::OnClickAttend() {
  if (attendBtnLock->IsActive()) return;
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(New<ZezGame::ClubAttendReq>(), true, {this, &ClubPopupWeeklyAttUI::ClubAttendCallback});
}

void ClubPopupWeeklyAttUI::ClubAttendCallback(Ref<ZezGame::ClubAttendRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  user->myClubAttend = false;
  rewadData = answer->Reward;
  // If the screen has gone by the time the answer comes, the reward is credited at once, with no
  // popup and no further request.
  if (!IsLive()) return void(TakeReward());
  attendBtnLock->Show();
  const auto message = New<ZezGame::ClubInfoGetReq>();
  message->ClubSeq = user->myClub->Seq;
  // If the club can't be fetched, the animation is skipped but the reward is still shown and
  // credited.
  const Action<> failed{this, &ClubPopupWeeklyAttUI::ShowReward};
  Quintaro2WebClient::Request(message, true, {this, &ClubPopupWeeklyAttUI::ClubInfoGetCallback}, failed);
}

void ClubPopupWeeklyAttUI::ClubInfoGetCallback(Ref<ZezGame::ClubInfoGetRes> answer) {
  // Read before SetClubInfoAttended, which replaces the account's club; afterwards both grades
  // would be the same.
  const int before = UserData::Instance()->myClub->ClubGrade->GradeId;
  const int after = answer->ClubInfo->ClubInfoBasic->ClubGrade->GradeId;
  Clubhouse()->SetClubInfoAttended(answer->ClubInfo);
  // The promotion screen shows the grade below as well, so it is skipped if the table has no such
  // grade.
  const bool hasOneBelow = bool(Tables().clubGradeTable.GetClubGrade(after - 1));
  if (after == before || !hasOneBelow) return ShowAttendance();
  Open<ClubGradePromoteUI>({.closed = {this, &ClubPopupWeeklyAttUI::ShowAttendance}})->Setting(after);
}

void ClubPopupWeeklyAttUI::ShowAttendance() { Restart(show, Attendance()); }

Sequence ClubPopupWeeklyAttUI::Attendance() {
  PlayAttendanceSound("");
  attendanceAni->Show();
  // Tied to the life of the sequence, so the stamp is hidden even if the sequence is stopped
  // halfway.
  Finally stampGone([this] { attendanceAni->Hide(); });
  co_await Seconds(StampTime);

  const auto week = Clubhouse()->Info().WeeklyAttendance;
  // Setting has already made the new week the shown one, so the exchange below gives the same week
  // back, and neither a step nor a box change is played.
  if (remainTime->NoTime()) Setting(week);  // It is another one by now.
  const auto before = std::exchange(data, week);
  // However many steps were gained, the gauge fills once and starts again from empty. With 100
  // points to a step, going from 90 in step 2 to 10 in step 3 runs from 0.9 to 1, drops to 0 and
  // ends at 0.1.
  if (data->Step != before->Step) {
    co_await Seconds(ProgressAnimation::Go(gauge, 1, FillTime));
    gauge->SetValue(0);
    PlayAttendanceSound("Upgrade");
  } else if (IsAtTheEnd(*data)) {
    PlayAttendanceSound("Max");
  }
  SetStep();
  ProgressAnimation::Go(gauge, StepShare(*data), FillTime);
  // Awaited as part of this sequence, so the reward does not appear until the new box is in place.
  if (data->RewardBoxBasicId != before->RewardBoxBasicId) co_await BoxUp();
  co_await Seconds(RewardPause);
  ShowReward();
}

Ref<Zez::RewardData> ClubPopupWeeklyAttUI::TakeReward() {
  // Emptying the field as it is read is what keeps a later call from crediting the reward again.
  const auto reward = std::exchange(rewadData, {});
  if (reward) UserData::Instance()->RewardGet(reward, true);
  return reward;
}

// A week may have ended since the clubhouse was opened.
void ClubPopupWeeklyAttUI::ShowReward() {
  const auto reward = TakeReward();
  // Hiding the screen may have taken the reward already, and then there is nothing to show.
  if (!reward) return;
  const Action<> closed{Clubhouse(), &ClubPopupMainUI::CheckWeeklyReward};
  const auto popup =
      Common::CreateGetItemUI({.items = ShopEx::GetRewardItems(*reward), .money = reward->Money, .closed = closed});
  if (popup) popup->object->Get<CommonGetItemPop>()->SetClubAttend();
}

void ClubPopupWeeklyAttUI::OnClickBox() {
  AudioManager::Instance()->PlayUINormalClk();
  boxTooltip->Show();
}

void ClubPopupWeeklyAttUI::OnClickBoxtipBack() { boxTooltip->Hide(); }

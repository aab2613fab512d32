/*
 * Turns the countdowns of the account and the club into notifications on the phone. When the game
 * is paused, SettingNotification lets the helpers walk through boxes, leagues, gift and club
 * schedule; each offers its seconds to SetLocalNotification, which decides whether a reminder is
 * kept and with which texts. ScheduleReminders then hands the kept ones to the phone. The helpers
 * therefore need no checks of their own for a countdown that has run out.
 */
#include "app/global/Reminders.h"

#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "model/account/LocalPushOnOff.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/progress/UserTimeGiftData.h"
#include "model/team/WorldLeagueData.h"
#include "services/phone/Notification.h"
#include "tables/SysMessageTable.h"

using enum SysMessageType;

namespace {

using Kind = Reminders::LocalNotificationType;
using Number = Reminders::LocalNotificationId;

// Pairs a kind with the texts used when the caller gives none.
struct UsualTexts {
  Kind kind;
  SysMessageType title, content;
};

// TimeGift and Club are absent because their callers pass both texts themselves. Another kind left
// out of here would be scheduled with whatever its caller passed, even empty texts.
constexpr UsualTexts Usual[] = {
    {Kind::BoxDelivery, Option_Push_Delivery_Title, Option_Push_Delivery_Desc},
    {Kind::MyLeagueEnd, Option_Push_Myleague_Title, Option_Push_Myleague_Desc},
    {Kind::WorldLeagueDispatchEnd, Option_Push_Worldleague_Title, Option_Push_Worldleague_Desc},
    {Kind::BoxDeliveryForgot, Option_Push_ForgotDelivery_Title, Option_Push_ForgotDelivery_Desc},
};

constexpr Color Accent = Color::Hex(0xE8A400);
constexpr int Badge = 1;
// An idle box has no countdown to read, so its reminder comes a fixed three minutes after the game
// is left.
constexpr int ForgottenBoxSeconds = 180;

int SecondsLeft(const Ref<RemainTime>& countdown) { return countdown ? Trunc(countdown->Time().TotalSeconds()) : 0; }

using BoxRow = std::vector<Ref<UserRewardBox>>;

Ref<UserRewardBox> FirstBox(const BoxRow& row, Zez::RewardBoxState state) {
  const auto found = std::ranges::find_if(row, [state](const auto& box) { return box->State() == state; });
  return found == row.end() ? nullptr : *found;
}

// Idle means that a locked box is waiting and no box of the same row is being processed.
bool StandsIdle(const BoxRow& row) {
  return FirstBox(row, Zez::RewardBoxState::Locked) && !FirstBox(row, Zez::RewardBoxState::Processing);
}

void AddBoxReminders(Reminders& reminders, const UserRewardBoxesData& boxes) {
  // There is one number for this reminder, so one box is chosen: the normal row comes first, and
  // the attendance row is searched only if nothing is under way there.
  Ref<UserRewardBox> underWay = FirstBox(boxes.NormalBoxes, Zez::RewardBoxState::Processing);
  if (!underWay) underWay = FirstBox(boxes.AttendanceBoxes, Zez::RewardBoxState::Processing);
  if (underWay)
    reminders.SetLocalNotification(Kind::BoxDelivery, +Number::BoxDelivery, SecondsLeft(underWay->RemainTime));
  // Each row is judged alone. A normal box under way and an idle attendance row lead to both
  // reminders.
  if (StandsIdle(boxes.NormalBoxes) || StandsIdle(boxes.AttendanceBoxes)) {
    reminders.SetLocalNotification(Kind::BoxDeliveryForgot, +Number::BoxDeliveryForgot, ForgottenBoxSeconds);
  }
}

// 0 if no cards are away.
int SecondsToFirstReturn(const UserData& user) {
  // Only leagues whose cards are away count, and the earliest return wins: 5400 and 1200 seconds
  // give 1200.
  std::vector<int> returns;
  for (const Ref<WorldLeagueData>& league : user.worldLeagueList) {
    if (league->State() == Zez::WorldLeagueState::Dispatching) returns.push_back(SecondsLeft(league->remainTime));
  }
  // The test for empty has to come first, since the minimum of an empty range is undefined.
  return returns.empty() ? 0 : std::ranges::min(returns);
}

void AddAccountReminders(Reminders& reminders, const UserData& user) {
  if (user.rewardBoxesData) AddBoxReminders(reminders, *user.rewardBoxesData);
  reminders.SetLocalNotification(Kind::WorldLeagueDispatchEnd, +Number::WorldLeagueDispatchEnd,
                                 SecondsToFirstReturn(user));
  reminders.SetLocalNotification(Kind::MyLeagueEnd, +Number::MyLeagueEnd,
                                 SecondsLeft(user.rankingInfo->MyLeagueRemainTime));
  if (const Ref<UserTimeGiftData>& gift = user.timeGiftData; gift && gift->info) {
    reminders.SetLocalNotification(Kind::TimeGift, +Number::TimeGift, SecondsLeft(gift->remainTime),
                                   TextOf(gift->info->PushTitle), TextOf(gift->info->PushDesc));
  }
}

// The rounds' numbers follow that of the roster.
void AddClubReminders(Reminders& reminders) {
  reminders.SetLocalNotification(Kind::Club, +Number::Club, SecondsLeft(reminders.ClubRosterBuildStart),
                                 TextOf(Option_Push_ConfrontationRoster_Title),
                                 TextOf(Option_Push_ConfrontationRoster_Desc));
  // The day goes up even for a round whose reminder is dropped, so texts and numbers stay with
  // their round. If the first has already started, the second is still day 2 with number 62.
  int day = 0;
  for (const Ref<RemainTime>& start : reminders.ClubScheduleStart) {
    ++day;
    reminders.SetLocalNotification(Kind::Club, +Number::Club + day, SecondsLeft(start),
                                   Format(TextOf(Option_Push_ConfrontationSchedule_Title), day),
                                   Format(TextOf(Option_Push_ConfrontationSchedule_Desc), day));
  }
}

}  // namespace

void Reminders::SettingNotification(bool paused) {
  // SetLocalNotification is public, so entries may be left from other calls; they are discarded
  // before a new list is built.
  notifications.clear();
  if (!paused) {
    for (int id = 0; id <= +Number::Club; ++id) {
      Vastel::Notification::CancelUserNotification(std::to_string(id));
    }
    return;
  }
  // The helpers read the account's loaded data, so nothing is scheduled on the title, before the
  // lobby's data is in, or while a login is running.
  bool onTitle = ControllerManager::Instance()->currentState == GameState::Title;
  const Global& global = *Global::Instance();
  if (onTitle || !global.lobbyDataLoad || !Quintaro2WebClient::Exists() || global.isLoginProcess) return;
  AddAccountReminders(*this, *UserData::Instance());
  AddClubReminders(*this);
  ScheduleReminders();
}

void Reminders::SetLocalNotification(LocalNotificationType type, int id, int sec, std::string title,
                                     std::string content) {
  // A time gift has no switch.
  if (sec < 1 || (type != Kind::TimeGift && !localPushOnOff->onoff.at(+type))) return;
  // Title and content are filled in separately, so a caller may give one and leave the other to
  // its kind.
  if (auto usual = std::ranges::find(Usual, type, &UsualTexts::kind); usual != std::end(Usual)) {
    if (title.empty()) title = TextOf(usual->title);
    if (content.empty()) content = TextOf(usual->content);
  }
  notifications.push_back({id, sec, std::move(title), std::move(content)});
}

// One that the phone refuses is dropped.
void Reminders::ScheduleReminders() {
  // The exchange empties the member while the loop walks the old list, so nothing is scheduled
  // twice. The number is turned into text just as for cancelling; the two forms must stay the same
  // for the phone to match them.
  for (const NotificationData& reminder : std::exchange(notifications, {})) {
    Vastel::Notification::ScheduleUserNotification(std::to_string(reminder.id), reminder.title, reminder.content, Badge,
                                                   reminder.sec, Accent, {});
  }
}

/*
 * Holds reminders in `waiting` until a check in the Network phase finds them due, then copies them
 * to `shown` and tells listeners. One-off reminders leave `waiting` at that point, while repeating
 * ones stay with a later due time.
 */
#include "engine/device/phone/Notifications.h"

#include <algorithm>
#include <vector>

namespace Phone {

void Notifications::OnMade() { App::Current().During(Phase::Network, {this, &Notifications::ShowDue}); }

void Notifications::Schedule(int id, Reminder reminder) {
  Note("Notifications.Schedule", {std::to_string(id), reminder.title, reminder.text});
  waiting[id] = std::move(reminder);
}

void Notifications::Cancel(int id) {
  Note("Notifications.Cancel", {std::to_string(id)});
  ShowDue();  // In the background an App may have no frames, but a phone rings on time.
  // Stops further repeats as well, but what is already in `shown` stays there.
  waiting.erase(id);
}

void Notifications::ClearShown() {
  Note("Notifications.ClearShown");
  shown.clear();
}

void Notifications::SetBadge(int count) {
  Note("Notifications.SetBadge", {std::to_string(count)});
  badge = count;
}

void Notifications::FetchPushToken(Action<std::optional<std::string>> answer) {
  Note("Notifications.FetchPushToken");
  AnswerLater(answer, pushToken);
}

void Notifications::ChangePushToken(const std::string& token) {
  pushToken = token;
  Later([this, token] { pushTokenChanged(token); });
}

void Notifications::ShowDue() {
  DateTime now = Clock::Current().utc;
  std::vector<Reminder> due;
  for (auto& [id, reminder] : waiting) {
    if (reminder.due > now) continue;
    // Both copies are taken before the due time moves on, so listeners and the sort below see the
    // time that was reached.
    shown[id] = reminder;
    due.push_back(reminder);
    // Skips missed repeats, so a reminder shows once however late the check is. Due at 10:00 every
    // hour and checked at 12:30, it moves by 2 + 1 hours to 13:00.
    if (reminder.every.ticks > 0)
      reminder.due += reminder.every * ((now - reminder.due).ticks / reminder.every.ticks + 1);
  }
  // Repeating reminders now lie after `now`, so this removes only the one-off ones that were just
  // shown.
  std::erase_if(waiting, [&](const auto& entry) { return entry.second.due <= now; });
  std::ranges::sort(due, {}, &Reminder::due);
  for (const Reminder& reminder : due) Later([this, reminder] { cameDue(reminder); });
}

}  // namespace Phone

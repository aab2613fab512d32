// Reminders that the phone shows by itself, and the token by which a server reaches it.
#pragma once

#include <map>
#include <optional>

#include "engine/device/phone/Service.h"

namespace Phone {

struct Reminder {
  std::string title, text;
  DateTime due;    // UTC
  TimeSpan every;  // Zero: once.
};

class Notifications : public Service<Notifications> {
 public:
  // Takes the place of a waiting one with that id.
  void Schedule(int id, Reminder reminder);
  void Cancel(int id);
  void ClearShown();
  void SetBadge(int count);

  // Nothing where there is no push service.
  void FetchPushToken(Action<std::optional<std::string>> answer);
  Event<const std::string&> pushTokenChanged;

  // For whoever runs the App. They hear on the next frame, of what was due first first.
  Event<const Reminder&> cameDue;

  // The stand-in.
  void ChangePushToken(const std::string& token);
  void OnMade();

  std::map<int, Reminder> waiting, shown;
  int badge = 0;
  std::optional<std::string> pushToken;

 private:
  void ShowDue();
};

}  // namespace Phone

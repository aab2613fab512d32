// Not called by the game: SendRepeatingNotification, ClearNotifications, CreateChannel.
// Reminders that the phone shows while the game is away, and the registration for the server's push messages.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"

class Component;

namespace Vastel::Notification {

ENUM(Importance, int32_t, None, Min, Low, Default, High, Max)

using PermissionResult = ::Action<bool>;
using ScheduleResult = ::Action<bool, std::string /*id*/>;

// A button of a notification. A press goes to the event OnAction of the handler's object.
struct Action {
  Action(std::string identifier, std::string title, const Ref<Component>& handler = {});

  std::string Identifier, Title;
  Text Icon;
  bool Foreground = true;
  Text HandlerObject, HandlerMethod;
};

struct Content {
  std::string title, message;
  int badge = 0;
  Color bgColor;
  bool sound = true, vibrate = true, lights = true;
  std::string bigIcon;
  Text soundName;  // Absent: the phone's own.
  std::string channel = "default";
  std::vector<Action> actions;
};

struct Channel {
  std::string identifier, name, description;
  Color lightColor;
  bool enableLights = true;
  Text soundName;
  Importance importance = Importance::Default;
  bool vibrate = true;
  std::vector<int64_t> vibrationPattern;
};

// What the game uses. An id is a decimal number; with any other, scheduling reports false and cancelling throws.
void ScheduleUserNotification(const std::string& id, std::string title, std::string body, int badge, int64_t seconds,
                              Color color, ScheduleResult callback = {});
void CancelUserNotification(const std::string& id);
void SetAppIconBadgeCount(int count);
// This platform asks nobody: the answer is yes, at once.
void RequestPermissions(PermissionResult callback);
// From the next frame on, tells the game server the phone's push token, and every new one.
void RegisterPushNotificationDevice();

// These give the notification's id, which is drawn at random where there is none. A TimeSpan counts in whole seconds.
int SendNotification(TimeSpan delay, const Content& content);
int SendNotification(int id, TimeSpan delay, const Content& content);
int SendNotification(int id, int64_t delayMs, const Content& content);
int SendRepeatingNotification(TimeSpan delay, TimeSpan timeout, const Content& content);
int SendRepeatingNotification(int id, TimeSpan delay, TimeSpan timeout, const Content& content);
int SendRepeatingNotification(int id, int64_t delayMs, int64_t timeoutMs, const Content& content);

void CancelNotification(int id);
void ClearNotifications();  // Those being shown.
void CreateChannel(const Channel& channel);

std::string bundleIdentifier();

}  // namespace Vastel::Notification

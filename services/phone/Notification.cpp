/*
 * Turns notification requests into calls on the native NotificationManager and registers the
 * device for push messages. The sending overloads all narrow down to Send, which builds one
 * positional argument list for single and repeating notifications. Push registration is a chain of
 * its own: the game services are checked, then the token handler is attached and a token
 * requested, and a token that arrives goes to the reports and to the game server. The chain keeps
 * its state for each App in dependencyStatus and listensForTokens.
 */
#include "services/phone/Notification.h"

#include <optional>

#include "core/settings/Settings.h"
#include "engine/base/Format.h"
#include "engine/device/phone/GameServices.h"
#include "engine/device/phone/Notifications.h"
#include "engine/device/phone/Reports.h"
#include "engine/scene/SceneObject.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/native/NativeModule.h"
#include "net/web/WebClient.h"

namespace Vastel::Notification {
namespace {

using Phone::NativeValue;
using Phone::NativeValues;

constexpr char SmallIcon[] = "notify_icon_small";
constexpr int PushAvailable = 0;
constexpr int PushUnchecked = 7;  // The platform's "unavailable for another reason".

// Starts as unchecked, so that it does not read as available before the first check has ended.
PerApp<int> dependencyStatus{PushUnchecked};
// Remembers that the token handler is attached, so that a repeated registration does not add it
// again.
PerApp<bool> listensForTokens;

void CallManager(const std::string& method, const NativeValues& arguments = {}) {
  NativeModule::Call(NativeModule::NotificationManager, method, arguments);
}

int32_t Flag(bool on) { return on ? 1 : 0; }
// An absent text is sent as an empty native value, which is distinct from an empty string.
NativeValue OrNone(const Text& text) { return text.IsAbsent() ? NativeValue() : NativeValue(std::string(text)); }
// Dividing before multiplying drops the fraction: 1.9 seconds become 1000 ms, and anything under a
// second becomes 0.
int64_t WholeSecondsInMs(TimeSpan span) { return span.ticks / TimeSpan::TicksPerSecond * 1000; }
int RandomId() { return static_cast<int>(App::Current().random.Next() >> 1); }

// Packs the colour as 0xRRGGBB and leaves out alpha. Red 1, green 0.5 and blue 0 give 255, 128
// (from 127.5) and 0, which is 0xFF8000. Clamping keeps a share above 1 from spilling into the
// next channel.
int32_t ToInt(Color color) {
  auto channel = [](float share) { return RoundHalfAway(Clamp01(share) * 255); };
  return channel(color.r) << 16 | channel(color.g) << 8 | channel(color.b);
}

NativeValue ActionList(const std::vector<Action>& actions) {
  if (actions.empty()) return {};
  NativeValues list;
  for (const Action& action : actions) {
    // The fields of an action carry no names, so their order is what tells them apart.
    list.push_back(NativeValues{action.Identifier, action.Title, OrNone(action.Icon), action.Foreground,
                                OrNone(action.HandlerObject), OrNone(action.HandlerMethod)});
  }
  return list;
}

int Send(int id, int64_t delayMs, std::optional<int64_t> timeoutMs, const Content& content) {
  const std::string& ticker = content.message;
  NativeValues arguments = {id, delayMs, content.title, content.message, ticker, content.badge};
  // The timeout sits between badge and sound, and moves all later arguments back by one. Its
  // presence, not its value, also picks the native method below, so a timeout of zero still makes
  // a repeating notification.
  if (timeoutMs) arguments.push_back(*timeoutMs);
  arguments.insert(arguments.end(), {Flag(content.sound), OrNone(content.soundName), Flag(content.vibrate),
                                     Flag(content.lights), content.bigIcon, SmallIcon, ToInt(content.bgColor),
                                     bundleIdentifier(), content.channel, ActionList(content.actions)});
  CallManager(timeoutMs ? "SetRepeatingNotification" : "SetNotification", arguments);
  return id;
}

int ParseId(const std::string& id) {
  std::optional<int32_t> number = ParseInt(id);
  // Fail must not return, since the number is read right after it. ScheduleUserNotification turns
  // an exception from here into a false result, while CancelUserNotification has no catch and
  // passes it on.
  if (!number) Fail("A notification's id must be a number: " + id);
  return *number;
}

void OnTokenReceived(const std::string& token) {
  Phone::Reports::SetUninstallToken(token);
  WebClient::GetInstance()->RequestFcmRegister(token);
}

void OnDependenciesChecked() {
  *dependencyStatus = Phone::GameServices::Current().status;
  // With any other status the chain ends here, and no token is requested.
  if (*dependencyStatus != PushAvailable) {
    return Phone::Reports::CrashLog(Format("The messaging SDK failed to initialise: {0}", *dependencyStatus));
  }
  // Every visit to the title comes through here.
  if (!*listensForTokens) {
    *listensForTokens = true;
    Phone::Notifications::Current().pushTokenChanged.Add({Nobody, OnTokenReceived});
  }
  // Requested after the handler is attached, so that the token finds someone listening.
  ThreadSafeDispatcher::Instance()->GetFCMToken();
}

}  // namespace

Action::Action(std::string identifier, std::string title, const Ref<Component>& handler)
    : Identifier(std::move(identifier)), Title(std::move(title)) {
  // The handler is remembered by its object's name and not by reference, so an action does not
  // keep it alive. Without a handler both fields keep their defaults.
  if (!handler) return;
  HandlerObject = handler->object->name;
  HandlerMethod = "OnAction";
}

void ScheduleUserNotification(const std::string& id, std::string title, std::string body, int badge, int64_t seconds,
                              Color color, ScheduleResult callback) {
  try {
    SendNotification(ParseId(id), seconds * 1000,
                     {.title = std::move(title), .message = std::move(body), .badge = badge, .bgColor = color});
  } catch (const std::exception&) {
    return callback(false, id);
  }
  // Stands outside the try, so an exception thrown by the callback itself is not taken for a
  // failed scheduling and answered a second time.
  callback(true, id);
}

void CancelUserNotification(const std::string& id) { CancelNotification(ParseId(id)); }
void SetAppIconBadgeCount(int count) { CallManager("SetIconBadgeCount", {count}); }
// Answers at once, without a call to the phone.
void RequestPermissions(PermissionResult callback) { callback(true); }

void RegisterPushNotificationDevice() {
  auto checkAndFix = [] { Phone::GameServices::Current().MakeUsable({Nobody, OnDependenciesChecked}); };
  ThreadSafeDispatcher::Invoke({Nobody, checkAndFix});
}

// The caller learns the random id from the return value, and needs it to cancel the notification.
int SendNotification(TimeSpan delay, const Content& content) { return SendNotification(RandomId(), delay, content); }

int SendNotification(int id, TimeSpan delay, const Content& content) {
  return SendNotification(id, WholeSecondsInMs(delay), content);
}

int SendNotification(int id, int64_t delayMs, const Content& content) {
  return Send(id, delayMs, std::nullopt, content);
}

int SendRepeatingNotification(TimeSpan delay, TimeSpan timeout, const Content& content) {
  return SendRepeatingNotification(RandomId(), delay, timeout, content);
}

int SendRepeatingNotification(int id, TimeSpan delay, TimeSpan timeout, const Content& content) {
  return SendRepeatingNotification(id, WholeSecondsInMs(delay), WholeSecondsInMs(timeout), content);
}

int SendRepeatingNotification(int id, int64_t delayMs, int64_t timeoutMs, const Content& content) {
  return Send(id, delayMs, timeoutMs, content);
}

void CancelNotification(int id) { CallManager("CancelPendingNotification", {id}); }
void ClearNotifications() { CallManager("ClearShowingNotifications"); }

void CreateChannel(const Channel& channel) {
  // The whole pattern travels as one list argument, so its length does not shift the arguments
  // after it.
  NativeValues pattern(channel.vibrationPattern.begin(), channel.vibrationPattern.end());
  CallManager("CreateChannel", {channel.identifier, channel.name, channel.description, +channel.importance,
                                OrNone(channel.soundName), Flag(channel.enableLights), ToInt(channel.lightColor),
                                Flag(channel.vibrate), pattern, bundleIdentifier(), NativeValue()});
}

std::string bundleIdentifier() { return Settings::Get("bundleIdentifier"); }

}  // namespace Vastel::Notification

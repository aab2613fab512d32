/*
 * Builds the native module's classes out of the phone's own services, as functions defined on the
 * Native bridge under a class and a method name. Calls come in with arguments by position. What
 * happens later, such as a link or a sign-in result, goes back through Deliver to a scene object's
 * name and one of its methods. Bridge puts all of this in place at its first use.
 */
#include "net/native/NativeModule.h"

#include "engine/device/Device.h"
#include "engine/device/Locale.h"
#include "engine/device/phone/Links.h"
#include "engine/device/phone/Notifications.h"
#include "engine/device/phone/SignIn.h"
#include "engine/device/phone/System.h"
#include "net/native/DownloadService.h"
#include "net/native/GPGSServerAuthCode.h"
#include "net/native/URLScheme.h"

namespace Vastel::NativeModule {
namespace {

using Phone::Native;
using Phone::NativeValue;
using Phone::NativeValues;

PerApp<bool> defined;
PerApp<bool> listensForUrls;

// For a method without a result.
void DefineCommand(const char* className, const char* method, void (*body)(const NativeValues&)) {
  // Every defined method must return a value, so a command returns an empty one. The body is a
  // plain function pointer, so a lambda passed for it cannot capture anything.
  Native::Current().Define(className, method, [body](const NativeValues& arguments) {
    body(arguments);
    return NativeValue();
  });
}

void DefineNetworkInfo() {
  Native& native = Native::Current();
  native.Define(NetworkInfo, "isVPNActive", [](auto&) { return Device::Current().usesVpn; });
  native.Define(NetworkInfo, "getNetworkOperatorName", [](auto&) { return Device::Current().operatorName; });
  native.Define(NetworkInfo, "NativeGetISO639Code", [](const NativeValues& arguments) {
    // Only the argument 3 chooses the three-letter code; any other number gives the plain
    // language.
    return arguments.at(0).As<int32_t>() == 3 ? Locale::Current().ThreeLetterLanguage() : Locale::Current().language;
  });
  DefineCommand(NetworkInfo, "showToast", [](const NativeValues& arguments) {
    Phone::System::Current().ShowToast(arguments.at(0).As<std::string>());
  });
}

TimeSpan Milliseconds(const NativeValue& value) {
  // Read as 64 bits, so that the product with the ticks is not cut to 32.
  return TimeSpan{TimeSpan::TicksPerMillisecond} * value.As<int64_t>();
}

// Both forms begin with the id, the delay, the title and the message.
void Schedule(const NativeValues& arguments, TimeSpan every) {
  // The caller's delay becomes a point in time here: 60000 is due one minute from now. An empty
  // interval means that the notification comes once.
  Phone::Notifications::Current().Schedule(arguments.at(0).As<int32_t>(),
                                           {.title = arguments.at(2).As<std::string>(),
                                            .text = arguments.at(3).As<std::string>(),
                                            .due = Clock::Current().utc + Milliseconds(arguments.at(1)),
                                            .every = every});
}

// This phone has no channels, so CreateChannel is only noted.
void DefineNotificationManager() {
  using Phone::Notifications;
  DefineCommand(NotificationManager, "SetNotification", [](const NativeValues& arguments) { Schedule(arguments, {}); });
  // The interval is the seventh argument, again in milliseconds; the fifth and sixth are not read.
  DefineCommand(NotificationManager, "SetRepeatingNotification",
                [](const NativeValues& arguments) { Schedule(arguments, Milliseconds(arguments.at(6))); });
  DefineCommand(NotificationManager, "CancelPendingNotification",
                [](const NativeValues& arguments) { Notifications::Current().Cancel(arguments.at(0).As<int32_t>()); });
  DefineCommand(NotificationManager, "ClearShowingNotifications", [](auto&) { Notifications::Current().ClearShown(); });
  DefineCommand(NotificationManager, "SetIconBadgeCount", [](const NativeValues& arguments) {
    Notifications::Current().SetBadge(arguments.at(0).As<int32_t>());
  });
}

void DeliverUrl(const std::string& url) {
  // An empty url means that no link started the application, so there is nothing to tell.
  if (!url.empty()) Native::Current().Deliver(URLScheme::ObjectName, "NativeOpenURL", url);
}

void ListenForUrls(const NativeValues&) {
  // A second "instance" call must do nothing, or the launch link would be delivered again and each
  // later link twice.
  if (*listensForUrls) return;
  *listensForUrls = true;
  DeliverUrl(Phone::Links::Current().launchUrl);
  // Not at once: the phone may still be about to tell of that same link.
  App::Current().After({}, {Nobody, [] { Phone::Links::Current().urlReceived.Add({Nobody, DeliverUrl}); }});
}

void DefineURLSchemePlugin() {
  DefineCommand(URLSchemePlugin, "instance", ListenForUrls);
  DefineCommand(URLSchemePlugin, "nativeClearURLScheme", [](auto&) { Phone::Links::Current().ForgetLaunchUrl(); });
}

// The result is passed on without a look at whether the sign-in succeeded, so the waiting callback
// gets its answer either way, with an empty code if there is none.
void DeliverAuthCode(const Phone::SignInResult& result) {
  Native::Current().Deliver(GPGSServerAuthCode::ObjectName, "NativeOnServerAuthCode", result.credential.authCode);
}

void DefinePlayServicesManager() {
  DefineCommand(PlayServicesManager, "GetServerAuthCode", [](auto&) {
    Phone::SignIn::Current().Refresh(Phone::Provider::Google, {Nobody, DeliverAuthCode});
  });
}

}  // namespace

Native& Bridge() {
  // The definitions are made once only. Making them again would overwrite a method that a test has
  // redefined through the returned bridge.
  if (!*defined) {
    *defined = true;
    DefineNetworkInfo();
    DefineNotificationManager();
    DefineURLSchemePlugin();
    DefinePlayServicesManager();
    DefineDownloadService();
  }
  return Native::Current();
}

}  // namespace Vastel::NativeModule

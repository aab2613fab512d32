// The maker's native module: the platform classes that ship beside the client. NativeModule.cpp gives them to this
// machine's phone.
#pragma once

#include <string>

#include "engine/device/phone/Native.h"
#include "engine/scene/Scenes.h"

namespace Vastel::NativeModule {

inline constexpr char NetworkInfo[] = "com.vastel.vastelmodule.NetworkInfo";
inline constexpr char DownloadPlugin[] = "com.vastel.vastelmodule.download.BGDownloadPlugin";
inline constexpr char PlayServicesManager[] = "com.vastel.vastelmodule.googleplay.GooglePlayServicesManager";
inline constexpr char NotificationManager[] = "com.vastel.vastelmodule.notification.AppNotificationManager";
inline constexpr char URLSchemePlugin[] = "com.vastel.vastelmodule.urlscheme.URLSchemePlugin";

// The phone's bridge, with the module's classes on it. A test redefines a method through this one.
Phone::Native& Bridge();

// What the method throws reaches the caller.
inline Phone::NativeValue Call(const std::string& className, const std::string& method,
                               const Phone::NativeValues& arguments = {}) {
  return Bridge().Call(className, method, arguments);
}

// The module answers to scene objects by their names. This finds the component on T::ObjectName, or makes both.
template <class T>
Ref<T> Listener() {
  Ref<SceneObject> object = Scenes::Current().Find(T::ObjectName);
  return (object ? object : SceneObject::Make(T::ObjectName))->template GetOrAdd<T>();
}

}  // namespace Vastel::NativeModule

/*
 * Passes the data processing options to the native AdSettings class, with both overloads going
 * through Set.
 */
#include "services/phone/FacebookAduienceNetworkAdSettings.h"

#include "engine/device/phone/Native.h"

namespace Vastel::FacebookAduienceNetworkAdSettings {
namespace {

void Set(const std::vector<std::string>& options, Phone::NativeValues arguments) {
  // The options become a single argument that is itself a list, put before the others. One
  // overload therefore sends one argument and the other three.
  arguments.insert(arguments.begin(), Phone::NativeValues(options.begin(), options.end()));
  Phone::Native::Current().Call("com.facebook.ads.AdSettings", "setDataProcessingOptions", arguments);
}

}  // namespace

void SetDataProcessingOptions(const std::vector<std::string>& dataProcessingOptions) { Set(dataProcessingOptions, {}); }

void SetDataProcessingOptions(const std::vector<std::string>& dataProcessingOptions, int country, int state) {
  Set(dataProcessingOptions, {country, state});
}

}  // namespace Vastel::FacebookAduienceNetworkAdSettings

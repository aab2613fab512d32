/*
 * Gives the bridge the download plugin's methods. A download runs through FileDownload, and its
 * progress and end go back as comma-joined text to the scene object of BGWebClient, which splits
 * them again. The other methods answer at once from the build's configuration, its settings and
 * the device.
 */
#include "net/native/DownloadService.h"

#include "core/settings/GameConfig.h"
#include "core/settings/Settings.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/device/Device.h"
#include "net/native/NativeModule.h"
#include "net/patch/BGWebClient.h"
#include "net/patch/FileDownload.h"

namespace Vastel::NativeModule {
namespace {

using Phone::Native;
using Phone::NativeValue;
using Phone::NativeValues;
using ResultCode = BGWebClient::ResultCode;

constexpr char ObbFolder[] = "obb";

void Report(const char* event, const std::vector<std::string>& fields) {
  Native::Current().Deliver(BGWebClient::ObjectName, event, Join(fields, ","));
}

// The returned 0 says nothing of success; the outcome is told through Report. The url is the first
// field of every report, so that the receiver can tell downloads apart.
NativeValue Download(const NativeValues& arguments) {
  std::string url = arguments.at(0).As<std::string>();
  auto ended = [url](const FileDownload::Ending& ending) {
    if (ending.saved) return Report("NativeAsyncCompleted", {url, ToText(+ResultCode::Completed)});
    // Only a failure has a third field, a short reason such as "Http404", by which BGWebClient
    // counts errors.
    Report("NativeAsyncCompleted", {url, ToText(+ResultCode::Error), ending.reason});
  };
  auto progressed = [url](HttpProgress progress) {
    Report("NativeDownloadProgressChanged", {url, ToText(progress.received), ToText(progress.expected)});
  };
  FileDownload::Save(url, arguments.at(1).As<std::string>(), {Nobody, ended}, {Nobody, progressed});
  return int64_t{0};
}

// A negative version code stands for the installed build's.
NativeValue ObbFilePath(const NativeValues& arguments) {
  int32_t versionCode = arguments.at(0).As<int32_t>();
  if (versionCode < 0) versionCode = GameConfig::Current().buildNum;
  // Version code 120 and the identifier "com.example.game" give
  // "obb/main.120.com.example.game.obb".
  return Format("{0}/main.{1}.{2}.obb", ObbFolder, versionCode, Settings::Get("bundleIdentifier"));
}

}  // namespace

void DefineDownloadService() {
  Native& native = Native::Current();
  native.Define(DownloadPlugin, "downloads", Download);
  native.Define(DownloadPlugin, "getObbFilePath", ObbFilePath);
  native.Define(DownloadPlugin, "getWritableObbDir", [](auto&) { return ObbFolder; });
  native.Define(DownloadPlugin, "getAppBuildId", [](auto&) { return ToText(GameConfig::Current().buildNum); });
  native.Define(DownloadPlugin, "getAppObbGuid", [](auto&) { return Settings::Get("obbGuid"); });
  // Goes out as text; PatcherAsyncBG parses it and takes anything that is not a number as an
  // unknown size.
  native.Define(DownloadPlugin, "getAppSplitBinarySize", [](auto&) { return Settings::Get("obbSize"); });
  native.Define(DownloadPlugin, "getCarrierCountryCode",
                [](auto&) { return ToUpper(Device::Current().carrierCountry); });
}

}  // namespace Vastel::NativeModule

// The native module's background download service, as this machine has it: it fetches over the App's network, writes
// to the LocalFiles, and reports to the scene object "BGWebClient".
#pragma once

namespace Vastel::NativeModule {

// Part of NativeModule::Bridge.
void DefineDownloadService();

}  // namespace Vastel::NativeModule

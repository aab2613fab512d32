// Not called by the game: GetWritableOBBDir, GetAppBuildId.
// The SDK's file downloader. It hands downloads to the native module's background service, watches whether the internet
// can be reached, and passes on what the module knows of the expansion file. Files are among the LocalFiles.
#pragma once

#include <string>

#include "engine/base/Enum.h"
#include "engine/base/Time.h"
#include "engine/scene/Component.h"

namespace Vastel {

class BGWebClient : public Component {
 public:
  ENUM_IN_CLASS(ResultCode, int32_t, Completed, Cancelled, Error)

  static constexpr char ObjectName[] = "BGWebClient";

  // Made at first use, and kept across scenes until its last holder lets go.
  static Ref<BGWebClient> GetInstance();
  void Hold() { ++RefCount; }
  void LetGo();
  bool CheckRef() const { return RefCount > 0; }
  void ClearEvent();

  void DownloadFileAsync(const std::string& uri, const std::string& file);
  // There the background service is missing: downloads run in this process, without progress.
  static bool IsGooglePlayGamesPC();

  // A negative version code is the installed build's.
  std::string GetOBBFilePath(int32_t versionCode);
  std::string GetWritableOBBDir();
  std::string GetAppBuildId();
  std::string GetAppObbGuid();
  std::string GetAppSplitBinarySize();

  // The native module's ways in: "url,code[,reason]" and "url,written,expected".
  void NativeAsyncCompleted(std::string text);
  void NativeDownloadProgressChanged(std::string text);

  void Fill(Layout&) override;
  void OnFrame() override;

  Event<std::string /*url*/, ResultCode> DownloadFileCompleted;
  Event<std::string /*url*/, int32_t /*writtenBytes*/, int32_t /*expectedWrittenBytes*/> DownloadProgressChanged;
  Event<bool> InternaetReachabilityChanged;
  int32_t RefCount = 0;
  bool InternetReachable = true;

 private:
  void OnCreate() override;
  void Release() override { ClearEvent(); }

  void HTTPDownloadFileAsync(const std::string& uri, const std::string& file);
  void CountError(const std::string& reason);

  DateTime lastSendTime;
};

}  // namespace Vastel

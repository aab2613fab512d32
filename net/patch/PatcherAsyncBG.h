// Brings a folder of the LocalFiles up to date from a file server. A pass reads the server's list, asks the host to
// confirm the size, and downloads what is missing or different; it ends in AllCompleted or ErrorOccurred.
//
// It never retries. The host starts a new pass after an error, and after any pass that downloaded something. That
// comes to an end: a pass that leaves a file different from the list is an error.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Action.h"
#include "engine/scene/App.h"
#include "engine/transport/Http.h"
#include "engine/transport/Url.h"
#include "net/patch/BGWebClient.h"
#include "net/patch/FileDownload.h"
#include "net/patch/PatchList.h"

namespace G::Network {

class PatcherAsyncBG : public Object {
 public:
  using Key = std::array<uint32_t, 4>;
  using OnConfirm = Action<>;
  using OnOpenConfirmDialog = Action<int64_t /*bytesToDownload*/, OnConfirm>;

  struct ObbCheck {
    bool usable = false;
    std::optional<int32_t> obbsize;  // What the build expects, if it says.
  };

  static constexpr char DefaultListName[] = "Patch.bin";

  // Only the newest patcher hears the downloader.
  static Ref<PatcherAsyncBG> Make(std::string url);
  ~PatcherAsyncBG() override;

  // The list is in <url><platform>/<patchName>/, or with isOnlyUseBaseUrl at the url itself. Without a callback the
  // downloads start unasked.
  void Patch(const std::string& patchName, std::string dstFolder, Key key, OnOpenConfirmDialog callback = {},
             std::string patchbin = DefaultListName, bool isOnlyUseBaseUrl = false);
  // Stops hearing the downloader.
  void ClearEvent() { client->ClearEvent(); }

  static bool IsCached(const std::string& name, const Hash128& hash);
  static bool IsCacheable(const Hash128& hash) { return hash != Hash128{}; }

  // The expansion file. One that is there is checked, and deleted if it is another build's; else, if asked for, its
  // place is tried out. Either makes it usable.
  ObbCheck CheckOBBFilePermission(int32_t versionCode, bool testFileCreate);
  int64_t GetAppOBBFileSize();  // -1 if unknown.
  // Empty if it has none. Throws for a file that is no archive.
  static std::string GetAppObbGuidFromObbFile(const std::string& path);

  Event<std::string /*fileName*/, int64_t /*received*/, int64_t /*length*/, int /*count*/, int /*totalCount*/>
      Progressed;
  Event<int64_t /*received*/, int64_t /*length*/, int /*count*/, int /*totalCount*/> TotalProgressed;
  Event<std::string /*fileName*/, int /*count*/, int /*totalCount*/> FileCompleted;
  Event<int /*filesDownloaded*/> AllCompleted;
  Event<std::string /*fileName*/, std::string /*message*/> ErrorOccurred;
  Event<bool> ReachabilityChanged;

  std::vector<PatcherItem> patcherItems;  // What this pass downloads.

 private:
  using ResultCode = Vastel::BGWebClient::ResultCode;
  enum class PatchStep { None, WaitPatchInfo, WaitConfirm, WaitDataFiles };

  // Both kinds of pass.
  void OnList(ByteView file);
  void StartDownloads();
  bool Remove(const PatcherItem& item, const std::string& file);
  bool Unpack(const PatcherItem& item);
  void ReportProgress(PatcherItem& item, HttpProgress progress);
  void ReportArrival(PatcherItem& item);
  int CompletedCount() const;
  void CheckFolderAndFinish();
  void Finish();
  void Stop(std::string fileName, std::string message);
  void StopAndTellLater(std::string fileName, std::string message);
  template <class... Arguments, class Method>
  Action<Arguments...> DuringThisPass(Method method);

  // Through the background downloader: all files at once.
  void HearDownloader();
  void IgnoreDownloader();
  void DownloadAll();
  void OnAsyncCompleted(std::string url, ResultCode code);
  void OnListDownloaded(ResultCode code);
  void OnFileDownloaded(const std::string& url, ResultCode code);
  void OnDownloadProgressChanged(std::string url, int32_t writtenBytes, int32_t expectedWrittenBytes);
  void OnInternetReachabilityChanged(bool reachable) { ReachabilityChanged(reachable); }
  std::vector<PatcherItem*> SearchItems(const std::string& url);

  // After that has failed: in this process, one file after the other.
  void OnListFetched(const HttpResult& result);
  void DownloadNext();
  void OnNextProgressed(HttpProgress progress);
  void OnNextSaved(const FileDownload::Ending& ending);

  static inline PerApp<std::string> patchFileName{DefaultListName};
  std::string baseUrl, dstFolder, listUrl;
  Url uri;
  std::vector<PatcherItem> listedItems;  // All that belongs into the folder.
  Key key{};
  OnOpenConfirmDialog OpenConfirmDialog;
  Ref<Vastel::BGWebClient> client;
  PatchStep patchStep = PatchStep::None;
  int pass = 0;
  int currentIndex = -1;
  bool hasErrorBGWebClient = false;
  bool isFallbackPass = false;
};

}  // namespace G::Network

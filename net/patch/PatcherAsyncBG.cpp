#include "net/patch/PatcherAsyncBG.h"

#include <set>

#include "engine/base/Strings.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/phone/AssetPacks.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/native/AssetBundleUtility.h"

namespace G::Network {

using Vastel::BGWebClient;
using Vastel::ThreadSafeDispatcher;

namespace {

constexpr char DownloaderError[] = "Error";  // The downloader does not say more.

std::string FolderUrl(const std::string& baseUrl, const std::string& patchName) {
  return baseUrl + Vastel::AssetBundleUtility::GetPlatformName() + "/" + (patchName.empty() ? "" : patchName + "/");
}

std::string InvalidList(const std::exception& failure) {
  return std::string("Invalid Patch Info (") + failure.what() + ")";
}

}  // namespace

Ref<PatcherAsyncBG> PatcherAsyncBG::Make(std::string url) {
  auto patcher = New<PatcherAsyncBG>();
  patcher->baseUrl = std::move(url);
  patcher->client = BGWebClient::GetInstance();
  patcher->client->Hold();
  patcher->ClearEvent();
  patcher->HearDownloader();
  return patcher;
}

PatcherAsyncBG::~PatcherAsyncBG() {
  if (client) client->LetGo();
}

bool PatcherAsyncBG::IsCached(const std::string& name, const Hash128& hash) {
  if (name.ends_with(".manifest")) return true;
  return IsCacheable(hash) && Phone::AssetPacks::Current().cached.contains({name, ToHex(hash)});
}

// An answer that comes after the host has started anew must not touch the new list.
template <class... Arguments, class Method>
Action<Arguments...> PatcherAsyncBG::DuringThisPass(Method method) {
  return {this, [this, method, asked = pass](Arguments... arguments) {
            if (asked == pass) (this->*method)(arguments...);
          }};
}

void PatcherAsyncBG::Patch(const std::string& patchName, std::string folder, Key listKey, OnOpenConfirmDialog callback,
                           std::string patchbin, bool isOnlyUseBaseUrl) {
  *patchFileName = std::move(patchbin);
  OpenConfirmDialog = std::move(callback);
  dstFolder = std::move(folder);
  key = listKey;
  patcherItems.clear();
  currentIndex = -1;
  ++pass;
  isFallbackPass = hasErrorBGWebClient;
  patchStep = PatchStep::WaitPatchInfo;

  std::optional<Url> serverFolder = Url::Parse(isOnlyUseBaseUrl ? baseUrl : FolderUrl(baseUrl, patchName));
  if (!serverFolder) return StopAndTellLater(*patchFileName, "Invalid Patch Url");
  uri = *serverFolder;
  listUrl = PatchList::AddressOf(uri, "", *patchFileName);
  if (!isFallbackPass) return client->DownloadFileAsync(listUrl, PatchList::Below(dstFolder, *patchFileName));
  IgnoreDownloader();
  FileDownload::Fetch(listUrl, DuringThisPass<const HttpResult&>(&PatcherAsyncBG::OnListFetched));
}

void PatcherAsyncBG::OnList(ByteView file) {
  try {
    listedItems = PatchList::Read(file, key, uri, dstFolder);
    std::erase_if(listedItems, [](const PatcherItem& item) { return IsCached(item.FileName, item.Hash128); });
    std::ranges::remove_copy_if(listedItems, std::back_inserter(patcherItems), &PatcherItem::IsUpToDate);
  } catch (const std::exception& failure) {
    return Stop(*patchFileName, InvalidList(failure));
  }
  if (patcherItems.empty()) return Finish();

  patchStep = PatchStep::WaitConfirm;
  if (!OpenConfirmDialog) return StartDownloads();
  int64_t size = 0;
  for (const PatcherItem& item : patcherItems) size += item.ZipSize;
  auto ask = [dialog = OpenConfirmDialog, size, confirm = DuringThisPass<>(&PatcherAsyncBG::StartDownloads)] {
    dialog(size, confirm);
  };
  ThreadSafeDispatcher::Invoke({this, ask});
}

void PatcherAsyncBG::StartDownloads() {
  if (patchStep != PatchStep::WaitConfirm) return;
  patchStep = PatchStep::WaitDataFiles;
  if (isFallbackPass) {
    DownloadNext();
  } else {
    DownloadAll();
  }
}

bool PatcherAsyncBG::Remove(const PatcherItem& item, const std::string& file) {
  try {
    LocalFiles::Current().Delete(file);
    return true;
  } catch (const std::exception& failure) {
    StopAndTellLater(item.FileName, failure.what());
    return false;
  }
}

bool PatcherAsyncBG::Unpack(const PatcherItem& item) {
  try {
    item.Unpack();
    return true;
  } catch (const std::exception& failure) {
    StopAndTellLater(item.FileName, std::string("Invalid Archive (") + failure.what() + ")");
    return false;
  }
}

int PatcherAsyncBG::CompletedCount() const {
  return static_cast<int>(std::ranges::count(patcherItems, true, &PatcherItem::IsCompleted));
}

void PatcherAsyncBG::ReportProgress(PatcherItem& item, HttpProgress progress) {
  item.ReceivedSize = progress.received;
  HttpProgress total;
  for (const PatcherItem& each : patcherItems) {
    total.received += each.ReceivedSize;
    total.expected += each.ZipSize;
  }
  auto tell = [=, this, name = item.FileName, done = CompletedCount(), all = static_cast<int>(patcherItems.size())] {
    Progressed(name, progress.received, progress.expected, done, all);
    TotalProgressed(total.received, total.expected, done, all);
  };
  ThreadSafeDispatcher::Invoke({this, tell});
}

void PatcherAsyncBG::ReportArrival(PatcherItem& item) {
  item.IsCompleted = true;
  item.ReceivedSize = item.ZipSize;
  auto tell = [this, name = item.FileName, done = CompletedCount(), all = static_cast<int>(patcherItems.size())] {
    FileCompleted(name, done, all);
  };
  ThreadSafeDispatcher::Invoke({this, tell});
}

// Not only the downloads: an archive may have replaced a file that was right. What is wrong must not be used.
void PatcherAsyncBG::CheckFolderAndFinish() {
  std::optional<std::string> wrong;
  for (const PatcherItem& item : listedItems) {
    if (item.IsUpToDate()) continue;
    if (!Remove(item, item.Target)) return;
    if (!wrong) wrong = item.FileName;
  }
  if (wrong) {
    StopAndTellLater(*wrong, "Invalid File (It differs from the list)");
  } else {
    Finish();
  }
}

void PatcherAsyncBG::Finish() {
  patchStep = PatchStep::None;
  hasErrorBGWebClient = false;
  if (isFallbackPass) HearDownloader();
  ThreadSafeDispatcher::Invoke({this, [this, all = static_cast<int>(patcherItems.size())] { AllCompleted(all); }});
}

// The host may start its next pass from inside the event, so callers return right after this.
void PatcherAsyncBG::Stop(std::string fileName, std::string message) {
  patchStep = PatchStep::None;
  hasErrorBGWebClient = true;
  ErrorOccurred(fileName, message);
}

// After the progress that is still to be told.
void PatcherAsyncBG::StopAndTellLater(std::string fileName, std::string message) {
  patchStep = PatchStep::None;
  hasErrorBGWebClient = true;
  ThreadSafeDispatcher::Invoke({this, [this, fileName, message] { ErrorOccurred(fileName, message); }});
}

void PatcherAsyncBG::HearDownloader() {
  client->DownloadFileCompleted.Add({this, &PatcherAsyncBG::OnAsyncCompleted});
  client->DownloadProgressChanged.Add({this, &PatcherAsyncBG::OnDownloadProgressChanged});
  client->InternaetReachabilityChanged.Add({this, &PatcherAsyncBG::OnInternetReachabilityChanged});
}

void PatcherAsyncBG::IgnoreDownloader() {
  client->DownloadFileCompleted.Remove({this, &PatcherAsyncBG::OnAsyncCompleted});
  client->DownloadProgressChanged.Remove({this, &PatcherAsyncBG::OnDownloadProgressChanged});
  client->InternaetReachabilityChanged.Remove({this, &PatcherAsyncBG::OnInternetReachabilityChanged});
}

void PatcherAsyncBG::DownloadAll() {
  std::set<std::string> started;  // Several files may come in one archive.
  for (const PatcherItem& item : patcherItems) {
    if (!started.insert(item.Address()).second) continue;
    if (!Remove(item, item.downloadedFile)) return;
    client->DownloadFileAsync(item.Address(), item.downloadedFile);
  }
}

// The downloader may report an address without its token.
std::vector<PatcherItem*> PatcherAsyncBG::SearchItems(const std::string& url) {
  std::vector<PatcherItem*> found;
  std::string withToken = url + "?token=";
  for (PatcherItem& item : patcherItems) {
    if (item.Address() == url || item.Address().starts_with(withToken)) found.push_back(&item);
  }
  return found;
}

void PatcherAsyncBG::OnAsyncCompleted(std::string url, ResultCode code) {
  if (code == ResultCode::Cancelled) return;
  if (patchStep == PatchStep::WaitDataFiles) return OnFileDownloaded(url, code);
  if (patchStep == PatchStep::WaitPatchInfo && url == listUrl) OnListDownloaded(code);
}

void PatcherAsyncBG::OnListDownloaded(ResultCode code) {
  if (code == ResultCode::Error) return StopAndTellLater(*patchFileName, DownloaderError);
  Bytes file;
  try {
    std::string name = PatchList::Below(dstFolder, *patchFileName);
    file = LocalFiles::Current().Read(name).value_or(Bytes());
    LocalFiles::Current().Delete(name);
  } catch (const std::exception& failure) {
    return Stop(*patchFileName, InvalidList(failure));
  }
  OnList(file);
}

void PatcherAsyncBG::OnFileDownloaded(const std::string& url, ResultCode code) {
  std::vector<PatcherItem*> items = SearchItems(url);
  if (items.empty() || items.front()->IsCompleted) return;
  if (code == ResultCode::Error) return Stop(items.front()->FileName, DownloaderError);
  if (!Unpack(*items.front())) return;
  for (PatcherItem* item : items) ReportArrival(*item);
  if (CompletedCount() == std::ssize(patcherItems)) CheckFolderAndFinish();
}

void PatcherAsyncBG::OnDownloadProgressChanged(std::string url, int32_t writtenBytes, int32_t expectedWrittenBytes) {
  std::vector<PatcherItem*> items = SearchItems(url);
  if (!items.empty()) ReportProgress(*items.front(), {writtenBytes, expectedWrittenBytes});
}

void PatcherAsyncBG::OnListFetched(const HttpResult& result) {
  if (result.Succeeded()) {
    OnList(result.response.body);
  } else {
    Stop(*patchFileName, result.Error());
  }
}

void PatcherAsyncBG::DownloadNext() {
  if (++currentIndex == std::ssize(patcherItems)) return CheckFolderAndFinish();
  const PatcherItem& item = patcherItems[currentIndex];
  if (!Remove(item, item.downloadedFile)) return;
  FileDownload::Save(item.Address(), item.downloadedFile,
                     DuringThisPass<const FileDownload::Ending&>(&PatcherAsyncBG::OnNextSaved),
                     DuringThisPass<HttpProgress>(&PatcherAsyncBG::OnNextProgressed));
}

void PatcherAsyncBG::OnNextProgressed(HttpProgress progress) {
  PatcherItem& item = patcherItems[currentIndex];
  item.IsCompleted = progress.received >= item.ZipSize;
  ReportProgress(item, progress);
}

void PatcherAsyncBG::OnNextSaved(const FileDownload::Ending& ending) {
  PatcherItem& item = patcherItems[currentIndex];
  if (!ending.saved) return StopAndTellLater(item.FileName, ending.message);
  if (!Unpack(item)) return;
  ReportArrival(item);
  DownloadNext();
}

}  // namespace G::Network

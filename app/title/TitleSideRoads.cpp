// The title's side roads, which no start takes today: above all, content from the file server in place of the store's.
#include "app/global/Addresses.h"
#include "app/global/PhoneDialogs.h"
#include "app/global/ProgressReports.h"
#include "app/requests/FailureBoxes.h"
#include "app/title/TitleController.h"
#include "core/settings/ResourceManager.h"
#include "core/settings/Settings.h"
#include "core/text/TextManager.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UIManager.h"
#include "core/util/XXTea.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/phone/Reports.h"
#include "net/native/AssetBundleUtility.h"
#include "net/patch/PatcherAsyncBG.h"
#include "ui/title/DownloadPopupUI.h"
#include "ui/title/QuintaroDialogController.h"
#include "ui/title/TitleUI.h"

using namespace Vastel;
using G::Network::PatcherAsyncBG;
using TextManager::GetString;

namespace {

constexpr char TextBundle[] = "textdata";
constexpr double Megabyte = 1 << 20;
constexpr int FramesToFillBar = 100;

std::string InBundleFolder(const std::string& name) {
  return G::Network::PatchList::Below(AssetBundleUtility::GetAssetBundlesPath(), name);
}

// The manifest is named after the platform, and has a bundle's name on each line.
std::vector<std::string> ReadManifest() {
  std::optional<Bytes> file = LocalFiles::Current().Read(InBundleFolder(AssetBundleUtility::GetPlatformName()));
  // The throw ends up in LoadResourceData, which offers a retry, while LoadBundleData lets it
  // through to its own caller.
  if (!file) throw std::runtime_error("The list of bundles is missing");
  // Carriage returns go first, or a list with CRLF line ends would give names with a stray
  // character at the end that match no file. A line break at the end of the list adds no empty
  // name.
  return Split(Replace(AsText(*file), "\r", ""), '\n', EmptyPieces::Drop);
}

// As with a pack, what is held is the right to load: the assets themselves are among the game's own files.
void HoldBundle(const std::string& name) {
  if (!LocalFiles::Current().Exists(InBundleFolder(name))) {
    throw std::runtime_error(Format("The bundle {0} is missing", name));
  }
  // The end of the name decides: one that ends in "scene" is tied to the scene pack, while
  // "textdata" falls to the main pack.
  const char* pack = name.ends_with("scene") ? ResourceManager::ScenePack : ResourceManager::MainPack;
  ResourceManager::Instance()->assetbundles.Set(name, New<AssetBundle>(AssetBundle{pack}));
}

void AskForDownload(int64_t size, Action<> confirmed) { Open<DownloadPopupUI>()->Setting(size, std::move(confirmed)); }

}  // namespace

void TitleController::Patch() {
  step = Step::Content;
  auto progressed = [this](int64_t received, int64_t length, int, int) {
    // A total of zero counts as complete, which avoids a division by zero and shows a full bar.
    float share = length > 0 ? float(received) / length : 1;
    // Megabyte is a double, so the division keeps its fraction: 1572864 of 3145728 bytes reads
    // "1.5 / 3.0 MB".
    titleUI->SetProgress(share, Format("{0:F1} / {1:F1} MB", received / Megabyte, length / Megabyte));
  };
  // The handlers are joined once here, before the first pass starts. Later passes and retries go
  // through StartPatchPass with this same patcher, so they must not join them again.
  patcher = PatcherAsyncBG::Make(Addresses::Current().cdnUrl);
  patcher->TotalProgressed.Add({this, progressed});
  patcher->ErrorOccurred.Add({this, [this] { OnPatchFailed(); }});
  patcher->AllCompleted.Add({this, &TitleController::OnPatchCompleted});
  StartPatchPass();
}

void TitleController::StartPatchPass() {
  titleUI->SetStateLabel(GetString(StringTag::CheckDownloadFiles));
  patcher->Patch(AssetBundleUtility::AssetBundlesOutputPath, AssetBundleUtility::GetAssetBundlesPath(),
                 G::Util::XXTea(Settings::Get("downloadKey")).Key().value(), {this, AskForDownload});
}

// Only a pass that finds nothing to fetch shows that the folder is whole.
void TitleController::OnPatchCompleted(int filesDownloaded) {
  // A pass that fetched 12 files leads to another one, and the loading starts only after a pass
  // that reports 0.
  if (filesDownloaded > 0) return StartPatchPass();
  ProgressReports::RequestKeyCount3("Downloaded");
  Start(LoadResourceData());
}

void TitleController::OnPatchFailed() {
  OfferRetryOrQuit(GetString(StringTag::DownloadAssetTitle), GetString(StringTag::ErrorDownloadFiles),
                   {this, &TitleController::StartPatchPass});
}

Sequence TitleController::LoadResourceData() {
  titleUI->SetStateLabel("Loading...");
  try {
    // Both the reading of the list and a missing bundle throw, so one handler covers them. Its
    // retry begins with a new patch pass, not with this loading alone.
    for (const std::string& name : ReadManifest()) HoldBundle(name);
  } catch (const std::exception& fault) {
    Log::Error(fault.what());
    OnPatchFailed();
    co_return;
  }
  co_await RetrievePacks();  // The effect pools and the sign-in's popups are in no bundle.
  co_await LoadTablesAndLogin();
}

void TitleController::LoadBundleData() {
  // The bundle is held only if the list names it; otherwise nothing happens.
  if (std::ranges::count(ReadManifest(), TextBundle) > 0) HoldBundle(TextBundle);
}

Sequence TitleController::DataLoad() {
  // The bar moves by frames and not by time: the loop shows 0 to 0.99 in 100 frames, about 1.7
  // seconds at 60 frames a second, and the line after it sets the full 1.
  for (int frame = 0; frame < FramesToFillBar; ++frame) {
    titleUI->SetProgress(float(frame) / FramesToFillBar);
    co_await NextFrame();
  }
  titleUI->SetProgress(1);
  GoLobby();
}

void TitleController::MaintenanceErrorCallback() {
  // The step is set back before the box opens, because RetryLogin goes on from the step that
  // stands here. Popups are cleared first as well, so that the clearing cannot take the new box
  // with it.
  step = Step::Gate;
  UIManager::Instance()->ClearPopup();
  FailureBoxes::ShowNoConnection(SysMessageType::Network_FailNRetry, {this, &TitleController::RetryLogin});
}

void TitleController::OnCheckEULA(bool agreed) {
  PhoneDialogs::Current().dialogController->DestoryEULAPopup();
  OnLoggedIn(true, AuthCode::SUCCESS, TimeSpan::Zero(), 0);
  const char* answer = agreed ? "yes" : "no";
  Phone::Reports::Attribution("af_complete_agreement", {{"af_agreement", answer}});
  Phone::Reports::Analytics("fi_complete_agreement", {{"fi_agreement", answer}});
}

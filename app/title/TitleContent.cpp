// How the title makes the game's content available: the packs, the tables and the effect pools.
#include "app/common/Flight.h"
#include "app/global/Global.h"
#include "app/title/TitleController.h"
#include "core/Error.h"
#include "core/pools/GlobalGoPool.h"
#include "core/settings/ResourceManager.h"
#include "core/text/TextManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/device/phone/AssetPacks.h"
#include "tables/TableManager.h"
#include "ui/title/TitleUI.h"

using namespace Vastel::TextManager;

namespace {

constexpr std::array BundleNames{ResourceManager::MainPack, ResourceManager::ScenePack};
constexpr float PollSeconds = 0.1f;

// Where the bar stands after each part of the work.
constexpr float AfterPacks = 0.9f;
constexpr float AfterTables = 0.92f;
constexpr float BeforeEffects = 0.95f;

// With the two packs, a count of 1 gives 0.45 and a count of 2 gives 0.9.
float AfterSoManyPacks(int count) { return AfterPacks * count / BundleNames.size(); }

}  // namespace

Sequence TitleController::LoadResourceData_GooglePlayPAD() {
  Global::Instance()->RequestKeyCount3("LoadingStart");
  titleUI->SetStateLabel("Loading...");
  titleUI->SetProgress(0);
  co_await RetrievePacks();
  co_await LoadTablesAndLogin();
}

// A pack that has not arrived is asked for again, as often as it takes.
Sequence TitleController::RetrievePacks() {
  // A reference, so the loop sees the pack that LoadAAB_Bundle adds. Packs already held are passed
  // over, as on a retry after the tables have failed.
  const auto& held = ResourceManager::Instance()->aabBundles;
  for (int index = 0; index < std::ssize(BundleNames); ++index) {
    while (!held.Contains(BundleNames[index])) {
      co_await LoadAAB_Bundle(BundleNames[index], AfterSoManyPacks(index + 1));
      // The bool counts as 0 or 1. For the first pack the bar stays at 0.45 if it has arrived, and
      // falls back to 0 if it has not.
      titleUI->SetProgress(AfterSoManyPacks(index + held.Contains(BundleNames[index])));
      // Without this pause, a request that fails at once would be repeated for ever within a
      // single frame.
      co_await NextFrame();
    }
  }
}

Sequence TitleController::LoadTablesAndLogin() {
  // LoadTables has already put up a box. The step is still Content, so its retry comes back
  // through LoadResourceData_GooglePlayPAD.
  if (!LoadTables()) co_return;
  titleUI->SetProgress(AfterTables);
  co_await NextFrame();
  titleUI->SetProgress(BeforeEffects);
  co_await NextFrame();
  co_await WarmEffectPools();

  titleUI->SetProgress(1);
  Global::Instance()->RequestKeyCount3("LoadingEnd");
  Common::Init();
  // Comes last, because Login moves the step on to SignIn, and a later retry no longer loads
  // content.
  Login();
}

Sequence TitleController::LoadAAB_Bundle(std::string assetBundleName, float dest) {
  Ref<Phone::PackRequest> request = Phone::AssetPacks::Current().Retrieve(assetBundleName);
  while (!request->done) {
    // The bar jumps to the goal and waits there; the request's own progress is not shown.
    titleUI->SetProgress(dest);
    co_await Seconds(PollSeconds);
  }
  if (request->error != Phone::PackError::None) {
    Log::Error(Format("BundleRequest Error {0}", request->error));
    // The pack is not entered among the held ones, which is what makes RetrievePacks ask again.
    co_return;
  }
  ResourceManager::Instance()->aabBundles.Set(assetBundleName, New<AssetBundle>(AssetBundle{assetBundleName}));
}

bool TitleController::LoadTables() {
  try {
    TableManager::Instance()->Load();
    return true;
  } catch (const std::exception& fault) {
    Error::Log(ErrorCode::DataTableError, fault.what());
    OfferRetryOrQuit(GetString(StringTag::OBBFileError),
                     Format("{0}\n\n{1}", GetString(StringTag::OBBFileErrorMessage), fault.what()),
                     {this, &TitleController::RetryLogin});
    return false;
  }
}

// In the SDK's texts: the game's own are among the tables.
void TitleController::OfferRetryOrQuit(std::string_view title, std::string_view text, Action<> retry) {
  // Used for the cancel button and the back key alike, so neither can leave the player on a title
  // without tables.
  Action<> quit{Global::Instance(), &Global::AppQuit};
  CreateDefaultPopup({.title = std::string(title),
                      .text = std::string(text),
                      .buttons = ButtonType::OKCancel,
                      .okText = GetString(StringTag::TryAgain),
                      .cancelText = GetString(StringTag::Quit),
                      .ok = std::move(retry),
                      .cancel = quit,
                      .onBack = quit});
}

Sequence TitleController::WarmEffectPools() {
  Global::Instance()->MakeEffectPools();
  // The pools warm up over several frames. The bar stays at 0.95 until they report the end.
  co_await While([] { return !Global::Instance()->globalGoPool->CheckWarmupEnd(); });
}

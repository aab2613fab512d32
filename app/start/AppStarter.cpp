/*
 * Sets up once what the scenes share, whichever scene's controller wakes first. Device settings
 * and the dispatcher come first, then the saved data, the managers, the graphics options read from
 * that data, the account, and last the dialogs, which are handed to Global. The flag that turns
 * later calls away is set only after all of this has run.
 */
#include "app/start/AppStarter.h"

#include "app/common/Graphics.h"
#include "app/global/Global.h"
#include "app/scenes/LoadingManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/AudioManager.h"
#include "core/Error.h"
#include "core/settings/ResourceManager.h"
#include "core/settings/SaveData.h"
#include "engine/device/Display.h"
#include "engine/scene/Template.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/account/Account.h"
#include "net/account/ProjectSettings.h"
#include "ui/title/QuintaroDialogController.h"

namespace {

template <class Manager>
void Require(std::string_view name) {
  if (!Manager::Instance()) Error::Log(ErrorCode::InitializeFail, name, true);
}

void CreateManagers() {
  // A layout that doesn't load is passed over here, and the others are still made.
  for (std::string name : {"CameraManager", "UIManager", "LoadingManager", "ScreenFadeManager"}) {
    if (Ref<Template> layout = ResourceManager::LoadInternalResource<Template>("Manager/" + name)) Make(layout);
  }
  Require<LoadingManager>("LoadingManager");
  Require<ScreenFadeManager>("ScreenFadeManager");
  Require<AudioManager>("AudioManager");
}

void ApplyGraphicsOptions() {
  GraphicsOption graphics = SaveData::Instance()->Graphic();
  // None is applied as High, but the saved option isn't changed.
  Common::SettingQuality(graphics == GraphicsOption::None ? GraphicsOption::High : graphics);
  Common::SetTargetFrameRate(SaveData::Instance()->GameFrame());
}

Ref<SceneObject> CreateKept(std::string_view path) {
  Ref<SceneObject> made = ResourceManager::CreateSceneObject(path, true);
  // Without this the object would go with the scene in which the application started.
  made->KeepAcrossScenes();
  return made;
}

void CreateDialogs() {
  Ref<Global> global = Global::Instance();
  global->canvas = CreateKept("UI/Prefabs/Canvas");
  global->dialogController = CreateKept("UI/Prefabs/QuintaroDialogController")->Get<QuintaroDialogController>();
  global->dialogController->canvas = global->canvas;
}

}  // namespace

void AppStarter::AppStart() {
  if (*appStart) return;
  Display::Current().staysAwake = true;
  Display::Current().runsInBackground = true;
  Vastel::ThreadSafeDispatcher::Initialize();
  Require<SaveData>("SaveData");
  CreateManagers();
  // Reads SaveData, so it has to follow the check for it above.
  ApplyGraphicsOptions();
  Vastel::Account::Initialize(Vastel::ProjectSettings::webClientOAuth2ClientId());
  Require<Global>("Global");
  CreateDialogs();
  *appStart = true;
}

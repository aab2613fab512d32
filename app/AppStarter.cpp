/*
 * Brings the program up once: AppStart sets the display, starts the thread dispatcher, builds the
 * managers from layouts, applies the saved graphics options and raises a flag that turns later
 * calls into no-ops. Require asks for a singleton's instance and logs an initialise error if there
 * is none.
 */
#include "app/AppStarter.h"

#include "app/Global.h"
#include "app/LoadingManager.h"
#include "app/ResourceManager.h"
#include "app/SaveData.h"
#include "app/ScreenFadeManager.h"
#include "app/common/Graphics.h"
#include "core/AudioManager.h"
#include "core/Error.h"
#include "engine/device/Display.h"
#include "engine/scene/Template.h"
#include "net/ThreadSafeDispatcher.h"

namespace {

template <class Manager>
void Require(std::string_view name) {
  if (!Manager::Instance()) Error::Log(ErrorCode::InitializeFail, name, true);
}

void CreateManagers() {
  for (std::string name : {"CameraManager", "UIManager", "LoadingManager", "ScreenFadeManager"}) {
    if (Ref<Template> layout = ResourceManager::LoadInternalResource<Template>("Manager/" + name)) Make(layout);
  }
  Require<LoadingManager>("LoadingManager");
  Require<ScreenFadeManager>("ScreenFadeManager");
  Require<AudioManager>("AudioManager");
}

void ApplyGraphicsOptions() {
  GraphicsOption graphics = SaveData::Instance()->Graphic();
  // None is replaced with High, so SettingQuality gets a real option from here.
  Common::SettingQuality(graphics == GraphicsOption::None ? GraphicsOption::High : graphics);
  Common::SetTargetFrameRate(SaveData::Instance()->GameFrame());
}

}  // namespace

void AppStarter::AppStart() {
  if (*appStart) return;
  Display::Current().staysAwake = true;
  Display::Current().runsInBackground = true;
  Vastel::ThreadSafeDispatcher::Initialize();
  // Must precede ApplyGraphicsOptions, which dereferences the SaveData instance.
  Require<SaveData>("SaveData");
  CreateManagers();
  ApplyGraphicsOptions();
  Require<Global>("Global");
  *appStart = true;
}

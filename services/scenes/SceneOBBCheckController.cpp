/*
 * Leads from the splash to the next scene and stops where something is missing. OnStart shows the
 * splash, whose callback StartAfterSplash checks the game services, then the expansion file and
 * the permissions; GoOn ends the path. Where a required permission is lacking,
 * ShowRequestPermission explains it and RequestAndroidPermission walks through Needs. A refusal
 * leads back to the explanation, a lasting one by way of the app's settings.
 */
#include "services/scenes/SceneOBBCheckController.h"

#include "engine/device/Device.h"
#include "engine/device/Display.h"
#include "engine/device/Locale.h"
#include "engine/device/phone/GameServices.h"
#include "engine/device/phone/Permissions.h"
#include "engine/device/phone/System.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/patch/PatcherAsyncBG.h"
#include "services/dialogs/CanvasCommon.h"
#include "services/scenes/VastelSplash.h"

using namespace Vastel;

namespace {

struct Need {
  bool IsGranted() const { return Phone::Permissions::Current().IsGranted(permission); }

  const char* permission;
  bool required;
};

constexpr Need Needs[] = {
    {"android.permission.READ_EXTERNAL_STORAGE", true},
    {"android.permission.WRITE_EXTERNAL_STORAGE", false},
};

constexpr int InstalledVersion = -1;
constexpr int FirstLevelWithoutRestart = 24;  // Before it, a new permission takes effect only in a new process.

void RestartApp() { Phone::System::Current().Restart(); }

}  // namespace

SCREEN(SceneOBBCheckController, SdkScene, WIDGETS(requestPermissionDialog) SETTINGS(nextScene))

void SceneOBBCheckController::OnCreate() {
  CanvasCommon::SaveDisplaySize();
  CanvasCommon::ResetCanvasReferenceSize(canvas);
  ThreadSafeDispatcher::Initialize();
  TextManager::Initialize(Locale::Current().LanguageName());
  // Comes last because it pushes the back key listener on the dispatcher, which must exist by
  // then.
  SdkScene::OnCreate();
}

void SceneOBBCheckController::OnStart() {
  using enum VastelSplash::Orientations;
  Vec2 screen = Display::Current().Size();
  VastelSplash::ShowVastelSplash(screen.y < screen.x ? Landscape : Portrait,
                                 {this, &SceneOBBCheckController::StartAfterSplash});
}

void SceneOBBCheckController::StartAfterSplash() {
  Phone::GameServices& services = Phone::GameServices::Current();
  // Any status but 0 ends the start here. RestartApp goes along as the callback, and this scene
  // does not go on by itself.
  if (services.status != 0) return services.MakeUsable({Nobody, RestartApp});

  patcher = G::Network::PatcherAsyncBG::Make("");
  bool lacksRequired = std::ranges::any_of(Needs, [](const Need& need) { return need.required && !need.IsGranted(); });
  // A usable file is enough, whatever the permissions. A missing optional permission alone does
  // not open the dialog.
  if (patcher->CheckOBBFilePermission(InstalledVersion, true).usable || !lacksRequired) return GoOn();
  Start(ShowRequestPermission());
}

Sequence SceneOBBCheckController::ShowRequestPermission() {
  co_await NextFrame();
  Explain(StringTag::AppPermissionsTitle1, StringTag::AppPermissionsInfo1, [this] { RequestAndroidPermission(0); });
}

// Opens the settings and at once queues the explanation again. If the player granted the
// permission there, the next round skips it in RequestAndroidPermission.
void SceneOBBCheckController::ShowSettingsAdvice() {
  Explain(StringTag::AppPermissionsTitle2, StringTag::AppPermissionsInfo2, [this] {
    Phone::System::Current().OpenAppSettings();
    Start(ShowRequestPermission());
  });
}

void SceneOBBCheckController::Explain(StringTag title, StringTag message, std::function<void()> then) {
  CanvasCommon::ShowRequestPermission(requestPermissionDialog, canvas, TextManager::GetString(title),
                                      TextManager::GetString(message), {this, std::move(then)});
}

// With neither permission granted, index 0 is asked for. Once that is granted, index 1 follows,
// and as it is optional any answer leads on to index 2, the end of Needs.
void SceneOBBCheckController::RequestAndroidPermission(size_t index) {
  while (index < std::size(Needs) && Needs[index].IsGranted()) ++index;
  if (index >= std::size(Needs)) {
    return toBeRestart && Device::Current().apiLevel < FirstLevelWithoutRestart ? RestartApp() : GoOn();
  }

  // Set as soon as a required permission is asked for and not cleared later, so a grant made in
  // the settings counts too. At the end, API level 23 then restarts and 24 goes on.
  toBeRestart |= Needs[index].required;
  auto answered = [this, index](Phone::Permission answer) {
    if (answer == Phone::Permission::Granted || !Needs[index].required) return RequestAndroidPermission(index + 1);
    if (answer == Phone::Permission::DeniedForGood) return ShowSettingsAdvice();
    Start(ShowRequestPermission());
  };
  Phone::Permissions::Current().Request(Needs[index].permission, {this, answered});
}

void SceneOBBCheckController::GoOn() { Scenes::Current().Load(nextScene); }

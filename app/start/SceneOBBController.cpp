/*
 * Sets up the dispatcher and the texts when the scene is created, shows the splash once it starts,
 * and goes to the title when the splash reports back. While the scene lives, the back key asks
 * whether to quit. PermissionCheck is another way to the title: it walks through a list of
 * permissions, one callback after the other, and only the required one can hold it up.
 */
#include "app/start/SceneOBBController.h"

#include "app/global/Global.h"
#include "core/settings/GameState.h"
#include "core/settings/LanguageSettings.h"
#include "core/settings/Settings.h"
#include "core/text/TextManager.h"
#include "engine/device/Device.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Permissions.h"
#include "engine/device/phone/Reports.h"
#include "engine/device/phone/System.h"
#include "engine/scene/Template.h"
#include "net/ThreadSafeDispatcher.h"
#include "services/dialogs/CanvasCommon.h"
#include "services/scenes/VastelSplash.h"

using namespace Vastel;
using TextManager::GetString;

namespace {

constexpr float DesignProportions = 0.5625f;  // Height to width of a 16:9 screen.
constexpr int FirstLevelWithoutRestart = 24;  // Older systems let a new permission count only in a new process.

constexpr std::string_view RequiredPermission = "android.permission.READ_EXTERNAL_STORAGE";
constexpr std::string_view Permissions[] = {
    "android.permission.VIBRATE",
    "android.permission.GET_TASKS",
    "android.permission.RECEIVE_BOOT_COMPLETED",
    "android.permission.ACCESS_WIFI_STATE",
    "android.permission.WAKE_LOCK",
    "android.permission.ACCESS_NETWORK_STATE",
    "android.permission.ACCESS_DOWNLOAD_MANAGER",
    "android.permission.WRITE_EXTERNAL_STORAGE",
    RequiredPermission,
};

bool IsGranted(std::string_view permission) { return Phone::Permissions::Current().IsGranted(std::string(permission)); }

float ScaleThatCoversScreen() {
  Vec2 screen = Display::Current().Size();
  float scale = DesignProportions / (screen.y / screen.x);
  return scale > 1 ? scale : 1 / scale;
}

}  // namespace

SCREEN(SceneOBBController, Screen,
  WIDGETS(canvas, backTrans, splash, systemDialog, eulaText, requestPermissionDialog))

void SceneOBBController::OnCreate() {
  CanvasCommon::ResetCanvasReferenceSize(Global::Instance()->canvas);
  // The order counts: the dispatcher must exist before the listener is pushed onto it, and the
  // language must be known before the texts are set up in it.
  ThreadSafeDispatcher::Initialize();
  LanguageSettings::Initialize();
  TextManager::Initialize(ToText(LanguageSettings::Current()));
  ThreadSafeDispatcher::Instance()->PushSystemBackKeyListener({this, &SceneOBBController::AskToQuit});
}

void SceneOBBController::OnStart() {
  Make<VastelSplash>(splash)->Setting(VastelSplash::Orientations::Landscape, {this, &SceneOBBController::GoTitle});
  backTrans->scale = Vec3::One * ScaleThatCoversScreen();
}

void SceneOBBController::OnDestroy() {
  // Undoes the push in OnCreate. The dispatcher may be gone by now, hence the test.
  if (Ref<ThreadSafeDispatcher> dispatcher = ThreadSafeDispatcher::Instance()) dispatcher->PopSystemBackKeyListener();
}

void SceneOBBController::AskToQuit() {
  auto answered = [](CanvasCommon::ButtonType button) {
    if (button == CanvasCommon::ButtonType::Yes) Global::Instance()->AppQuit();
  };
  CanvasCommon::ShowYesNoDialog(systemDialog, eulaText, canvas, GetString(StringTag::Quit),
                                GetString(StringTag::QuitConfirm), {Nobody, answered});
}

void SceneOBBController::GoTitle() {
  Phone::Reports::StartAttribution(Settings::Get("attributionKey"), Settings::Get("bundleIdentifier"));
  Scenes::Current().Load(ToText(GameState::Title));
}

// Permissions.

void SceneOBBController::PermissionCheck() {
  if (IsGranted(RequiredPermission)) return GoTitle();
  ThreadSafeDispatcher::Invoke({this, &SceneOBBController::ExplainPermissions});
}

void SceneOBBController::ExplainPermissions() {
  CanvasCommon::ShowRequestPermission(requestPermissionDialog, canvas, GetString(StringTag::AppPermissionsTitle1),
                                      GetString(StringTag::AppPermissionsInfo1), {this, [this] { AskPermission(0); }});
}

// Walks the list by calling itself with the next index. Permissions already granted are passed
// over, and an optional one moves on whatever the answer. After a refusal of the required one the
// walk begins again at 0.
void SceneOBBController::AskPermission(size_t index) {
  if (index == std::size(Permissions)) {
    // Having asked is not enough for a restart: the system must also be old, so level 23 restarts
    // and level 24 goes straight to the title.
    bool restarts = toBeRestart && Device::Current().apiLevel < FirstLevelWithoutRestart;
    return restarts ? Phone::System::Current().Restart() : GoTitle();
  }
  if (IsGranted(Permissions[index])) return AskPermission(index + 1);

  bool required = Permissions[index] == RequiredPermission;
  toBeRestart |= required;
  auto answered = [this, index, required](Phone::Permission answer) {
    if (!required || answer == Phone::Permission::Granted) return AskPermission(index + 1);
    if (answer == Phone::Permission::Denied) {
      ExplainPermissions();
    } else {
      LeadToSettings();
    }
  };
  Phone::Permissions::Current().Request(std::string(Permissions[index]), {this, answered});
}

void SceneOBBController::LeadToSettings() {
  auto pressed = [this] {
    Phone::System::Current().OpenAppSettings();
    // The explanation is put up again at once. Its button restarts the walk, which then sees what
    // was granted in the settings.
    ExplainPermissions();
  };
  CanvasCommon::ShowRequestPermission(requestPermissionDialog, canvas, GetString(StringTag::AppPermissionsTitle2),
                                      GetString(StringTag::AppPermissionsInfo2), {this, pressed});
}

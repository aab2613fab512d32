/*
 * Runs the start behind a check for free space and a catch for exceptions, and turns either
 * failure into a dialog. Yes runs the whole attempt again with the same start and room, checks
 * included; another answer quits. The dispatcher and the texts are prepared on the failing path
 * itself, since the start may not have got as far as them.
 */
#include "app/start/StartOrExplain.h"

#include "core/settings/LanguageSettings.h"
#include "core/text/TextManager.h"
#include "core/text/ToldFailure.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/device/Device.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/Store.h"
#include "engine/scene/App.h"
#include "engine/scene/Template.h"
#include "model/account/LocalPushOnOff.h"
#include "net/ThreadSafeDispatcher.h"
#include "services/dialogs/CanvasCommon.h"

namespace {

// Whoever starts without them would begin anew, or stop half-way.
void ReadOwnFiles() {
  // The results are dropped. What matters is that a failure to read is thrown here, inside the try
  // of StartOrExplain and before `start` runs.
  Store::Current();
  Device::Current().Id();
  LocalPushOnOff().Load();
}

void PrepareToExplain() {
  Vastel::ThreadSafeDispatcher::Initialize();
  try {
    LanguageSettings::Initialize();
  } catch (const std::exception&) {  // The settings are what is to be explained.
  }
  Vastel::TextManager::Initialize(ToText(LanguageSettings::Current()));
}

void ExplainFailedStart(Vastel::StringTag message, const std::string& detail, Action<> again) {
  using namespace Vastel;
  using TextManager::GetString;
  PrepareToExplain();
  const std::string text = Format(GetString(message), detail);
  Log::Warning(Replace(text, "|", " "));

  const Ref<SceneObject> canvas = Make(Template::Named("UI/Sdk/SceneCanvas"));
  auto answered = [canvas, again](CanvasCommon::ButtonType button) {
    // The canvas was made for this one dialog. It goes before the retry, which makes its own if it
    // fails too.
    canvas->Destroy();
    if (button == CanvasCommon::ButtonType::Yes) {
      again();
    } else {
      App::Current().Quit();
    }
  };
  CanvasCommon::ShowYesNoDialog(Template::Named("UI/Sdk/SystemDialog"), Template::Named("UI/Sdk/Paragraph"), canvas,
                                GetString(StringTag::CannotStart), text, {Nobody, answered},
                                GetString(StringTag::TryAgain), GetString(StringTag::Quit));
}

}  // namespace

void StartOrExplain(Action<> start, uintmax_t room) {
  // Captured by value, because the dialog is answered after this call has returned.
  const Action<> again{Nobody, [start, room] { StartOrExplain(start, room); }};
  if (LocalFiles::Current().LackRoom(room))
    return ExplainFailedStart(Vastel::StringTag::DiskFull, App::Current().options.dataFolder, again);
  try {
    ReadOwnFiles();
    start();
  } catch (const ToldFailure& error) {
    // This kind brings its own message and detail; the handler below has only what() to show.
    ExplainFailedStart(error.cause, error.detail, again);
  } catch (const std::exception& error) {
    ExplainFailedStart(Vastel::StringTag::CannotStartBecause, error.what(), again);
  }
}

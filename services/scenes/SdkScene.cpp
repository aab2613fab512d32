/*
 * Ties the scene's life to the back key: OnCreate pushes a listener and OnDestroy pops it, so a
 * derived scene that overrides either must call it too. The dispatcher has to exist before
 * OnCreate.
 */
#include "services/scenes/SdkScene.h"

#include "core/text/TextManager.h"
#include "engine/scene/Template.h"
#include "net/ThreadSafeDispatcher.h"
#include "services/dialogs/CanvasCommon.h"

using namespace Vastel;
using CanvasCommon::ButtonType;

void SdkScene::Fill(Layout& layout) { WIDGETS(canvas, systemDialog, eulaText) }

void SdkScene::OnCreate() {
  ThreadSafeDispatcher::Instance()->PushSystemBackKeyListener({this, &SdkScene::OnSystemBackKey});
}

void SdkScene::OnDestroy() {
  // At shutdown the dispatcher may be gone already; then there is nothing to pop.
  if (Ref<ThreadSafeDispatcher> dispatcher = ThreadSafeDispatcher::Instance()) dispatcher->PopSystemBackKeyListener();
}

void SdkScene::OnSystemBackKey() {
  auto answered = [](ButtonType button) {
    if (button == ButtonType::Yes) ThreadSafeDispatcher::ApplicationQuit();
  };
  CanvasCommon::ShowYesNoDialog(systemDialog, eulaText, canvas, TextManager::GetString(StringTag::Quit),
                                TextManager::GetString(StringTag::QuitConfirm), {Nobody, answered});
}

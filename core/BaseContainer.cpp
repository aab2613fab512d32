#include "core/BaseContainer.h"

#include "engine/scene/App.h"

void BaseContainer::OnDestroy() {
  // A hidden component does not hear OnQuit.
  if (isQuit || App::Current().IsClosing()) return;
  onCloseCallback();
  Quit();
}

// Not called by the game.
// The window of the SDK's kit that shows one promotion.
#pragma once

#include <string>

#include "engine/base/Action.h"

class Picture;
class SceneObject;
class Template;

namespace Vastel::CanvasCommon {

// A tap on the picture opens the address. `onClose` hears whether the player wants no more promotions today.
void OpenPromoEventWindow(const Ref<Template>& promoeventframe, const Ref<SceneObject>& canvasEvents,
                          const Ref<Picture>& sprite, std::string destUrl, Action<bool> onClose);

}  // namespace Vastel::CanvasCommon

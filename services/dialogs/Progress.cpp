/*
 * Keeps the percentage as the sprite's fill amount between 0 and 1, so 25 is stored as 0.25 and
 * 150 as 1.
 */
#include "services/dialogs/Progress.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Sprite.h"

namespace Vastel {

KNOWN_TO_LAYOUTS(Progress)

int Progress::Value() const { return foregroundImage ? Trunc(foregroundImage->amount * 100) : 0; }

void Progress::SetValue(int percent) {
  if (foregroundImage) foregroundImage->amount = std::clamp(percent, 0, 100) / 100.0f;
}

void Progress::OnStart() {
  foregroundImage = object->Get<Sprite>();
  // Overwrites any fill the layout gave the sprite.
  SetValue(0);
}

}  // namespace Vastel

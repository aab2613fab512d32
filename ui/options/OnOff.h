// The two looks of a switch or of a link, of which one is shown: on or linked first, then off or unlinked.
#pragma once

#include <array>

#include "engine/scene/SceneObject.h"

using OnOff = std::array<Ref<SceneObject>, 2>;

inline void ShowOnOff(const OnOff& looks, bool on) {
  looks[0]->SetActive(on);
  looks[1]->SetActive(!on);
}

// A small number as a row of lights.
#pragma once

#include <span>

#include "engine/scene/SceneObject.h"

inline void LightPips(std::span<const Ref<SceneObject>> pips, int count) {
  for (int i = 0; i < std::ssize(pips); ++i) pips[i]->SetActive(i < count);
}

// The effects that may appear on any screen.
#pragma once

#include "engine/base/Ref.h"

class GlobalGoPool;

struct ScreenEffects {
  static ScreenEffects& Current();

  // In the place of any before. They fill over the next frames.
  void MakeEffectPools();

  Ref<GlobalGoPool> globalGoPool;
};

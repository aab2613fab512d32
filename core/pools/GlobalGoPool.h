// The effects that may appear on any screen. The title makes it from "Effect/GlobalGoPool", and Global keeps it.
#pragma once

#include "core/pools/EffectPools.h"

class GlobalGoPool : public Screen {
 public:
  // Fills the pools and starts their warm-up.
  Running Init();
  Running StartWarmupAll() { return Start(WarmupAll()); }
  bool CheckWarmupEnd() const { return warmupEnd; }

  Ref<GoldBooms> goldBooms;
  Ref<JamBooms> jamBooms;
  Ref<TapEffects> tapEffects;

 private:
  void Fill(Layout& layout) override;
  void OnFrame() override;
  void OnDestroy() override;

  Sequence WarmupAll();

  bool warmupEnd = false;
};

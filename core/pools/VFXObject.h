// Not called by the game: CalculateParticleLength.
// An effect that goes back to its pool after its play time. Hiding it before then keeps it out.
#pragma once

#include <vector>

#include "core/pools/GOPool.h"

class Drawable;
class Particles;

class VFXObject : public Screen {
 public:
  // Starts the play time. Showing the effect does.
  virtual void Init();
  // One without a pool is destroyed.
  void Return();

  // At the parent's origin, neither turned nor scaled.
  void SetParent(const Ref<SceneObject>& parent);
  virtual void ChangeLayer(int layer);  // Of `renderers`.

  float playtime = 1;  // Seconds of game time.
  bool usePlaytime = true;
  bool isNotDestroy = false;  // Without a pool it is hidden in the end, not destroyed.

  // The pool that made it sets them.
  Ref<GOPool<VFXObject>> goPool;
  int cacheIndex = -1;

 protected:
  void Fill(Layout& layout) override;
  void OnShow() override { Init(); }

 private:
  Sequence WaitAndReturn();

  std::vector<Ref<Drawable>> renderers;
  Running countdown;
};

namespace VFXHelper {

// Seconds that are surely enough for all of them. An after-image lasts as long as one of its particles.
float CalculateParticleLength(const std::vector<Ref<Particles>>& systems, bool afterImage);
// The longest life that a particle may be given.
float GetStartLiftTime(const Particles& system);

}  // namespace VFXHelper

// The pools of one effect each: touch marks, bursts of gold and of gems, and the bounces and dust of a match.
#pragma once

#include "core/pools/VFXObject.h"

class EffectPool : public GOPool<VFXObject> {
 public:
  // Makes `effectMax` effects.
  virtual void Init();
  // Without a callback, every effect learns its pool, and so comes back by itself.
  int Fill(const Ref<Template>& pattern, int count, AwakeCallback onAwake = {}) override;
  Ref<VFXObject> Get() { return Get(effectCacheId, true); }
  using GOPool::Get;

  Ref<Template> effectTemplate;
  int effectMax = 40;
  int effectCacheId = -1;

 protected:
  void Fill(Layout& layout) override;
  Ref<VFXObject> GetAt(Vec3 position);

 private:
  void OnPoolObjAwake(Ref<VFXObject> effect, int cacheIndex, bool extended);
};

class BoundEffect : public EffectPool {
 public:
  // With a parent it stands at that one's origin instead.
  Ref<VFXObject> MakeEffect(Vec3 position, const Ref<SceneObject>& parent = {});
};

// One that lives on the UI's effect panel.
class UIEffectPool : public EffectPool {
 public:
  void Init() override;
};

class TapEffects : public UIEffectPool {
 public:
  void MakeEffect(Vec3 position) { GetAt(position); }
};

// Its effect carries a ParticleMagnet.
class BoomPool : public UIEffectPool {
 public:
  BoomPool() { effectMax = 3; }

  // So many pieces fly between two points of the UI's world. The callback runs when the first arrives.
  void MakeEffect(Vec3 start, Vec3 end, Action<> callback, int count, const Ref<SceneObject>& parent, float size = 1);
};

class GoldBooms : public BoomPool {};
class JamBooms : public BoomPool {};

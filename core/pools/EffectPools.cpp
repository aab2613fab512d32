/*
 * Takes effects from a pool and places them, with further pools for the effect panel and for
 * magnet bursts. Init fills the pool from the template and maximum that the layout supplies, so
 * both must be set before it runs.
 */
#include "core/pools/EffectPools.h"

#include "core/ui/UIManager.h"
#include "core/widgets/effects/ParticleMagnet.h"

KNOWN_TO_LAYOUTS(BoundEffect)
KNOWN_TO_LAYOUTS(TapEffects)
KNOWN_TO_LAYOUTS(GoldBooms)
KNOWN_TO_LAYOUTS(JamBooms)

void EffectPool::Fill(Layout& layout) {
  WIDGETS(effectTemplate)
  SETTINGS(effectMax)
}

void EffectPool::Init() { effectCacheId = Fill(effectTemplate, effectMax); }

int EffectPool::Fill(const Ref<Template>& pattern, int count, AwakeCallback onAwake) {
  // The default tells an effect its pool and cache index; a caller's own callback replaces it and
  // is not run in addition.
  if (!onAwake) onAwake = {this, &EffectPool::OnPoolObjAwake};
  return GOPool::Fill(pattern, count, std::move(onAwake));
}

void EffectPool::OnPoolObjAwake(Ref<VFXObject> effect, int cacheIndex, bool) {
  effect->goPool = Self(this);
  effect->cacheIndex = cacheIndex;
}

Ref<VFXObject> EffectPool::GetAt(Vec3 position) {
  Ref<VFXObject> effect = Get();
  effect->object->position = position;
  // A reused effect may still carry the scale of its last use.
  effect->object->scale = Vec3::One;
  return effect;
}

Ref<VFXObject> BoundEffect::MakeEffect(Vec3 position, const Ref<SceneObject>& parent) {
  Ref<VFXObject> effect = GetAt(position);
  if (parent) effect->SetParent(parent);
  return effect;
}

void UIEffectPool::Init() {
  TransformExtensions::SetParentInit(object, UIManager::Instance()->effectPanel);
  EffectPool::Init();
}

void BoomPool::MakeEffect(Vec3 start, Vec3 end, Action<> callback, int count, const Ref<SceneObject>& parent,
                          float size) {
  // The pooled object must carry a ParticleMagnet, since the whole burst is started through it.
  Get()->object->Get<ParticleMagnet>()->StartMagnet(start, end, std::move(callback), count, parent, {}, size);
}

/*
 * Setting a band renumbers the drawables below it at once; each then looks upward for its nearest
 * band, so an inner band shields its own.
 */
#include "engine/render/DepthBand.h"

#include "engine/render/Drawable.h"

void DepthBand::Set(SceneObject& root, int base) {
  root.GetOrAdd<DepthBand>()->base = base;
  for (const Ref<Drawable>& drawable : root.GetAllBelow<Drawable>()) drawable->FollowBand();
}

std::optional<int> DepthBand::BaseOf(const SceneObject& object) {
  for (const SceneObject* at = &object; at; at = at->Parent().Get()) {
    if (const Ref<DepthBand> band = at->Get<DepthBand>(); band.Get()) return band->base;
  }
  return std::nullopt;
}

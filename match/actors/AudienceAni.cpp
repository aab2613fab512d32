#include "match/actors/AudienceAni.h"

#include "engine/world/MeshRenderer.h"

SCREEN(AudienceAni, Screen, SETTINGS(crowdMaterial, aniTime))

namespace {

constexpr int FramesOfTheCrowd = 5;  // One above the other.

}  // namespace

Sequence AudienceAni::Co_Move() {
  for (int frame = 0;; frame = (frame + 1) % FramesOfTheCrowd) {
    ShowFrame(frame);
    co_await Seconds(aniTime);
  }
}

void AudienceAni::ShowFrame(int frame) {
  for (const Ref<Material>& material : object->Get<MeshRenderer>()->materials) {
    if (material->name.starts_with(crowdMaterial)) material->textureOffset = {0, float(frame) / FramesOfTheCrowd};
  }
}

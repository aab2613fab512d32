#include "match/actors/AudienceAni.h"

#include "engine/world/MeshRenderer.h"

SCREEN(AudienceAni, Screen, WIDGETS(crowd) SETTINGS(aniTime))

Sequence AudienceAni::Co_Cheer() {
  constexpr int Frames = 5;
  for (int frame = 0;; frame = (frame + 1) % Frames) {
    crowd->materials.at(0)->textureOffset = {0, float(frame) / Frames};
    co_await Seconds(aniTime);
  }
}

// From where a play is filmed. There may be no good place for it.
#pragma once

#include <optional>
#include <span>

#include "engine/base/Geometry.h"
#include "match/cameras/PlayStory.h"

namespace PlayPlaces {

struct Station {
  int base;
  Vec3 place;
};

// For what is decided at that base.
std::optional<Vec3> AtBase(const PlayStory& story, std::span<const Station> stations);
// Beside the way of whoever has still far to run. The ball stays on the side of him on which it is seen from there.
std::optional<Vec3> BesidePickUp(Vec3 before);
std::optional<Vec3> BeyondFly();
// From there its ball and whoever goes for it are in one picture until it is down.
bool HasRoomForFly(Vec3 eye);

}  // namespace PlayPlaces

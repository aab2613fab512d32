// What stands between a camera and its subject. It is drawn whole or not at all.
#pragma once

#include <span>
#include <vector>

#include "match/cameras/Composition.h"

class SceneObject;

namespace Foreground {

// The figures of whoever fields or runs.
std::vector<Ref<SceneObject>> Everybody();

// From where on a picture of a play is drawn, and no farther off than that. Somebody nearer would be a head at its
// lower edge.
float BeginOf(const Composition& picture, Vec3 eye, float aspect, std::span<const Vec3> subject, float farthest);
// The same for one that has just been cut to: nobody will have to come into it from nowhere.
float BeginAfterCut(const Composition& picture, Vec3 eye, float aspect, std::span<const Vec3> subject);

}  // namespace Foreground

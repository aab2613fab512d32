// The plain shapes that models are made of. Their normals say which side is the front; Append winds triangles to match.
#pragma once

#include <vector>

#include "engine/render/Mesh.h"

namespace Modelling {

// Points of the ground plan: x and z.
using Path = std::vector<Vec2>;

struct ProfilePoint {
  Vec2 place;  // Outward and upward.
  Color color;
};
// Bends of less than 50 degrees are shaded round, sharper ones as edges.
using Profile = std::vector<ProfilePoint>;

// Around the origin.
Mesh Box(Vec3 size, float rounding);
// Upright and facing -z, with one whole picture on it.
Mesh Card(Vec2 size);
// A profile, from bottom to top, turned about y between two angles.
Mesh Lathe(const Profile& profile, int sides, Vec2 degrees = {0, 360});
// A profile drawn along a path. Outward is to the path's left; the front faces right and up.
// Its vertices come in rows, each with one for every point of the path (and a closed path's first once more).
Mesh Sweep(const Profile& profile, const Path& path, bool closed);
// Lying at y = 0 and facing up; with a height, a block that stands there.
Mesh Polygon(Path outline, float height);

// For Lathe: from y = 0 up to `length`, with round or flat ends.
Profile CapsuleProfile(float length, float radius, float endRadius, int sides);
Profile CylinderProfile(float length, float radius, float endRadius);

void Transform(Mesh& mesh, const Mat4& placement);
// For a part that is wound already.
void Join(Mesh& whole, const Mesh& part);
void Append(Mesh& whole, const Mesh& part);

}  // namespace Modelling

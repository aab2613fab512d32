#include "match/pitch/Zone.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "match/pitch/Aim.h"

namespace {

PitchingArrive WithSpot(Vec3 point, Vec2 offset, Vec2 size) {
  return {point, Trunc(100 * offset.x / size.x), -Trunc(100 * offset.y / size.y)};
}

float PushedBeyond(float offset, float edge) {
  if (std::fabs(offset) > edge) return offset;
  return offset >= 0 ? edge + Zone::Margin : -(edge + Zone::Margin);
}

Vec2 TopLeftOf(const Zone& zone) { return {zone.centre.x - zone.size.x / 2, zone.centre.y + zone.size.y / 2}; }

Vec2 FromTopLeft(const Zone& zone, int cell, Vec2 inset) {
  return {zone.CellSize().x * float(cell % 3) + inset.x, -inset.y - zone.CellSize().y * float(cell / 3)};
}

}  // namespace

int Zone::CellNumberOf(Vec3 point) const {
  const Vec3 offset = point - centre;
  const int column = Trunc((offset.x + size.x / 2) / CellSize().x);
  const int row = -Trunc((offset.y - size.y / 2) / CellSize().y);
  return 1 + column + 3 * row;
}

PitchingArrive Zone::ArrivalAt(Vec3 point) const { return WithSpot(point, point.XY() - TopLeftOf(*this), size); }

Vec3 Zone::PulledIn(Vec3 point) const { return Aim::Within(point, centre, size / 2 - Vec2{Margin, Margin}); }

PitchingArrive Zone::InCell(int cell, Vec2 inset) const {
  const Vec2 offset = FromTopLeft(*this, cell, inset);
  return WithSpot(ToVec3(TopLeftOf(*this) + offset, centre.z), offset, size);
}

PitchingArrive Zone::InCellOutside(const Zone& strikes, int cell, Vec2 inset) const {
  const Vec2 aimed = FromTopLeft(*this, cell, inset) + Vec2{-size.x / 2, size.y / 2};
  const Vec2 offset{PushedBeyond(aimed.x, strikes.size.x / 2), PushedBeyond(aimed.y, strikes.size.y / 2)};
  return WithSpot(centre + ToVec3(offset), offset, size);
}

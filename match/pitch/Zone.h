// An upright rectangle above the plate, and its grid of three by three cells as the batter sees it.
#pragma once

#include "match/control/CurrentPitch.h"

struct Zone {
  // How far inside or outside a pitch is put that is meant to be so.
  static constexpr float Margin = 0.01f;

  // The edge counts; the depth does not.
  bool Contains(Vec3 point) const { return Rect::Around(centre.XY(), size).Contains(point.XY()); }
  Vec2 CellSize() const { return size / 3; }
  // From 1 to 9, in rows from the top left. A point that lies more than a cell outside gives some other number.
  int CellNumberOf(Vec3 point) const;
  // With its spot in this zone.
  PitchingArrive ArrivalAt(Vec3 point) const;
  // The nearest point that is clearly inside.
  Vec3 PulledIn(Vec3 point) const;

  // A cell is 0 to 8 here, and the inset leads right and down from its top left corner.
  PitchingArrive InCell(int cell, Vec2 inset) const;
  // The same, but pushed out beyond the sides of `strikes`, and above or below it. Its spot counts from the centre.
  PitchingArrive InCellOutside(const Zone& strikes, int cell, Vec2 inset) const;

  Vec3 centre;
  Vec2 size;
};

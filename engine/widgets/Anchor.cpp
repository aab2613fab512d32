/*
 * Sets its object to a point of the surrounding rectangle plus the offset and keeps its z; without
 * a rectangle the object stays put.
 */
#include "engine/widgets/Anchor.h"

#include "engine/scene/Layout.h"

COMPONENT("anchor", Anchor, Component,
  if (layout.Element()) offset = object->position.XY();
  SETTINGS(side, within, offset))

void Anchor::Place() {
  if (std::optional<Rect> room = Surroundings(*object, within)) {
    object->position = ToVec3(PointOf(*room, side) + offset, object->position.z);
  }
}

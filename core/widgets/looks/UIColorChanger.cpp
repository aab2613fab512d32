/*
 * Tints from remembered colours, so that successive tints do not build up on each other.
 */
#include "core/widgets/looks/UIColorChanger.h"

#include "engine/widgets/Widget.h"

namespace {

bool AreAlike(Color one, Color other) {
  Color apart = one - other;
  // Compares the squared distance, so colours within about 0.00001 of each other count as the
  // same.
  return apart.r * apart.r + apart.g * apart.g + apart.b * apart.b + apart.a * apart.a < 9.99999944e-11f;
}

}  // namespace

KNOWN_TO_LAYOUTS(UIColorChanger)

void UIColorChanger::SetColorTint(Color tint) {
  if (AreAlike(tint, colorTint)) return;
  colorTint = tint;
  if (!isInit) {
    isInit = true;
    // Done once: a second time would take tinted colours for the originals.
    sourceColors.Remember(object->GetAllBelow<Widget>());
  }
  sourceColors.Tint(tint, tint);
}

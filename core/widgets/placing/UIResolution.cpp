/*
 * Scales a width by the screen's aspect ratio over 16:9. Waking notes the original through
 * Remember; the start and later updates compare the screen size with the one seen last and call
 * Apply only when it differs.
 */
#include "core/widgets/placing/UIResolution.h"

#include <cmath>

#include "engine/device/Display.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr float DesignRatio = 16.0f / 9;

}  // namespace

KNOWN_TO_LAYOUTS(UIResolutionGrid)
KNOWN_TO_LAYOUTS(UIResolutionPanel)
KNOWN_TO_LAYOUTS(UIResolutionWidget)
KNOWN_TO_LAYOUTS(UIResolutionMesh)

void UIResolution::OnAwake() {
  hasTarget = Remember();
  if (!hasTarget) Remove();
}

void UIResolution::OnUpdate() {
  if (!hasTarget || screenSize == Display::Current().Size()) return;
  screenSize = Display::Current().Size();
  // At 2400 by 1080 the ratio is 1.25, so a width of 200 becomes 250. Apply works from the noted
  // width, not the present one, or repeated changes would add up.
  Apply(screenSize.x / screenSize.y / DesignRatio);
}

bool UIResolutionGrid::Remember() {
  grid = object->Get<Grid>();
  // A vertical grid counts as nothing to stretch, so the component is removed.
  if (!grid || grid->vertical) return false;
  defaultWidth = grid->cell.x;
  return true;
}

void UIResolutionGrid::Apply(float ratio) {
  grid->cell.x = std::trunc(ratio * defaultWidth);
  grid->Reposition();
}

bool UIResolutionPanel::Remember() {
  panel = object->Get<Panel>();
  if (!panel) return false;
  defaultWidth = panel->clip.x;
  return true;
}

void UIResolutionPanel::Apply(float ratio) { panel->clip.x = ratio * defaultWidth; }

bool UIResolutionWidget::Remember() {
  widget = object->Get<Widget>();
  if (!widget) return false;
  defaultWidth = widget->size.x;
  return true;
}

void UIResolutionWidget::Apply(float ratio) { widget->size.x = std::trunc(ratio * defaultWidth); }

bool UIResolutionMesh::Remember() {
  defaultScale = object->scale.XY();
  return true;
}

/*
 * SetColor falls back to the widget on its own object and keeps it, so later calls skip the
 * search.
 */
#include "core/widgets/looks/UIWidgetColorSet.h"

#include "engine/widgets/Widget.h"

SCREEN(UIWidgetColorSet, Screen, OPTIONAL(widget) SETTINGS(colorArr))

void UIWidgetColorSet::SetColor(int idx) {
  if (!widget) widget = object->Get<Widget>();
  if (widget && idx >= 0 && idx < std::ssize(colorArr)) widget->color = colorArr[idx];
}

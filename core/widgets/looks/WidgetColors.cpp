/*
 * Remember takes the widgets' colours as a base, and Apply multiplies that base, not the colour
 * now shown, so repeated tints don't pile up.
 */
#include "core/widgets/looks/WidgetColors.h"

#include "engine/widgets/Label.h"

void WidgetColors::Remember(const std::vector<Ref<Widget>>& widgets) {
  sources.clear();
  for (const Ref<Widget>& widget : widgets) {
    if (!widget) continue;
    // For a widget that isn't a label, the effect colour is only a filler, which Apply doesn't
    // use.
    Ref<Label> label = widget.As<Label>();
    sources.push_back({widget, widget->color, label ? label->effectColor : Color()});
  }
}

void WidgetColors::Apply(Color tint, Color effectTint, bool opaque) const {
  auto tinted = [opaque](Color color, Color by) { return opaque ? (color * by).WithAlpha(1) : color * by; };
  for (const Source& source : sources) {
    if (!source.widget) continue;
    source.widget->color = tinted(source.color, tint);
    if (Ref<Label> label = source.widget.As<Label>()) label->effectColor = tinted(source.effectColor, effectTint);
  }
}

/*
 * Showing an object darkens or greys its chosen widgets, and hiding it undoes that. The two
 * shading classes remember colours before they tint, since Restore relies on them; UIGrayScale
 * keeps a list of widgets and flips their flag.
 */
#include "core/widgets/looks/UIShaded.h"

#include "engine/widgets/Widget.h"

namespace {

constexpr Color SelectShade{0.3f, 0.3f, 0.3f};
constexpr Color TargetShade{0.2f, 0.2f, 0.2f};
constexpr Color WarningShade{0.5f, 0.2f, 0.2f};

}  // namespace

KNOWN_TO_LAYOUTS(UIShadedForSelect)
SCREEN(UIShadedForTarget, BaseContainer, WIDGETS(m_shadedTarget) SETTINGS(isWarning))
KNOWN_TO_LAYOUTS(UIGrayScale)

void UIShadedForSelect::OnShow() {
  std::vector<Ref<Widget>> around = object->Parent()->GetAllBelow<Widget>();
  // The test is by name, so siblings named alike stay bright, but children of its own with other
  // names are darkened.
  std::erase_if(around, [this](const Ref<Widget>& widget) { return widget->object->name == object->name; });
  colors.Remember(around);
  colors.TintOpaque(SelectShade, SelectShade);
}

void UIShadedForTarget::OnShow() {
  colors.Remember(m_shadedTarget);
  ShadedControl(true);
}

void UIShadedForTarget::ShadedControl(bool isShaded) {
  if (!isShaded) return colors.Restore();
  colors.TintOpaque(isWarning ? WarningShade : TargetShade, TargetShade);
}

void UIGrayScale::OnShow() {
  // The list is kept for OnHide, which must clear the same widgets even if others have become
  // active since.
  widgets = object->GetAllBelow<Widget>(SceneObject::Hidden::Skip);
  SetGrey(true);
}

void UIGrayScale::SetGrey(bool grey) {
  for (const Ref<Widget>& widget : widgets) {
    // A widget may have gone while the object was shown.
    if (widget) widget->grey = grey;
  }
}

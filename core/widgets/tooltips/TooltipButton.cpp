/*
 * Binds a tap that opens a tooltip with the stored text, side and width, and destroys that tooltip
 * when the button is hidden.
 */
#include "core/widgets/tooltips/TooltipButton.h"

#include "core/common/Click.h"
#include "tables/SysMessageTable.h"

namespace {

// In the order of E_DIR.
constexpr std::array<Vec3, 5> Directions{{{}, {-1, 0}, {1, 0}, {0, 1}, {0, -1}}};

}  // namespace

SCREEN(TooltipButton, Screen, SETTINGS(autoSet, typeString, dir, backWidth, arrowPos, buttonGab, resizeType))

void TooltipButton::OnCreate() {
  if (!autoSet) return;
  SysMessageType message{};
  // A name that is not a message leaves an empty text, but the tap is bound all the same.
  SetText(FromText(typeString, message) ? TextOf(message) : "");
}

void TooltipButton::OnHide() {
  if (tooltipUI) tooltipUI->object->Destroy();
}

void TooltipButton::SetText(std::string text) {
  applyDesc = std::move(text);
  ToolTipEventSet(true);
}

void TooltipButton::SetInfo(E_DIR uiDir, std::string desc, int width, float arrowPoint) {
  dir = uiDir;
  backWidth = width;
  arrowPos = arrowPoint;
  SetText(std::move(desc));
}

void TooltipButton::ToolTipEventSet(bool enable) {
  Action<Ref<SceneObject>> open{this, &TooltipButton::CreateToolTip};
  Common::ClickEvent(object, enable ? open : nullptr);
}

void TooltipButton::CreateToolTip() {
  // The button's position is in its parent's coordinates, so the offset is added there: LEFT with
  // a gap of 30 gives a spot 30 to the left, NONE the button's origin.
  Vec3 spot = object->Parent()->ToWorld(object->position + Directions.at(+dir) * buttonGab);
  tooltipUI = SimpleTooltipUI::SetToolTip(spot, dir, applyDesc, backWidth, arrowPos);
  if (resizeType != CustomUISize::ResizeType::None) tooltipUI->object->Add<CustomUISize>()->Setting(resizeType);
}

/*
 * Opens a text box beside a world position and turns its arrow towards it. SetToolTip creates the
 * screen, places it and calls Set, which sizes the box from the text and then places box and
 * arrow. A press heard through the touch router destroys it.
 */
#include "core/widgets/tooltips/SimpleTooltipUI.h"

#include "core/AudioManager.h"
#include "core/common/Click.h"
#include "core/ui/UIManager.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TouchRouter.h"

namespace {

using E_DIR = SimpleTooltipUI::E_DIR;

constexpr float ArrowGab = 4;
constexpr float ArrowGabLeft = 2;
constexpr float DescPadding = 8;
constexpr float ArrowMinPos = 24;  // From a corner.

// A box above the spot needs its arrow to point down, so it is turned by 180.
constexpr std::pair<E_DIR, float> ArrowTurns[] = {
    {E_DIR::LEFT, 270}, {E_DIR::RIGHT, 90}, {E_DIR::TOP, 180}, {E_DIR::BOTTOM, 0}};

float AlongEdge(float edge, float share) {
  // On an edge of 200, shares of 0, 0.5 and 1 give 24, 100 and 176.
  return edge * share < ArrowMinPos ? ArrowMinPos : std::min(edge * share, edge - ArrowMinPos);
}

Vec2 CornerOf(Vec2 box, E_DIR side, float arrowPos) {
  switch (side) {
    case E_DIR::TOP: return {-AlongEdge(box.x, arrowPos), box.y + ArrowGab};
    case E_DIR::BOTTOM: return {-AlongEdge(box.x, arrowPos), -ArrowGab};
    case E_DIR::RIGHT: return {ArrowGab, AlongEdge(box.y, arrowPos)};
    case E_DIR::LEFT: return {-box.x - ArrowGabLeft, AlongEdge(box.y, arrowPos)};
    default: return {};
  }
}

}  // namespace

SCREEN(SimpleTooltipUI, Screen, WIDGETS(sp_Back, lb_Desc, arrowTrans))
SCREEN_PATH(SimpleTooltipUI, "UI/Prefabs/ToolTip")

Ref<SimpleTooltipUI> SimpleTooltipUI::SetToolTip(Vec3 worldPosition, E_DIR pivot, std::string_view desc, int widthSize,
                                                 float arrowPos) {
  AudioManager::Instance()->PlayUIConfirmClk();
  auto tooltip = ::Open<SimpleTooltipUI>({.cover = false});
  // This comes before Set, which reads the position to keep the box on the screen.
  tooltip->object->SetWorldPosition(worldPosition);
  tooltip->Set(pivot, desc, widthSize, arrowPos);
  return tooltip;
}

void SimpleTooltipUI::OnCreate() { TouchRouter::Current().pressed.Add({this, &SimpleTooltipUI::Close}); }

void SimpleTooltipUI::Set(E_DIR pivot, std::string_view desc, int widthSize, float arrowPos) {
  lb_Desc->size.x = widthSize;
  lb_Desc->text = desc;
  // The label's width and text come first, as the printed size depends on both.
  sp_Back->size = {Trunc(lb_Desc->PrintedSize().x) + 2 * DescPadding, lb_Desc->Size().y + 2 * DescPadding};
  BackSpriteSetPos(pivot, arrowPos);
  ArrowDirSet(pivot);
  Common::ClickEvent(sp_Back, {this, &SimpleTooltipUI::Close});
}

// A button in a list may have been scrolled to the edge of the screen. The box stays on it.
void SimpleTooltipUI::BackSpriteSetPos(E_DIR pivot, float arrowPos) {
  Vec2 corner = CornerOf(sp_Back->size, pivot, arrowPos);
  const float arrow = UIManager::Instance()->ChangeToPosition(object->WorldPosition()).x;
  const float edge = UIManager::FullWidth() / 2.0f - DescPadding;
  // With a full width of 1280 the edge is 632. A box of 200 whose spot is at 600 may start no
  // further right than -168, so it ends at 632. The left limit is applied last and wins for a box
  // that is too wide.
  corner.x = std::max(std::min(corner.x, edge - sp_Back->size.x - arrow), -edge - arrow);
  sp_Back->object->position = ToVec3(corner);
}

void SimpleTooltipUI::ArrowDirSet(E_DIR pivot) {
  for (auto [side, degrees] : ArrowTurns) {
    if (side == pivot) arrowTrans->rotation = Quat::Euler({0, 0, degrees});
  }
}

/*
 * Runs a row of cards that snaps to the middle. InitScroll names the cards by index and connects
 * taps, arrows and centring; from then on OnLateFrame drives the look. While the row moves,
 * UpdatePos scales and lights the cards by their distance from the middle, and once it rests the
 * arrows are shown. A card that arrives in the middle comes through OnCenter, which passes its
 * index to the derived screen.
 */
#include "ui/lobby/ModeScrollIPageUI.h"

#include "core/AudioManager.h"
#include "core/common/Click.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/CenterOnChild.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Sprite.h"
#include "ui/lobby/ModeScrollItem.h"

namespace {

constexpr float SideLight = 0.5f;
constexpr float LeastScaleWithEffects = 0.9f;
constexpr float TravellingWay = 30;  // While so much is left to go, a tap opens nothing.

// Relies on the names that InitScroll gives; value() throws for a name that is not a number.
int IndexOf(const SceneObject& card) { return ParseInt(card.name).value(); }

}  // namespace

void ModeScrollIPageUI::Fill(Layout& layout) {
  LobbyBaseUI::Fill(layout);
  WIDGETS(scroll, grid)
  OPTIONAL(leftArrow, rightArrow)
  SETTINGS(minimumScale, minimumLight, scaleEnable)
}

Ref<CenterOnChild> ModeScrollIPageUI::Centering() const { return grid->object->GetOrAdd<CenterOnChild>(); }

void ModeScrollIPageUI::OnShow() {
  if (!items.empty()) SetScale();
  centeringDue = initScroll;  // It may have been hidden between two cards.
}

void ModeScrollIPageUI::InitScroll() {
  initScroll = centeringDue = true;
  if (items.empty()) items = grid->object->GetAllBelow<ModeScrollItem>(SceneObject::Hidden::Skip);
  for (int i = 0; i < Count(); ++i) {
    items[i]->object->name = ToText(i);
    Common::ClickEvent(items[i], {this, &ModeScrollIPageUI::OnClickCard});
  }
  SetScale();
  Centering()->centering = {this, &ModeScrollIPageUI::OnCenter};
  Common::ClickEvent(leftArrow, {this, [this] { Step(-1); }});
  Common::ClickEvent(rightArrow, {this, [this] { Step(1); }});
  ShowArrows(false, false);
  // The place where the selected card would be in the middle. If the row stands elsewhere, the
  // next OnLateFrame sees the difference and scales the cards by their true distance.
  curpos = -grid->cell.x * currentIndex;
}

void ModeScrollIPageUI::SetAutoScrollIndex(int index) {
  currentIndex = index;
  SetScroll(index);
}

void ModeScrollIPageUI::SetScroll(int idx) {
  float way = grid->cell.x * idx;
  scroll->StopMoving();
  scroll->object->position = {-way, 0, 0};
  // The clip moves against the row, so the visible window stays where it is. With cells 400 wide,
  // index 2 puts the row at -800 and the clip at 800.
  scroll->GetPanel()->clipOffset = {way, 0};
  // Before InitScroll there are no prepared cards to scale or centre, so only the position is set.
  if (!initScroll) return;
  curpos = -way;
  centeringDue = true;
  SetScale();
}

void ModeScrollIPageUI::SetScale() {
  for (int i = 0; i < Count(); ++i) {
    ModeScrollItem& card = *items[i];
    bool selected = i == currentIndex, lit = selected && !IsLock(i);
    card.SetColor(lit ? 1 : SideLight);
    if (!lit) card.SetEff(false);
    if (selected) {
      card.Root->scale = Vec3::One;
    } else if (scaleEnable) {
      card.Root->scale = {minimumScale, minimumScale, 1};
    }
  }
  grid->SetEnabled(true);
  grid->Reposition();  // At once: the first centring looks for the nearest card.
}

void ModeScrollIPageUI::OnClickCard(Ref<SceneObject> card) {
  // The tapped card becomes the selected one even if the checks below keep it from opening.
  currentIndex = IndexOf(*card);
  Ref<Spring> spring = scroll->object->Get<Spring>();
  // With 50 units left to the spring's target the tap ends here, with 20 it goes on.
  if (spring && std::fabs(spring->target.x - scroll->object->position.x) >= TravellingWay) return;
  if (card != Centering()->centered) return;
  OnClick(currentIndex);
  AudioManager::Instance()->PlayUINormalClk();
}

void ModeScrollIPageUI::OnCenter(Ref<SceneObject> card) {
  if (!card) return;
  currentIndex = IndexOf(*card);
  if (card == centeredObject) return;
  // The first centring, when the page has just been set up, makes no sound.
  if (centeredObject) AudioManager::Instance()->PlaySFX("Sound/FX/UI_Common_Sliding");
  centeredObject = card;
  onCenterCall(currentIndex);
}

void ModeScrollIPageUI::Step(int by) {
  int next = currentIndex + by;
  if (next >= 0 && next < Count()) Start(CenterOn(items[next]->object));
}

Sequence ModeScrollIPageUI::CenterOn(Ref<SceneObject> card) {
  co_await NextFrame();
  Centering()->CenterOn(card);
}

void ModeScrollIPageUI::OnLateFrame() {
  if (items.empty()) return;
  if (centeringDue) {
    // Cleared before the call, so that a jump made in answer to the centring can ask for another
    // one in the next frame.
    centeringDue = false;
    Centering()->Recenter();
  }
  // Compared exactly, since curpos is a copy of this same value: any movement leads to a new
  // scaling, and the arrows wait until the row has stopped.
  if (scroll->object->position.x != curpos) return UpdatePos();
  ShowArrows(currentIndex != 0, currentIndex < Count() - 1);
}

void ModeScrollIPageUI::UpdatePos() {
  curpos = scroll->object->position.x;
  for (int i = 0; i < Count(); ++i) {
    ModeScrollItem& card = *items[i];
    // This is 1 in the middle and 0 one cell away. Half a cell away it is 0.5, which with the
    // default minimums gives a scale of 0.9 and a light of 0.75. Beyond that the scale is below
    // LeastScaleWithEffects and the effects go out.
    float nearness = 1 - std::fabs(card.object->position.x + curpos) / grid->cell.x;
    float scale = Lerp(minimumScale, 1.0f, nearness);
    if (scaleEnable) card.Root->scale = {scale, scale, 1};
    card.SetColor(IsLock(i) ? minimumLight : Lerp(minimumLight, 1.0f, nearness));
    if (scale < LeastScaleWithEffects) card.SetEff(false);
  }
}

void ModeScrollIPageUI::ShowArrows(bool left, bool right) {
  if (leftArrow) leftArrow->SetEnabled(left);
  if (rightArrow) rightArrow->SetEnabled(right);
}

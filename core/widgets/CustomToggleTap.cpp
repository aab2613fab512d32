/*
 * Keeps one tab of a row selected and shows the objects that belong to it. A tap goes to
 * ToggleClk, which ignores the selected tab, plays the click and calls SetTap; SetTap switches the
 * objects and then tells the action. The dropdown variant adds a button that opens and closes the
 * panel.
 */
#include "core/widgets/CustomToggleTap.h"

#include "core/AudioManager.h"
#include "core/common/Click.h"

SCREEN(CustomToggleTap, Screen, WIDGETS(enableToggles) ROWS(enableToggles, 2))
SCREEN(EnableToggleTap, CustomToggleTap, WIDGETS(btn_Enable, orderPanel))

void CustomToggleTap::EnableToggle::Fill(Layout& layout) {
  WIDGETS(toogleBtn)
  OPTIONAL(onObj, offObj)
}

void CustomToggleTap::Init(Action<int> action) {
  for (int i = 0; i < GetTapCount(); ++i) {
    // ToggleClk is virtual, so a tap in the dropdown variant also closes its panel.
    Common::ClickEvent(enableToggles[i].toogleBtn, {this, [this, i] { ToggleClk(i); }});
  }
  toggleClk = std::move(action);
}

// An object that several tabs share is shown for each of them.
void CustomToggleTap::SetTap(int idx, bool isActionCall) {
  // Set before the action runs, so that the action already finds the new index.
  currentIdx = idx;
  const bool exists = idx >= 0 && idx < GetTapCount();
  // An index outside the tabs leaves this list empty, which hides all selected looks and shows all
  // the others.
  const std::vector<Ref<SceneObject>> wanted = exists ? enableToggles[idx].onObj : std::vector<Ref<SceneObject>>();
  for (int i = 0; i < GetTapCount(); ++i) {
    const EnableToggle& tab = enableToggles[i];
    for (const Ref<SceneObject>& part : tab.onObj) part->SetActive(std::ranges::count(wanted, part) > 0);
    if (tab.offObj) tab.offObj->SetActive(i != idx);
  }
  if (isActionCall) toggleClk(idx);
}

void CustomToggleTap::ToggleClk(int idx) {
  if (idx == currentIdx) return;
  AudioManager::Instance()->PlayUINormalClk();
  SetTap(idx);
}

void EnableToggleTap::Init(Action<int> action) {
  Common::ClickEvent(btn_Enable, {this, &EnableToggleTap::ButtonClk});
  CustomToggleTap::Init(std::move(action));
  PanelOff();
}

void EnableToggleTap::ToggleClk(int idx) {
  CustomToggleTap::ToggleClk(idx);
  // Runs even if the tapped tab was already selected, so that tap just closes the panel.
  PanelOff();
}

void EnableToggleTap::ButtonClk() {
  AudioManager::Instance()->PlayUINormalClk();
  orderPanel->SetActive(!orderPanel->IsActive());
}

// Tabs of which one is selected, plain or in a panel that drops down.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class CustomToggleTap : public Screen {
 public:
  // One tab.
  struct EnableToggle {
    void Fill(Layout& layout);

    Ref<SceneObject> toogleBtn;
    std::vector<Ref<SceneObject>> onObj;  // Shown while it is selected: its lit look, and its page.
    Ref<SceneObject> offObj;              // Optional.
  };

  // Binds the taps and selects nothing. The action hears the index of each newly selected tab.
  virtual void Init(Action<int> action = {});
  void SetTap(int idx, bool isActionCall = true);
  virtual void ToggleClk(int idx);  // As a tap does.
  void EnableButtonSet(int idx, bool enable) { enableToggles.at(idx).toogleBtn->SetActive(enable); }

  int GetCurrentIdx() const { return currentIdx; }
  int GetTapCount() const { return static_cast<int>(enableToggles.size()); }

  std::vector<EnableToggle> enableToggles;
  int currentIdx = -1;  // -1 for none.

 protected:
  void Fill(Layout& layout) override;
  void Release() override { toggleClk = {}; }

 private:
  Action<int> toggleClk;
};

class EnableToggleTap : public CustomToggleTap {
 public:
  void Init(Action<int> action = {}) override;
  void ToggleClk(int idx) override;
  void PanelOff() { orderPanel->Hide(); }

 private:
  void Fill(Layout& layout) override;

  void ButtonClk();

  Ref<SceneObject> btn_Enable, orderPanel;
};

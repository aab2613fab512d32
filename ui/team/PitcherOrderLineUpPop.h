// Sets the order of the rotation and of the bullpen. Nobody changes from one to the other here.
#pragma once

#include <array>

#include "engine/scene/Screen.h"
#include "ui/team/OrderControl.h"

class ChangePitcherItem;

class PitcherOrderLineUpPop : public Screen {
 public:
  void Init();

 private:
  // Each holds basic ids. Who picks in one lets go in the other.
  struct PitOrderControl {
    bool OrderChanged() const { return start.OrderChanged() || relay.OrderChanged(); }

    OrderControl<3> start, relay;
  };

  void Fill(Layout& layout) override;

  void UpdateUI();
  void ShowSelections();
  void InfoUISet();

  void StartCardClk(int index);
  void RelayCardClk(int index);
  bool StartingPitcherAbleCheck(int selected, int swap) const;
  void InfoChangeClk();
  void ChangeOKClk();
  void PitcherLineUpChangeEnd() { object->Destroy(); }

  std::array<Ref<ChangePitcherItem>, 3> startPitchers, relayPitchers;
  std::vector<Ref<SceneObject>> ballTypeInfo, statInfo;  // What is shown with the pitches, and with the stats.

  PitOrderControl pitcherOrder;
  bool showsPitches = true;
};

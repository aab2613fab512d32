// How members earn club points.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;

class ClubCPInfoPopupUI : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  std::vector<Ref<Label>> infoLabel, getLabel, weekLabel;  // For each way.
};

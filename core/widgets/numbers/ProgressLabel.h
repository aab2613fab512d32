// Not called by the game.
// A label that writes a share as "45%", or as "Loading (45%)".
#pragma once

#include <string>

#include "engine/widgets/Label.h"

class ProgressLabel : public Label {
 public:
  void OnProgressValueToPercentage(float value);

  void OnStart() override { TakeDefaultText(); }
  void Fill(Layout& layout) override;

  std::string defaultText;
  bool m_useDefaultText = false;  // The text that it has at its start becomes the defaultText.

 private:
  void TakeDefaultText();
};

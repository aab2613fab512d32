// A tap on its object opens a tooltip beside it.
#pragma once

#include <string>

#include "core/ui/CustomUISize.h"
#include "core/widgets/tooltips/SimpleTooltipUI.h"

class TooltipButton : public Screen {
 public:
  using E_DIR = SimpleTooltipUI::E_DIR;

  // For a text that a screen gives. Both bind the tap.
  void SetText(std::string text);
  void SetInfo(E_DIR uiDir, std::string desc, int width, float arrowPoint);
  void ToolTipEventSet(bool enable);
  void CreateToolTip();

  bool autoSet = true;  // When created, it binds the tap and takes the message that typeString names.
  std::string typeString = "Common_AccountConnect";
  E_DIR dir = E_DIR::NONE;
  int backWidth = 300;
  float arrowPos = 0;
  float buttonGab = 30;  // From the button's origin to the arrow.
  CustomUISize::ResizeType resizeType = CustomUISize::ResizeType::None;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnHide() override;

  std::string applyDesc;
  Ref<SimpleTooltipUI> tooltipUI;
};

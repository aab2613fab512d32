// Not called by the game.
// These darken or grey other widgets for as long as their own object is shown.
#pragma once

#include <vector>

#include "core/BaseContainer.h"
#include "core/widgets/looks/WidgetColors.h"

// Everything at and below its parent, but for objects with the name of its own.
class UIShadedForSelect : public BaseContainer {
  void OnShow() override;
  void OnHide() override { colors.Restore(); }

  WidgetColors colors;
};

// The widgets that its layout names.
class UIShadedForTarget : public BaseContainer {
 public:
  void ShadedControl(bool isShaded);

  bool isWarning = false;  // Toward red.

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;
  void OnHide() override { ShadedControl(false); }

  std::vector<Ref<Widget>> m_shadedTarget;
  WidgetColors colors;
};

// The active widgets at and below its object.
class UIGrayScale : public BaseContainer {
  void OnShow() override;
  void OnHide() override { SetGrey(false); }

  void SetGrey(bool grey);

  std::vector<Ref<Widget>> widgets;
};

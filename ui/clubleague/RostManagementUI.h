// The club's roster on the field, while it is being built.
#pragma once

#include "engine/scene/Screen.h"

class ConfrontationUI;

class RostManagementUI : public Screen {
 public:
  void Setting(const Ref<ConfrontationUI>& league);

 private:
  void Fill(Layout& layout) override;
};

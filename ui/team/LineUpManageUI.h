// The base of the tabs that show one half of the line-up. They follow every change of the team.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class UserPlayerData;

class LineUpManageUI : public Screen {
 protected:
  void Fill(Layout& layout) override;

  // With `effectSet` each place shows whether its player has changed.
  virtual void UpdateUI(bool effectSet) = 0;
  void OpenChangePop(const Ref<UserPlayerData>& player);

  Ref<Label> lb_Ovr;

 private:
  void OnCreate() override;
  void OnShow() override { UpdateUI(false); }
  void OnTeamChanged() { UpdateUI(true); }
};

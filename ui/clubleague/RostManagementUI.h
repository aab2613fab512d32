// The club's roster on the field, while it is being built.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/clubleague/ClubTeamPlaces.h"

class ConfrontationPlayerUI;
class ConfrontationUI;
class Label;

class RostManagementUI : public Screen {
 public:
  void Setting(const Ref<ConfrontationUI>& league);

 private:
  void Fill(Layout& layout) override;

  void Show();
  void OnClickManagement();

  Ref<Label> remainTimeLb, clubName;
  Ref<SceneObject> managementBtn, notiLb;
  ClubField<ConfrontationPlayerUI> field;

  Ref<ConfrontationUI> confrontationUI;
  Running TimeCoroutine;
};

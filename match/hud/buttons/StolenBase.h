// A button for each runner on base: it sends him when the user bats, and throws over to him when the user fields.
#pragma once

#include <array>

#include "match/control/InGameMember.h"
#include "model/baseball/Bases.h"

class StatGaugeIcon;

class StolenBase : public InGameMember {
 public:
  void Init() override;
  // The user's items come and go with it. The opening missions have neither.
  void Show(bool show);
  void SetInfo();
  Ref<SceneObject> ButtonOf(int base) const { return bases.at(FirstBase - base).btn; }

 private:
  struct BaseButton {
    void Fill(Layout& layout);

    Ref<SceneObject> btn, btnOn;
    Ref<StatGaugeIcon> speed;
  };

  void Fill(Layout& layout) override;
  void OnClickBase(int base);

  std::array<BaseButton, 3> bases;         // From first base to third.
  Ref<SceneObject> batterObj, pitcherObj;  // What the buttons do.
  Ref<SceneObject> diamond, clubLock;
};

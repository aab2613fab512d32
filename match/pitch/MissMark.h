// The exclamation mark over a pitcher who has lost his grip.
#pragma once

#include "match/control/InGameMember.h"

class MissMark : public InGameMember {
 public:
  void Init() override;
  void Show(const Ref<SceneObject>& head);
  void Hide();
};

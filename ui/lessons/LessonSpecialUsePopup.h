// Begins a master class, for which a special ticket is needed.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Label;

class LessonSpecialUsePopup : public Screen {
 public:
  void Setting(Action<> start);

 private:
  void Fill(Layout& layout) override;

  void ShowTickets();
  void OnClickStart();

  Ref<Label> UseCount, InvenCount;
  Held<> StartCallback{this};
};

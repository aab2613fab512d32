// A new coach's first page: a player of the team says hello in four lines, and leads on to the founding.
#pragma once

#include "engine/base/Enum.h"
#include "ui/lobby/LobbyBaseUI.h"

class Animator;
class Label;
class UIModelView;

class TutorialStartUI : public LobbyBaseUI {
 public:
  // STEP0 is her opening motion, which ends by itself. The next four are her lines.
  ENUM_IN_CLASS(E_START_STEP, int32_t, NONE, STEP0, STEP1, STEP2, STEP3, STEP4, END)

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  bool OnBackKey() override;

  void SetStep(E_START_STEP newStep);
  void Pose(std::string_view state, float idleType);
  Sequence Co_FlowStep0();
  void NextStepGo();
  void SkipClk();

  Ref<UIModelView> uIModel;
  Ref<SceneObject> guidObj;
  Ref<Label> lb_Guid, lb_Name;

  Ref<Animator> anim;  // Her figure's.
  E_START_STEP step = E_START_STEP::NONE;
};

// The sweeping gauge. The pitcher drags his aim, and stops it by letting go.
#pragma once

#include <array>

#include "match/control/InGameMember.h"
#include "match/pitch/GaugeRules.h"

class Animator;
class NumberUI;
class Sprite;
struct FieldTouch;

class PitcherGauge : public InGameMember {
 public:
  void Init() override { Show(false); }
  void Show(bool show);
  void Hide();  // In a while.
  void SetConsumeEffectEnable(bool enable);

  // The cursor is moving, and where it was last drawn: 0 to 1.
  bool IsSweeping() const { return IsLive() && !touchEnd; }
  float CursorPlace() const { return cursor->position.x / gaugeSize + 0.5f; }

  GaugeBands bands;

 private:
  ENUM_IN_CLASS(Caption, int8_t, Critical, Perfect, Miss, Bad)

  void Fill(Layout& layout) override;

  void SetUp();
  void HearTouches();
  void FillBars();
  Sequence TimeBarSequence();
  void SetRelease(const GaugeRelease& release);
  void SetBadBall();
  void SetResult();
  void Praise(Caption caption, NumberUI& percent, Animator& animator, const char* plain, const char* signature);
  Sequence GaugeRootHide();
  Sequence HideSequence();

  void TouchStart(const FieldTouch& touch);
  void TouchDrag(const FieldTouch& touch);
  void TouchUp(const FieldTouch& touch);
  void SetPos(Vec3 aim);

  Ref<SceneObject> gaugeRoot, cursor, criEff, consumEffObj;
  // Each reaches from an end of the gauge to the inner edge of its band.
  std::vector<Ref<Sprite>> missBars, perfectOutBars, criticalBars, perfectBars;
  std::array<Ref<SceneObject>, 4> resultObjs;  // By Caption.
  Ref<Animator> criAni, perAni;
  Ref<NumberUI> criNum, perNum;
  Ref<SceneObject> padParent, padBtnTrans;
  int gaugeSize = 480;  // The cursor's travel.

  Vec2 startPixel;
  bool touchEnd = true;
};

#include "match/pitch/PitcherGauge.h"

#include "core/CameraManager.h"
#include "core/common/Chance.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/batting/InGameOperation.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/items/InGameConsumableUI.h"
#include "match/pitch/Aim.h"
#include "match/pitch/PitchCursor.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/StrikeZone.h"
#include "model/cards/UserPitcherData.h"
#include "tables/TableManager.h"

namespace {

constexpr float StepsOfABar = 491;  // The bars are a little longer than the cursor's way.
constexpr float FrameLingers = 1, CaptionLingers = 3;

bool DrawSignatureBonus(const CurrentPitch& pitch, const UserPitcherData& card) {
  return pitch.ballData->SpecialType >= 1 &&
         Common::RandRatio(Tables().pitcherSignatureBallEffectTable.GetRateValue(card.rarity, card.level));
}

}  // namespace

SCREEN(PitcherGauge, InGameMember,
  WIDGETS(gaugeRoot, cursor, criEff, consumEffObj, missBars, perfectOutBars, criticalBars, perfectBars)
  WIDGETS(resultObjs, criAni, perAni, criNum, perNum, padParent, padBtnTrans)
  SETTINGS(gaugeSize))

void PitcherGauge::Show(bool show) {
  StopAll();
  object->SetActive(show);
  SetConsumeEffectEnable(show);
  if (!show) return InGame().pitchCursor->Hide();
  for (const Ref<SceneObject>& caption : resultObjs) caption->Hide();
  gaugeRoot->Show();
  Start(TimeBarSequence());
}

void PitcherGauge::Hide() { Start(HideSequence()); }

Sequence PitcherGauge::HideSequence() {
  co_await Seconds(CaptionLingers);
  Show(false);
}

void PitcherGauge::SetConsumeEffectEnable(bool enable) {
  consumEffObj->SetActive(enable && Consumables().CheckConsumeEffect(E_CONSUM_EFF::ROSIN));
}

// The sweep.

void PitcherGauge::SetUp() {
  const int item =
      Consumables().GetConsumEffect(ConsumableItemEffectType::ConsumableItem_PitchingCriticalRangeUp_Ratio);
  bands = GaugeBands::Of(ThePitch(), *InGame().pitcher->pitcherData, item);
  FillBars();
  criEff->Hide();

  padParent->Show();
  padParent->position = padBtnTrans->position = Vec3();
  SetPos(InGame().strikeZone->strikeCenterPosition);
  InGame().pitchCursor->Show(*ThePitch().ballData);

  HearTouches();
  PlayEffect("07_effect_throw_gauge1");
}

void PitcherGauge::HearTouches() {
  touchEnd = false;
  FieldTouches().StartOperation(
      {{this, &PitcherGauge::TouchStart}, {this, &PitcherGauge::TouchDrag}, {this, &PitcherGauge::TouchUp}});
}

void PitcherGauge::FillBars() {
  float reach = (StepsOfABar - bands.basicStep) / 2;
  const auto extend = [&reach](const std::vector<Ref<Sprite>>& bars, float steps) {
    reach += steps;
    for (const Ref<Sprite>& bar : bars) bar->amount = reach / StepsOfABar;
  };
  extend(missBars, bands.badRange / 2.0f);
  extend(perfectOutBars, bands.perfectRange / 2.0f);
  extend(criticalBars, bands.criticalRange);
  extend(perfectBars, bands.perfectRange / 2.0f);
}

Sequence PitcherGauge::TimeBarSequence() {
  SetUp();
  GaugeSweep sweep = GaugeSweep::Of(ThePitch(), *InGame().pitcher->pitcherData);
  const int passes = sweep.count;
  while (!sweep.IsOver()) {
    const float place = sweep.Advance(Clock::Current().delta);
    cursor->position = {std::max(place, 0.0f) * gaugeSize - gaugeSize / 2, 0, 0};
    if (touchEnd) {
      const GaugeRelease release = bands.ReleaseAt(place);
      const bool isOnFirstRed = release.grade == PitchingTiming::Miss && place < 0.5f && sweep.count == passes;
      if (!isOnFirstRed) co_return SetRelease(release);
      HearTouches();  // That was a tap from before the gauge.
    }
    sweep.TurnAtTheEnd();
    if (!sweep.IsOver()) co_await NextFrame();
  }
  SetBadBall();
}

// Its result.

void PitcherGauge::SetRelease(const GaugeRelease& release) {
  if (release.grade == PitchingTiming::Miss) return SetBadBall();
  CurrentPitch& pitch = ThePitch();
  pitch.timingBarStep = release.step;
  pitch.timingRate = release.rate;
  pitch.PitchTiming = release.grade;
  PlayEffect(pitch.IsWellThrown() ? "07_effect_throw_gauge2" : "07_effect_throw_gauge3");
  SetResult();
  InGame().pitcher->SetPitchingArrive();
  criEff->Show();
}

void PitcherGauge::SetBadBall() {
  touchEnd = true;
  FieldTouches().EndOperation();
  ThePitch().timingRate = 0;
  ThePitch().ballData = {};
  InGame().SetMissBall();
  SetResult();
}

void PitcherGauge::SetResult() {
  const PitchingTiming grade = ThePitch().PitchTiming;
  if (grade == PitchingTiming::Perfect) {
    Praise(Caption::Perfect, *perNum, *perAni, "PitcherG_Perfect", "PitcherG_Perfect_Allstar");
  } else if (grade == PitchingTiming::Critical) {
    Praise(Caption::Critical, *criNum, *criAni, "PitcherResult", "PitcherG_Critical_Allstar");
    Vibrate(Phone::Impact::Heavy);
  } else if (ThePitch().IsBadlyThrown()) {
    resultObjs[size_t(grade == PitchingTiming::Miss ? Caption::Miss : Caption::Bad)]->Show();
  }
  padParent->Hide();
  Start(GaugeRootHide());
}

void PitcherGauge::Praise(Caption caption, NumberUI& percent, Animator& animator, const char* plain,
                          const char* signature) {
  CurrentPitch& pitch = ThePitch();
  const Pitcher& pitcher = *InGame().pitcher;
  pitch.IsSpecialBonus = DrawSignatureBonus(pitch, *pitcher.pitcherData);
  resultObjs[size_t(caption)]->Show();
  percent.SetView(RoundHalfEven((pitcher.TimingVarRatePow() - 1) * 100));
  if (pitch.IsSpecialBonus) PlayEffect("Effect_Signature");
  animator.Play(pitch.IsSpecialBonus ? signature : plain);
}

Sequence PitcherGauge::GaugeRootHide() {
  co_await Seconds(FrameLingers);
  gaugeRoot->Hide();
}

// The aim.

void PitcherGauge::TouchStart(const FieldTouch& touch) {
  startPixel = touch.pixel;
  padParent->SetWorldPosition(ToVec3(CameraManager::UICamera()->ToWorld(touch.pixel).XY(), object->WorldPosition().z));
  padBtnTrans->position = Vec3();
}

void PitcherGauge::TouchDrag(const FieldTouch& touch) {
  if (!IsSweeping()) return;
  const Zone zone = InGame().strikeZone->Pitches();
  const Vec2 dragged = touch.pixel - startPixel;
  SetPos(Aim::Within(Aim::Dragged(zone.centre, dragged), zone.centre, zone.size / 2));
  padBtnTrans->position = ToVec3(Aim::Knob(dragged));
}

void PitcherGauge::TouchUp(const FieldTouch&) {
  if (!touchEnd) {
    touchEnd = true;
    FieldTouches().EndOperation();
  }
}

void PitcherGauge::SetPos(Vec3 aim) {
  ThePitch().pitchingArrive.arrivePos = aim;
  InGame().pitchCursor->SetPos(aim);
}

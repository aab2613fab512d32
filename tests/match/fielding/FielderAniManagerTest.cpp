#include "engine/base/Format.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "match/character/CharacterManager.h"
#include "match/character/Mood.h"
#include "match/fielding/FielderAniManager.h"
#include "samples/cards/SampleCard.h"
#include "tests/support/ClientTest.h"

namespace {

class FielderAniManagerTest : public ClientTest {
 protected:
  FielderAniManagerTest() {
    const Ref<UserPlayerData> card = SampleCard(100051);
    model = CharacterLoader::LoadCharacter(DefencePosition::SS, *card, Zez::HomeAway::Home, 1, true);
    model->Get<CharacterManager>()->SetCharacter(card, CharacterLoadType::Fielder, CharacterLoadType::Fielder);
    animator = model->Get<Animator>();
    ani = FielderAniManager::Of(model, DefencePosition::SS, false);
    ani->InitAnimation();
  }

  void Step(int steps = 1) {
    while (steps-- > 0) App::Current().Frame();
  }

  int StepsToRelease() {
    bool fired = false;
    animator->eventFired.Add({Nobody, [&](std::string event, std::string) { fired |= event == "ThrowEvent"; }});
    while (!fired && ani->m_data.m_aniFrame < 100) Step();
    animator->eventFired = {};
    return ani->m_data.m_aniFrame;
  }

  float Progress() { return animator->NormalizedTime(animator->LayerIndex("Fielder")); }

  Ref<SceneObject> model;
  Ref<Animator> animator;
  Ref<FielderAniManager> ani;
};

TEST_F(FielderAniManagerTest, ThePlannedStepsAreThoseThatTheClipsTake) {
  for (float speed : {1.0f, 2.0f}) {
    ani->SetAnimSpeed(speed);
    for (auto kind = FielderThrowType::Infielder; kind != FielderThrowType::Max; kind = FielderThrowType(+kind + 1)) {
      SCOPED_TRACE(Format("{0} at speed {1}", kind, speed));
      ani->PlayAnim(FielderAniType::Throw, +kind);
      EXPECT_NEAR(StepsToRelease(), ani->GetAniBeforeFrame(kind), 2);
      Step(ani->GetAniTotFrame(kind) - ani->m_data.m_aniFrame);
      EXPECT_NEAR(Progress(), 1, 0.06f);
    }
    for (int index = 0; index < +FielderCatchingType::Max; ++index) {
      const auto kind = FielderCatchingType(index);
      SCOPED_TRACE(Format("{0} at speed {1}", kind, speed));
      ani->PlayAnim(FielderAniType::CatchBefore, +kind);
      Step(ani->GetAniBeforeFrame(kind));
      EXPECT_NEAR(Progress(), 1, 0.12f);
      ani->PlayAnim(FielderAniType::Catch, +kind);
      Step(ani->GetAniAfterFrame(kind));
      EXPECT_NEAR(Progress(), 1, 0.12f);
    }
  }
}

TEST_F(FielderAniManagerTest, WhatPlaysAlreadyGoesOnAndIsCountedAnew) {
  ani->PlayAnim(FielderAniType::Throw, +FielderThrowType::Infielder);
  Step(10);
  const float progress = Progress();
  ani->PlayAnim(FielderAniType::Throw, +FielderThrowType::Infielder);
  EXPECT_EQ(Progress(), progress);
  EXPECT_EQ(ani->m_data.m_aniFrame, 0);

  ani->PlayAnim(FielderAniType::Throw, +FielderThrowType::Toss);
  EXPECT_EQ(Progress(), 0);

  ani->PlayAnim(FielderAniType::Run, 0.15f);
  Step(5);
  ani->PlayAnim(FielderAniType::Run, 0.12f);
  EXPECT_GT(Progress(), 0);
  EXPECT_EQ(ani->CurrentAni(FielderAniType::Run), 0.12f);
  EXPECT_EQ(ani->CurrentAni(FielderAniType::Throw), -1);
}

TEST_F(FielderAniManagerTest, HisHeadFollowsAFarBallAndLetsANearOneGo) {
  const Ref<SceneObject> ball = SceneObject::Make();
  ball->position = {10, 1, 10};
  ani->SetLookAt(true, ball);
  Step(8);
  EXPECT_LT(ani->m_data.m_lookAtWeight, 0.5f);
  Step();
  EXPECT_EQ(ani->m_data.m_lookAtWeight, 0.5f);

  ball->position = {0, 1, 2};
  Step(5);
  EXPECT_NEAR(ani->m_data.m_lookAtWeight, 0.4f, 1e-4f);
  ani->SetLookAt(false);
  Step(5);
  EXPECT_EQ(ani->m_data.m_lookAtWeight, 0);
}

TEST_F(FielderAniManagerTest, ASnapshotBringsBackWhatPlayed) {
  ani->SetCatchPosY(0.4f);
  ani->PlayAnim(FielderAniType::CatchBefore, +FielderCatchingType::DivingCatch);
  const FielderAniData snapshot = ani->Snapshot();
  model->Reshow();
  ani->InitAnimation();

  ani->Restore(snapshot);
  EXPECT_TRUE(animator->IsIn("CatchBefore", animator->LayerIndex("Fielder")));
  EXPECT_EQ(animator->GetInt("CatchType"), +FielderCatchingType::DivingCatch);
  EXPECT_EQ(animator->GetFloat("CatchPosY"), 0.4f);

  ani->Pause();
  Step(5);
  EXPECT_EQ(Progress(), 0);
  ani->Resume();
  Step();
  EXPECT_GT(Progress(), 0);
}

TEST_F(FielderAniManagerTest, WhateverHisMoodHeGetsSetForAThrowAndHisFeetShuffleOnlyAsHeStepsAside) {
  const auto mostLift = [&](bool stepsAside) {
    float lift = 0;
    for (int step = 0; step < 20; ++step) {
      ani->PlayAnim(FielderAniType::Idle, 0);
      if (stepsAside) ani->ShuffleAside(true);
      Step();
      lift = std::max(lift, model->Get<Figure>()->Bone("Bip001 L Foot")->WorldPosition().y);
    }
    return lift;
  };
  const float standing = mostLift(false);
  EXPECT_GT(mostLift(true), standing + 0.05f);
  Step(20);
  EXPECT_NEAR(mostLift(false), standing, 0.01f);

  const int layer = animator->LayerIndex("Fielder");
  for (const Mood::Feeling feeling : {Mood::Beaten, Mood::Glad}) {
    Mood::Set(model, feeling);
    mostLift(false);
    EXPECT_TRUE(animator->IsIn(feeling == Mood::Glad ? "Cheer" : "Hang", layer));
    ani->AwaitBall(false);
    Step();
    EXPECT_TRUE(animator->IsIn("AwaitThrow", layer));
    mostLift(true);
    EXPECT_TRUE(animator->IsIn("SideStep", layer)) << "he would glide";
  }
}

}  // namespace

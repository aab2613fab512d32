#include "engine/base/Numbers.h"
#include "engine/world/Particles.h"
#include "match/actors/Batter.h"
#include "match/effects/InGameGoPool.h"
#include "model/cards/UserBatterData.h"
#include "model/team/BattleTeamData.h"
#include "tables/economy/ConsumableTables.h"
#include "tests/support/MatchSkills.h"
#include "tests/support/MatchTest.h"

namespace {

class MatchEffectsTest : public MatchTest {
 protected:
  static InGameGoPool& Pool() { return *InGame().inGameGoPool; }
  static std::vector<Ref<VFXObject>> Playing() {
    return Pool().object->GetAllBelow<VFXObject>(SceneObject::Hidden::Skip);
  }
};

TEST_F(MatchEffectsTest, EffectsOfTheFieldShowWhereTheyHappenAndAreUsedAgain) {
  constexpr Vec3 Spot{3, 1, 20};
  Enter();
  EXPECT_TRUE(Playing().empty());
  const size_t made = Pool().object->GetAllBelow<VFXObject>().size();

  for (int round = 0; round < 2; ++round) {
    for (HitSpot grade : {HitSpot::Good, HitSpot::Perfect, HitSpot::Critical}) Pool().ShowContact(grade, false, Spot);
    Pool().ShowContact(HitSpot::Critical, true, Spot);
    Pool().ShowBounce(false, Spot);
    Pool().ShowFenceHit(Spot);
    Pool().ShowDust(Spot);
    EXPECT_EQ(Playing().size(), 7);
    for (const Ref<VFXObject>& effect : Playing()) EXPECT_EQ(effect->object->WorldPosition(), Spot);
    RunSeconds(1.6f);
  }
  EXPECT_EQ(Pool().object->GetAllBelow<VFXObject>().size(), made);
}

TEST_F(MatchEffectsTest, ABallKicksUpWhatItBouncesOn) {
  Enter();
  constexpr Vec3 Mound{1, 0, 18}, BasePath{10, 0, 10.5f}, Shortstop{-8, 0, 41}, Track{0, 0, 113};
  constexpr Vec3 InfieldGrass{6, 0, 22}, LeftField{-30, 0, 75}, FoulGround{30, 0, 18};
  for (const auto& [spot, clay] : {std::pair{Mound, true},
                                   {BasePath, true},
                                   {Shortstop, true},
                                   {Track, true},
                                   {InfieldGrass, false},
                                   {LeftField, false},
                                   {FoulGround, false}}) {
    Pool().ShowBounce(false, spot);
    const SceneObject& effect = *Playing().at(0)->object;
    EXPECT_EQ(effect.Find("Clay")->IsShown(), clay) << "at x " << spot.x << ", z " << spot.z;
    EXPECT_EQ(effect.Find("Grass")->IsShown(), !clay) << "at x " << spot.x << ", z " << spot.z;
    RunSeconds(1.1f);
  }
}

TEST_F(MatchEffectsTest, AHitOnTheFenceFlashesOnTheFieldsSideOfIt) {
  Enter();
  for (const Vec3 wall : {Vec3{-60, 2, 80}, Vec3{0, 1, 115}, Vec3{5, 1, -16}}) {
    Pool().ShowFenceHit(wall);
    const Vec3 flash = Playing().at(0)->object->GetBelow<Particles>()->object->WorldPosition();
    EXPECT_LT(flash.Length(), wall.Length() - 1);
    EXPECT_NEAR(flash.y, wall.y, 0.01f);
    RunSeconds(1);
  }
}

TEST_F(MatchEffectsTest, ASkillsEffectStaysOnEachPlayerUntilAllAreTakenBack) {
  constexpr int LightFeet = 123;
  Enter({.prepare = [](BattleTeamData&, BattleTeamData& other) {
    other.GetHitterData(8)->playerSkillList = {SkillOfKind(LightFeet)};
  }});
  const Ref<SceneObject> batter = InGame().GetNowBatterObject(), pitcher = InGame().GetNowPitcherObject();
  const Ref<SceneObject> first = Pool().ShowSkillEffect(batter, +SkillGraphicEffect::SkGrEff_Buff);
  const Ref<SceneObject> second = Pool().ShowSkillEffect(pitcher, +SkillGraphicEffect::SkGrEff_Buff);
  EXPECT_FALSE(Pool().ShowSkillEffect(batter, 5));
  RunSeconds(1.2f);
  EXPECT_TRUE(first->IsShown());
  EXPECT_EQ(first->Parent(), batter);
  EXPECT_EQ(second->Parent(), pitcher);

  Pool().HideSkillEffectAll();
  EXPECT_FALSE(first->IsShown());
  EXPECT_EQ(second->Parent(), Pool().object);
}

TEST_F(MatchEffectsTest, AnAbilityHasItsEffectWithoutAnyOtherSkill) {
  constexpr int LightFeet = 123;
  Enter({.prepare = [](BattleTeamData&, BattleTeamData& other) {
    const Ref<UserBatterData> batter = other.GetHitterData(8);
    batter->uniqueSkillID = SkillOfKind(LightFeet);
    batter->UniqueSkillActive = true;
  }});
  EXPECT_TRUE(Pool().ShowSkillEffect(InGame().GetNowBatterObject(), +SkillGraphicEffect::SkGrEff_Buff));
}

TEST_F(MatchEffectsTest, ThePowerSwingTiltsTowardThePitchButNotTooFar) {
  struct Case {
    HitterPosition box;
    float height, tilt;
  };
  Enter({.mySide = HomeAway::Home});
  for (const auto [box, height, tilt] :
       {Case{HitterPosition::Left, -1, -20}, Case{HitterPosition::Left, 3, 20}, Case{HitterPosition::Right, -1, 20}}) {
    Game().GetNowHitter()->hitterPos = box;
    ThePitch().pitchingArrive.arrivePos = {0, height, 0};
    Pool().ShowPowerHitEff();
    ASSERT_EQ(Playing().size(), 1);
    const SceneObject& wake = *Playing()[0]->object;
    EXPECT_NEAR(DeltaAngle(0, wake.rotation.ToEuler().z), tilt, 0.1f);
    EXPECT_EQ(wake.position.x < 0, box == HitterPosition::Left);
    RunSeconds(0.7f);
  }
}

TEST_F(MatchEffectsTest, TheBoosterRidesOnTheBatWhileItIsTicked) {
  Enter();
  const Ref<SceneObject> bat = InGame().batter->GetBatTransform();
  Pool().SetConsumItemEffect(E_CONSUM_EFF::BAT, true);
  const Ref<Particles> embers = bat->GetBelow<Particles>(SceneObject::Hidden::Skip);
  ASSERT_TRUE(embers);
  EXPECT_GT(Distance(embers->object->WorldPosition(), bat->WorldPosition()), 0.4f) << "on the barrel, not the hands";
  Pool().SetConsumItemEffect(E_CONSUM_EFF::BAT, false);
  EXPECT_FALSE(bat->GetBelow<Particles>(SceneObject::Hidden::Skip));
}

}  // namespace

/*
 * Checks object pools from the generic one up to the app-wide visual effects. Templates are filled
 * into a pool, which hands out instances by index or template and takes them back for reuse.
 * Effect pools add a warm-up that has to end first, and return their instances when the effect is
 * over. The last group loads the real effect object and follows taps and flying coins through it.
 */
#include "core/pools/GlobalGoPool.h"
#include "core/pools/JPoolManager.h"
#include "core/settings/ResourceManager.h"
#include "core/widgets/effects/ParticleMagnet.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Label.h"
#include "engine/world/Particles.h"
#include "tests/support/ClientTest.h"

class ObjectPool : public AppTest {
 protected:
  Ref<GOPool<Label>> pool = SceneObject::Make("Pool")->Add<GOPool<Label>>();
  Ref<Template> ball = Template::Parse("<label name='Ball'/>");
  Ref<Template> bat = Template::Parse("<label name='Bat'/>");
  Ref<Template> cap = Template::Parse("<label name='Cap'/>");
};

TEST_F(ObjectPool, MakesOnlyWhatIsMissingAndKeepsTheFirstCallback) {
  std::vector<bool> extended;
  // The flag late is true for an instance made by Get because the pool was empty, and false for
  // those made by Fill.
  int index = pool->Fill(ball, 1, {Nobody, [&](Ref<Label>, int, bool late) { extended.push_back(late); }});
  // The number is a total, so one is added to the one already there. The first callback stays in
  // force, and this one must not run.
  EXPECT_EQ(pool->Fill(ball, 2, {Nobody, [] { ADD_FAILURE(); }}), index);
  EXPECT_EQ(pool->Fill(ball, 1), index);
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(pool->Get(ball, true)->object->IsShown());
  EXPECT_THAT(extended, ElementsAre(false, false, true));
}

TEST_F(ObjectPool, HandsOutWhatCameBackLast) {
  int index = pool->Fill(ball, 3);
  Ref<Label> taken = pool->Get(index, true);
  // A borrower may move the object elsewhere; Return puts it back under the pool.
  taken->object->SetParent(SceneObject::Make("Elsewhere"));
  pool->Return(index, taken);
  EXPECT_EQ(taken->object->Parent(), pool->object);
  EXPECT_EQ(pool->Get(index, false), taken);
  EXPECT_FALSE(taken->object->IsActive());
}

TEST_F(ObjectPool, IndexesOutlastADestroyedEntryAndWrongOnesAreLogged) {
  for (const Ref<Template>& pattern : {ball, bat, cap}) pool->Fill(pattern, 1);
  // The order matters: entries are marked, those filled again are kept, and the rest are
  // destroyed. Only bat goes, and cap must keep index 2 because callers hold on to indexes.
  pool->PrepareDestroyObjects();
  for (const Ref<Template>& pattern : {ball, cap}) pool->Fill(pattern, 1);
  pool->DestroyUnnecessaryObjects();
  pool->StartWarmup();
  RunSeconds(0.6f);
  EXPECT_EQ(pool->object->ChildCount(), 2);
  EXPECT_EQ(pool->Get(2, true)->object->name, "Cap");

  // The cases are a negative index, one past the end, and the slot that bat left behind.
  for (auto [index, error] : {std::pair{-1, "[GOPool] Wrong cache index used"},
                              {3, "Pool Size[3], CacheIndex[3], ObjectName[Glove]"},
                              {1, "absent"}}) {
    ExpectError(error);
    EXPECT_FALSE(pool->Get(index, true, "Glove"));
  }
  ExpectError("Could not find a component Label: Base");
  // An instance without the pool's component cannot be used, so no index is given.
  EXPECT_EQ(pool->Fill(Template::Parse("<object name='Base'/>"), 1), -1);
}

TEST_F(ObjectPool, APoolOfAKindOutlastsScenesAndGrowsWhenAllAreInUse) {
  using enum E_POOLTYPE;
  EXPECT_FALSE(JPoolManager::ActivatePool(SOUND));
  JPoolManager::AddPool(SOUND, ball, 1);
  app.hierarchy->BuryScene();

  Ref<Label> first = JPoolManager::ActivatePool<Label>(SOUND);
  // The single instance is in use, so a second one is made.
  EXPECT_EQ(JPoolManager::ActivatePool(SOUND)->Path(), "Pool_SOUND/Ball");
  JPoolManager::InActivePool(SOUND, first);
  EXPECT_EQ(JPoolManager::GetActivatedPoolObjects(SOUND).size(), 1u);
  EXPECT_EQ(JPoolManager::ActivatePool<Label>(SOUND), first);
  // Counts instances in use as well as idle ones.
  EXPECT_EQ(JPoolManager::GetPoolListCnt(SOUND), 2);

  JPoolManager::ClearPool();
  // Destruction takes effect with the next frame, after which the old reference reads as empty.
  RunFrames();
  EXPECT_FALSE(first);
  EXPECT_EQ(JPoolManager::GetPoolCnt(), 0);
}

TEST_F(ObjectPool, AnEffectShorterThanTheWarmUpIsNotHandedOutTwice) {
  // The effect ends after 0.2 seconds, within the warm-up. If it came back twice, both calls below
  // would get the same object and the first position would be wrong.
  auto dust = Make<BoundEffect>(Template::Parse(
      "<BoundEffect effectMax='2'><template name='effectTemplate' is='VFXObject' playtime='0.2'/></BoundEffect>"));
  dust->Init();
  dust->StartWarmup();
  RunSeconds(0.6f);

  Ref<SceneObject> runner = SceneObject::Make("Runner");
  runner->position = {5, 0, 9};
  Ref<VFXObject> first = dust->MakeEffect({1, 2, 3}), second = dust->MakeEffect({1, 2, 3}, runner);
  EXPECT_THAT(first->object->WorldPosition(), IsNear(Vec3{1, 2, 3}));
  // With an object to follow, the effect is placed on it and not at the given point.
  EXPECT_THAT(second->object->WorldPosition(), IsNear(runner->position));
}

TEST_F(ObjectPool, AnEffectWithoutAPoolEndsByItself) {
  auto once = Make(Template::Parse("<VFXObject/>")), kept = Make(Template::Parse("<VFXObject isNotDestroy='true'/>"));
  RunSeconds(1.1f);
  EXPECT_FALSE(once);
  // isNotDestroy makes the effect switch itself off and stay in existence.
  EXPECT_FALSE(kept->IsActive());
}

class AppWideEffects : public ClientTest {
 protected:
  // The warm-up must end between 0.4 and 0.6 seconds. The tests need it finished before they take
  // effects.
  AppWideEffects() {
    pools->Init();
    RunSeconds(0.4f);
    EXPECT_FALSE(pools->CheckWarmupEnd());
    EXPECT_TRUE(RunUntil([this] { return pools->CheckWarmupEnd(); }, 0.2f));
  }
  // Despite the name of the call, the value drops as effects are taken: 40 at first, 0 with 41 in
  // use, then 41.
  static int Idle(const Ref<EffectPool>& pool) { return pool->GetMaxCache(pool->effectTemplate); }

  Ref<GlobalGoPool> pools = ResourceManager::CreateSceneObject("Effect/GlobalGoPool", false)->Get<GlobalGoPool>();
};

TEST_F(AppWideEffects, TouchMarksComeBackAndThePoolGrowsForMore) {
  EXPECT_EQ(Idle(pools->tapEffects), 40);
  // One more than the 40 prepared, so the pool has to grow, and the extra mark stays in it
  // afterwards.
  for (int i = 0; i < 41; ++i) pools->tapEffects->MakeEffect({100, 50});
  EXPECT_EQ(Idle(pools->tapEffects), 0);
  RunSeconds(1);
  EXPECT_EQ(Idle(pools->tapEffects), 41);
}

TEST_F(AppWideEffects, CoinsFlyToTheWalletAndReportTheFirstArrivalOnce) {
  constexpr Vec3 Wallet{600, 400};
  int arrivals = 0;
  pools->goldBooms->MakeEffect({-500, -200}, Wallet, {Nobody, [&] { ++arrivals; }}, 20, UI().effectTopPanel);
  Ref<ParticleMagnet> burst = UI().effectTopPanel->GetBelow<ParticleMagnet>();
  RunSeconds(0.5f);
  EXPECT_EQ(burst->particle->particles.size(), 20u);
  EXPECT_EQ(arrivals, 0);

  ASSERT_TRUE(RunUntil([&] { return arrivals > 0; }, 2));
  // The flight starts about 1253 from the wallet, so by the first arrival the whole burst must be
  // well on its way.
  for (const Particle& coin : burst->particle->particles) EXPECT_LT(Distance(coin.position, Wallet), 700);
  ASSERT_TRUE(RunUntil([&] { return !burst->object->IsActive(); }, 1));
  // Twenty coins land, but the callback runs for the first alone. The burst then returns to its
  // pool.
  EXPECT_EQ(arrivals, 1);
  EXPECT_EQ(Idle(pools->goldBooms), 3);
  EXPECT_THAT(heard, ElementsAre());
}

TEST_F(AppWideEffects, AParticleOnTheTargetArrivesWithItsSound) {
  auto magnet = Make<ParticleMagnet>(
      Template::Parse("<ParticleMagnet><particles name='particle' inWorld='true' speed='0'/></ParticleMagnet>"));
  // Start and target are the same point and the speed is 0, so there is no direction to fly in,
  // and arrival must still be noticed. Three particles lead to two sounds here.
  magnet->StartMagnet(Vec3{}, Vec3{}, {}, 3, UI().effectPanel, "Effect_Gold");
  RunFrames(3);
  EXPECT_THAT(heard, ElementsAre("Effect_Gold", "Effect_Gold"));
  EXPECT_FALSE(magnet->object->IsActive());
}

TEST_F(AppWideEffects, NothingOfThemIsLeftWhenTheTitleMakesNewOnes) {
  pools->jamBooms->MakeEffect({}, {600, 400}, {}, 5, UI().effectTopPanel);
  // Running effects hang under the panels and not under the pool object, so destroying the pools
  // must clear them there as well.
  pools->object->Destroy();
  RunSeconds(3);
  EXPECT_EQ(UI().effectPanel->ChildCount() + UI().effectTopPanel->ChildCount(), 0);
}

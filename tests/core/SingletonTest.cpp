/*
 * Checks how singletons are made, found and torn down, and how notifications, close callbacks and
 * time scale claims behave as their owners come and go. Plain singletons are made by Instance(),
 * while component ones can also come from a layout and are then found by it. Singletons and
 * handlers write to one list in the order they are called, so a single comparison shows both who
 * ran and when. An expected error has to be announced before the step that reports it.
 */
#include "core/ActionNotify.h"
#include "core/BaseContainer.h"
#include "core/Singleton.h"
#include "core/TimeScaleManager.h"
#include "engine/scene/Template.h"
#include "tests/support/AppTest.h"

namespace SingletonTests {

PerApp<std::vector<int>> heard;

// The number makes a separate type, and so a separate singleton, and is what the list receives at
// its destruction.
template <int Number>
struct Plain : BaseSingleton<Plain<Number>> {
  void Initialize() override { ++initialized; }
  void OnDestroy() override {
    heard->push_back(Number);
    BaseSingleton<Plain>::OnDestroy();
  }
  int initialized = 0;
};

struct Bank : ComponentSingleton<Bank> {
  void Initialize() override { ++initialized; }
  int initialized = 0;
  ActionNotify<int> moneyUpdate;
};
KNOWN_TO_LAYOUTS(Bank)

struct Wallet : Screen {
  // The subscription is tied to the screen being shown, so nothing here has to unsubscribe.
  void OnCreate() override { WhileShown(&Bank::moneyUpdate, &Wallet::Hear); }
  void Hear(int gold) { heard->push_back(gold); }
};

using SingletonTest = AppTest;

TEST_F(SingletonTest, PlainOnesAreTornDownLastFirstAndMadeAfresh) {
  auto first = Plain<1>::Instance();
  Plain<2>::Instance();
  EXPECT_EQ(Plain<1>::Instance(), first);
  SingletonManager::DestroyAll();
  EXPECT_THAT(*heard, ElementsAre(2, 1));
  EXPECT_NE(Plain<1>::Instance(), first);
  EXPECT_EQ(Plain<1>::Instance()->initialized, 1);
  // Only the first was asked for again, so the second is not in the list.
  EXPECT_EQ(SingletonManager::Singletons().size(), 1u);
}

TEST_F(SingletonTest, AComponentIsMadeOnceAndIsGoneForGoodWithItsObject) {
  EXPECT_EQ(Bank::Instance()->object->name, "SingletonTests.Bank");
  EXPECT_EQ(Bank::Instance()->initialized, 1);

  // A second component is refused together with its object, and the first stays the instance.
  ExpectError("SingletonTests.Bank destroyed: Twin");
  Make(Template::Parse("<object name='Twin'><Bank/></object>"))->DestroyNow();
  EXPECT_TRUE(Bank::Instance());

  ComponentSingletonManager::DestroyAll(false);
  RunFrames();
  // After the teardown Instance() gives nothing instead of making a new one, though the list still
  // has its entry.
  EXPECT_FALSE(Bank::Instance());
  EXPECT_EQ(ComponentSingletonManager::Singletons().size(), 1u);
}

TEST_F(SingletonTest, OneFromALayoutIsFoundAndInitializedWhenAskedFor) {
  auto first = Make<Bank>(Template::Parse("<Bank/>"));
  Make(Template::Parse("<Bank/>"));
  // A component from a layout stays uninitialized until Instance() finds it. That search is also
  // what reports the duplicate, and the first one made wins.
  EXPECT_EQ(first->initialized, 0);
  ExpectError("duplicated: SingletonTests.Bank");
  EXPECT_EQ(Bank::Instance(), first);
  EXPECT_EQ(first->initialized, 1);
}

TEST_F(SingletonTest, ALayoutCanHaveItInitializedAtOnce) {
  auto bank = Make<Bank>(Template::Parse("<Bank initializeOnAwake='true'/>"));
  EXPECT_EQ(bank->initialized, 1);
  EXPECT_EQ(Bank::Instance()->initialized, 1);
}

TEST_F(SingletonTest, AScreenHearsNotificationsOnlyWhileShown) {
  auto wallet = SceneObject::Make()->Add<Wallet>();
  Bank::Instance()->moneyUpdate.Notify(1);
  wallet->object->Hide();
  Bank::Instance()->moneyUpdate.Notify(2);
  wallet->object->Show();
  Bank::Instance()->moneyUpdate.Notify(3);
  wallet->object->DestroyNow();
  Bank::Instance()->moneyUpdate.Notify(4);
  EXPECT_THAT(*heard, ElementsAre(1, 3));
}

// Notify(1) reaches leaves first, whose nested Notify(2) puts 2 in the list before stays hears 1.
// Its failure does not keep stays from being called. Once the outer call ends the changes apply:
// leaves is out, and passing, which asked both to leave and to join, must not be called by
// Notify(3). The result is 2, 1, 3.
TEST_F(SingletonTest, JoinsAndLeavesWaitForTheEndOfANotificationEvenAFailedOrNestedOne) {
  ActionNotify<int> list;
  Action<int> stays{Nobody, [](int value) { heard->push_back(value); }};
  Action<int> passing{Nobody, [] { ADD_FAILURE(); }};
  Action<int> leaves{Nobody, [&](int value) {
                       if (value == 2) return;
                       list.RemoveObserver(leaves);
                       list.RemoveObserver(passing);
                       list.AddObserver(passing);
                       list.Notify(2);
                       Fail("foul");
                     }};
  list.AddObserver(leaves);
  list.AddObserver(stays);
  ExpectError("foul");
  list.Notify(1);
  list.Notify(3);
  EXPECT_THAT(*heard, ElementsAre(2, 1, 3));
}

TEST(BaseContainer, TellsOfItsEndUnlessTheApplicationQuits) {
  int closed = 0;
  {
    App app;
    App::Enter in(app);
    // The first container is destroyed by hand and reports its end. The second is still alive when
    // the application goes out of scope, and must stay silent.
    for (bool destroy : {true, false}) {
      auto container = SceneObject::Make()->Add<BaseContainer>();
      container->onCloseCallback = {Nobody, [&] { ++closed; }};
      if (destroy) container->object->DestroyNow();
    }
  }
  EXPECT_EQ(closed, 1);
}

TEST_F(SingletonTest, OnlyTheHolderOfTheHighestClaimSetsTheTimeScale) {
  using namespace TimeScaleManager;
  auto owner = SceneObject::Make(), other = SceneObject::Make();
  SetTimeScaleType(SCALETYPE::DEFENCECAMERA, owner);
  SetTimeScaleType(SCALETYPE::HITBLUR, other);
  // HITBLUR, held by the other object, outranks this claim, so 0.5 is not applied. The other
  // cannot end a claim that is not its own, and the game speed of 2 has to wait too, which leaves
  // the scale at 1.
  SetTimeScaleValue(SCALETYPE::DEFENCECAMERA, 0.5f, owner);
  EndTimeScaleType(SCALETYPE::DEFENCECAMERA, other);
  SetGameSpeedScale(2);
  EXPECT_EQ(app.clock.timeScale, 1);

  SetTimeScaleType(SCALETYPE::DEFENCETOUCH, other);
  other->DestroyNow();
  // The holder is already destroyed, so the claim is ended with an empty owner. The game speed set
  // earlier then takes effect.
  EndTimeScaleType(SCALETYPE::DEFENCETOUCH, {});
  EXPECT_TRUE(ScaleAble());
  EXPECT_EQ(app.clock.timeScale, 2);
}

}  // namespace SingletonTests

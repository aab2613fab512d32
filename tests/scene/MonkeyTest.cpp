// Hooks and sequences that show, hide, move, destroy, start and stop at random. Whatever they do, every component
// must hear a life that makes sense.
#include "engine/scene/Scenes.h"
#include "tests/support/AppTest.h"

namespace {

class Monkey;

// Shared by the monkeys of one run. It has to outlive their App, since even their destructors
// count themselves out here.
struct Troop {
  void Misbehave();
  Ref<Monkey> Recruit(const Ref<SceneObject>& parent);
  Ref<Monkey> Anyone();

  std::vector<Ref<Monkey>> members;
  int pranksLeft = 0;  // Pranks set off further pranks.
  int inMemory = 0;
};

class Monkey : public Component {
 public:
  static inline Troop* troop = nullptr;

  Monkey() { ++troop->inMemory; }
  ~Monkey() override {
    --troop->inMemory;
    EXPECT_TRUE(released);
  }

  Sequence Co_Fidget(int steps) {
    // Its destructor runs whether the sequence finishes or is cut off, so pranks also strike while
    // the engine is taking a sequence down.
    struct Farewell {
      ~Farewell() { troop->Misbehave(); }
    } farewell;
    for (int step = 0; step < steps; ++step) {
      troop->Misbehave();
      const Wait waits[] = {NextFrame(), Seconds(0.03f), NextFixedStep(), EndOfFrame()};
      co_await waits[App::Current().random.Range(0, 4)];
      EXPECT_TRUE(object) << "a sequence outlived the showing of its object";
      EXPECT_TRUE(object->IsShown()) << "a sequence outlived the showing of its object";
    }
  }

  // Between calls of the engine.
  void ExpectAtRest() const {
    const Ref<SceneObject>& parent = object->Parent();
    EXPECT_EQ(object->IsShown(), object->IsActive() && (!parent || parent->IsShown()));
    EXPECT_EQ(showing, object->IsShown() && IsEnabled());
    EXPECT_FALSE(destroyed) << "it survived its OnDestroy";
    EXPECT_TRUE(!showing || countdown) << "a hiding that it was not told of has ended its countdown";
  }

  Running fidget;

 private:
  // Never ends by itself. If countdown has ended while showing is still true, the engine hid the
  // object without calling OnHide.
  Sequence Co_Countdown() {
    while (true) co_await Seconds(1);
  }

  // In these hooks exchange sets a flag and returns its old value, so a second call fails the
  // test. Flags are set before the pranks, which may set off the next hook at once. Only ready
  // comes after them, to catch an OnShow that interrupts OnCreate.
  void OnCreate() override {
    EXPECT_FALSE(std::exchange(created, true) || released);
    troop->Misbehave();
    ready = true;
  }
  void OnShow() override {
    EXPECT_TRUE(ready) << "OnShow came before the end of OnCreate";
    EXPECT_FALSE(std::exchange(showing, true) || destroyed);
    Restart(countdown, Co_Countdown());
    troop->Misbehave();
  }
  void OnStart() override {
    EXPECT_FALSE(std::exchange(started, true));
    OnFrame();
  }
  void OnFrame() override {
    EXPECT_TRUE(started);
    EXPECT_TRUE(showing);
    EXPECT_TRUE(object->IsShown());
    troop->Misbehave();
  }
  void OnHide() override {
    EXPECT_TRUE(std::exchange(showing, false));
    EXPECT_FALSE(destroyed) << "OnHide came after OnDestroy";
    troop->Misbehave();
  }
  // Sequences must have ended by now, hence the test of countdown. A monkey that was never created
  // must not get here.
  void OnDestroy() override {
    EXPECT_TRUE(created);
    EXPECT_FALSE(showing);
    EXPECT_FALSE(countdown);
    EXPECT_FALSE(std::exchange(destroyed, true) || released);
    troop->Misbehave();
  }
  // The last call before the destructor. A monkey that was never shown arrives with created and
  // destroyed both false, which is also in order.
  void Release() override {
    EXPECT_EQ(destroyed, created) << "it went without its OnDestroy";
    EXPECT_FALSE(std::exchange(released, true));
  }

  Running countdown;
  bool created = false, ready = false, showing = false, started = false, destroyed = false, released = false;
};

using Prank = void (*)(Monkey& one, Monkey& other);

constexpr Prank Pranks[] = {
    [](Monkey& one, Monkey&) { one.object->Show(); },
    [](Monkey& one, Monkey&) { one.object->Root()->Show(); },
    [](Monkey& one, Monkey&) { one.object->Hide(); },
    [](Monkey& one, Monkey&) { one.object->Reshow(); },
    [](Monkey& one, Monkey&) { one.SetEnabled(!one.IsEnabled()); },
    [](Monkey& one, Monkey&) { one.object->SetParent({}); },
    [](Monkey& one, Monkey& other) {
      // Moving an object under its own descendant would throw, so that pair is passed over.
      if (!other.object->IsWithin(*one.object)) one.object->SetParent(other.object);
    },
    [](Monkey& one, Monkey&) { one.object->Destroy(); },
    [](Monkey& one, Monkey&) { one.object->DestroyNow(); },
    [](Monkey& one, Monkey&) { Scenes::Current().End({one.object}); },
    [](Monkey& one, Monkey&) { one.Remove(); },
    [](Monkey& one, Monkey&) { Monkey::troop->Recruit(one.object); },
    [](Monkey& one, Monkey&) { Monkey::troop->members.push_back(one.object->Add<Monkey>()); },
    [](Monkey& one, Monkey&) { one.Restart(one.fidget, one.Co_Fidget(3)); },
    [](Monkey& one, Monkey&) { one.fidget.Stop(); },
};

// Also one that is destroyed, as long as it is in memory.
Ref<Monkey> Troop::Anyone() {
  // The upper bound of Range is excluded, so members must not be empty. Get() is asked because the
  // Ref of a destroyed monkey already tests false.
  Ref<Monkey> chosen = members[App::Current().random.Range(0, static_cast<int>(members.size()))];
  return chosen.Get() && chosen->object.Get() ? chosen : nullptr;
}

Ref<Monkey> Troop::Recruit(const Ref<SceneObject>& parent) {
  // Under a visible parent, Add runs hooks and their pranks at once, so the recruit may be
  // destroyed before it joins the members.
  Ref<Monkey> recruit = SceneObject::Make("", parent)->Add<Monkey>();
  return members.emplace_back(recruit);
}

void Troop::Misbehave() {
  Random& random = App::Current().random;
  // Each round goes on with a chance of one half. The count drops before the prank runs, because
  // its hooks come back here and draw on the same budget; that is what ends the recursion.
  while (pranksLeft > 0 && random.Range(0, 2) == 0) {
    --pranksLeft;
    Ref<Monkey> one = Anyone(), other = Anyone();
    if (one.Get() && other.Get()) Pranks[random.Range(0, static_cast<int>(std::size(Pranks)))](*one, *other);
  }
}

void Romp(Troop& troop, uint64_t seed) {
  constexpr size_t Few = 6;  // So that they get in each other's way.
  App app({.seed = seed});
  App::Enter in(app);
  for (int frame = 0; frame < 30 && !testing::Test::HasFailure(); ++frame) {
    // No pranks while the troop is filled up, or recruits could vanish as fast as they come.
    troop.pranksLeft = 0;
    while (troop.members.size() < Few) troop.Recruit(troop.members.empty() ? nullptr : troop.Anyone()->object);
    troop.pranksLeft = 12;
    troop.Misbehave();
    app.Frame();
    std::erase(troop.members, nullptr);
    for (const Ref<Monkey>& monkey : troop.members) monkey->ExpectAtRest();
  }
  // The App closes after this line and its hooks still play pranks. With no members there would be
  // nobody to choose from, so the budget is then zero.
  troop.pranksLeft = troop.members.empty() ? 0 : 12;  // For the closing of the App.
}

TEST(MonkeyTest, EveryLifeKeepsItsOrderWhateverHooksAndSequencesDo) {
  // Every random choice comes from the App's generator, so the traced seed is enough to repeat a
  // failing run.
  for (uint64_t seed = 1; seed <= 200 && !HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    Troop troop;
    Monkey::troop = &troop;
    Romp(troop, seed);
    EXPECT_EQ(troop.inMemory, 0);
  }
}

}  // namespace

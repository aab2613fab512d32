/*
 * Follows objects from creation to release and checks which hooks they hear, and in what order.
 * Most tests hang a small action on a Probe's hook, so that a change strikes in the middle of
 * another one, and then compare the trace. Destroy takes effect at the end of a frame, so tests
 * run frames before they look at the result. A Ref that tests false means a destroyed object;
 * Get() returning null means that its memory is gone too.
 */
#include "engine/base/Assets.h"
#include "engine/scene/Hierarchy.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Scenes.h"
#include "tests/scene/Probe.h"

// Lets the scene files further down use Probe as an element.
KNOWN_TO_LAYOUTS(Probe)

namespace {

using LifeTest = AppTest;

TEST_F(LifeTest, ASubtreeIsShownThenCreatedThenToldSo) {
  auto parent = Probe::Hidden("p");
  auto child = SceneObject::Make("c", parent->object)->Add<Probe>();
  auto hidden = Probe::Hidden("h", parent->object);
  // The whole subtree counts as shown before the first OnCreate runs, so a parent can rely on its
  // children being visible there.
  parent->on["create"] = [&] { EXPECT_TRUE(child->object->IsShown()); };
  EXPECT_EQ(Probe::Take(), "");

  parent->object->Show();
  // Showing what is already shown tells nobody anything.
  parent->object->Show();
  EXPECT_EQ(Probe::Take(), "p.create c.create p.show c.show");
  RunFrames(2);
  EXPECT_EQ(Probe::Take(), "p.start c.start");
  // Reshow repeats hide and show, but not create and start, which a component hears once.
  parent->object->Reshow();
  RunFrames();
  EXPECT_EQ(Probe::Take(), "p.hide c.hide p.show c.show");
}

// Hidden before its turn, a hears nothing at all. Hidden in its own OnCreate, b hears neither show
// nor hide, because it was never told that it was shown.
TEST_F(LifeTest, WhatOnCreateHidesHearsNothingMore) {
  auto parent = Probe::Hidden("p");
  auto first = SceneObject::Make("a", parent->object)->Add<Probe>();
  auto second = SceneObject::Make("b", parent->object)->Add<Probe>();
  parent->on["create"] = [&] { first->object->Hide(); };
  second->on["create"] = [&] { second->object->Hide(); };
  parent->object->Show();
  RunFrames();
  EXPECT_EQ(Probe::Take(), "p.create b.create p.show p.start");
}

TEST_F(LifeTest, SwitchingAComponentRunsOnlyItsOwnHooks) {
  auto parent = Probe::Ready("p");
  auto child = Probe::Ready("c", parent->object);
  parent->notesFrames = true;
  parent->SetEnabled(false);
  RunFrames();
  parent->SetEnabled(true);
  // The child hears nothing, as its object stays visible. The frame in between leaves no word
  // either, since a component that is switched off gets no frame hooks.
  EXPECT_EQ(Probe::Take(), "p.hide p.show");
}

TEST_F(LifeTest, MovingRunsHooksOnlyWhenVisibilityChanges) {
  auto probe = Probe::Ready("p");
  auto shown = SceneObject::Make(), hidden = SceneObject::Make();
  hidden->Hide();
  shown->position = {10, 0, 0};
  shown->rotation = Quat::Euler({0, 90, 0});
  shown->scale = Vec3::One * 2;
  probe->object->position = {1, 2, 3};

  probe->object->SetParent(shown);
  EXPECT_EQ(Probe::Take(), "");
  // The probe keeps its place in the world: its point (0, 0, 1) still lies at (1, 2, 4). Had it
  // kept its local values, the parent's scale would have doubled the height of 2 to 4.
  EXPECT_THAT(probe->object->WorldMatrix().Point({0, 0, 1}), IsNear(Vec3{1, 2, 4}));
  probe->object->SetParent(hidden);
  EXPECT_EQ(Probe::Take(), "p.hide");
  // The probe is now a child of hidden, so this would close a ring.
  EXPECT_THROW(hidden->SetParent(probe->object), Failure);
}

TEST_F(LifeTest, DestructionWaitsForTheEndOfTheFrameAndGoesParentFirst) {
  auto parent = Probe::Ready("p");
  auto lent = Probe::Ready("lent", parent->object);
  auto child = Probe::Ready("c", parent->object);
  auto other = Probe::Ready("other");
  Ref<Probe> next;
  // While p is being destroyed, one child is moved out and survives, an outsider is added and goes
  // in the same frame, and a new object stays.
  parent->on["destroy"] = [&] {
    EXPECT_TRUE(parent->object->IsActive());
    lent->object->SetParent({});
    other->object->Destroy();
    next = Probe::Hidden("next");
  };

  parent->object->Destroy();
  parent->object->Destroy();
  EXPECT_TRUE(parent);
  EXPECT_TRUE(Scenes::Current().Find("c"));
  RunFrames();
  // The whole subtree is hidden before the first OnDestroy, so lent has been told to hide and is
  // shown again once it has left.
  EXPECT_EQ(Probe::Take(), "p.hide lent.hide c.hide p.destroy lent.show c.destroy other.hide other.destroy");
  EXPECT_FALSE(parent || child || other);
  EXPECT_TRUE(lent);
  EXPECT_TRUE(next);
  EXPECT_THROW(child->notesFrames = true, Failure);
}

TEST_F(LifeTest, ADelayedDestructionAlsoMeetsAHiddenObject) {
  auto hidden = Probe::Hidden("h"), early = Probe::Ready("e");
  hidden->object->DestroyAfter(0.1f);
  early->object->DestroyAfter(0.1f);
  // The delayed destruction is still pending and later finds nothing to do: e is hidden and
  // destroyed once.
  early->object->DestroyNow();
  EXPECT_FALSE(early);
  RunFrames(4);
  EXPECT_TRUE(hidden);
  // The fifth frame of 0.02 s completes the 0.1 s. The trace has no word of h, because what was
  // never shown was never created and so hears no OnDestroy.
  RunFrames();
  EXPECT_FALSE(hidden);
  EXPECT_EQ(Probe::Take(), "e.hide e.destroy");
}

TEST_F(LifeTest, ARemovedComponentLeavesItsObject) {
  auto probe = Probe::Ready("p");
  auto object = probe->object;
  probe->Remove();
  RunFrames(2);
  EXPECT_EQ(Probe::Take(), "p.hide p.destroy");
  EXPECT_TRUE(object);
  EXPECT_FALSE(object->Get<Probe>());
}

TEST_F(LifeTest, AnAnswerRunsToItsEndAfterItsScreenHasClosed) {
  auto screen = Probe::Ready("screen");
  auto label = Probe::Ready("label", screen->object);
  int gold = 0;
  // The pending timer keeps screen and label in memory, and inside its action they can be used as
  // if they were alive. Rows and components added to them there hear no hooks.
  app.After(Clock::Span(1), {screen, [&] {
                               label->object->name = "lost";
                               label->object->Parent()->Show();
                               SceneObject::Make("row", label->object)->Add<Probe>();
                               label->object->Add<Probe>();
                               gold += 100;
                             }});
  screen->object->Destroy();
  RunSeconds(0.5f);
  EXPECT_FALSE(screen || label);
  Probe::Take();
  RunSeconds(0.5f);
  EXPECT_EQ(gold, 100);
  EXPECT_EQ(Probe::Take(), "");
  EXPECT_EQ(label.Get(), nullptr);
}

TEST_F(LifeTest, AFailingHookEndsOnlyItself) {
  ExpectError("absent");
  auto first = Probe::Ready("a"), second = Probe::Ready("b");
  int frames = 0;
  first->on["frame"] = [] { Ref<Probe>()->notesFrames = true; };
  second->on["frame"] = [&] { ++frames; };
  RunFrames(2);
  EXPECT_EQ(frames, 2);
}

TEST_F(LifeTest, OnePressOfTheBackKeyIsUsedOnce) {
  auto dialog = Probe::Ready("dialog"), older = Probe::Ready("older"), top = Probe::Ready("top"),
       page = Probe::Ready("page");
  dialog->HearBackKey(BackKeyLevel::Dialog);
  older->HearBackKey(BackKeyLevel::Popup);
  top->HearBackKey(BackKeyLevel::Popup);
  page->HearBackKey(BackKeyLevel::Page);
  app.hierarchy->OfferBackKey();
  dialog->object->Hide();
  top->usesBackKey = false;
  // The hidden dialog is not asked. Of the two popups the later listener comes first, declines,
  // and passes the press on to older; page is never reached.
  app.hierarchy->OfferBackKey();
  EXPECT_EQ(Probe::Take(), "dialog.back dialog.hide top.back older.back");
}

TEST_F(LifeTest, ASceneTakesWhatItCreatesOnItsWayOutWithIt) {
  Assets::Temporary next("Next.scene", "<scene><Probe name='new'/><Probe name='too'/></scene>"),
      more("More.scene", "<scene><Probe name='more'/></scene>");
  auto kept = Probe::Ready("kept"), first = Probe::Ready("a"), second = Probe::Ready("b");
  kept->object->KeepAcrossScenes();
  Ref<SceneObject> popup, singleton;
  // Things made while the scene leaves still belong to it: popup goes too, though its parent is
  // kept, and only the singleton stays. The second request for Next does not load it twice.
  first->on["destroy"] = [&] {
    popup = SceneObject::Make("popup", kept->object);
    singleton = SceneObject::Make("singleton");
    singleton->KeepAcrossScenes();
    Scenes::Current().Load("Next");
  };

  Scenes::Current().Load("Next");
  Scenes::Current().Load("More", LoadSceneMode::Additive);
  // Load only makes a request; nothing happens before the next frame.
  EXPECT_EQ(Probe::Take(), "");
  RunFrames(3);
  EXPECT_EQ(Probe::Take(),
            "a.hide b.hide a.destroy b.destroy new.create too.create new.show too.show more.create more.show "
            "new.start too.start more.start");
  EXPECT_TRUE(kept);
  EXPECT_TRUE(singleton);
  EXPECT_FALSE(popup);
  EXPECT_EQ(Scenes::Current().active, "Next");

  ExpectError("no scene");
  Scenes::Current().Load("Missing");
  RunFrames();
  EXPECT_TRUE(Scenes::Current().Find("new"));
}

// A busy screen: everything knows everything else, and something is always about to call it.
class Busy : public Component {
 public:
  // Counts the instances in memory, destroyed or not.
  static inline int alive = 0;
  Busy() { ++alive; }
  ~Busy() override { --alive; }

  // A string of 100 characters needs memory of its own, so a sequence that is never released loses
  // that as well. The wait lasts while count is odd; Hear changes that, adding 2 does not.
  Sequence Co_Count(std::string onTheHeap) {
    while (true) {
      co_await While([self = Self(this), onTheHeap] { return self->count % 2 == 1; });
      co_await Seconds(0.1f);
      other->count += 2;
    }
  }
  void Hear() { ++other->count; }
  // Makes new objects during the clearing away, and these have to go too.
  void OnDestroy() override { SceneObject::Make("farewell")->Add<Component>(); }

  Ref<Busy> other;
  Action<> handler;
  int count = 0;
};

TEST(AppLife, NothingIsLeftOfAThousandBusyObjects) {
  Assets::Temporary empty("Void.scene", "<scene/>");
  // The first round clears the objects by changing the scene while the App lives on; the second
  // leaves them to the end of the App, so its count is checked only after the loop.
  for (bool byLoad : {true, false}) {
    App app;
    App::Enter in(app);
    Event<> changed;
    std::vector<Ref<Busy>> all;
    for (int i = 0; i < 1000; ++i) {
      // Every tenth object is a root and the others hang under an earlier one: 7 goes under 3. The
      // push comes before other is set because object 0 refers to itself.
      auto busy = SceneObject::Make("", i % 10 ? all[i / 2]->object : Ref<SceneObject>())->Add<Busy>();
      all.push_back(busy);
      busy->other = all[i / 3];
      busy->handler = {busy, [busy] { busy->Hear(); }};
      busy->Start(busy->Co_Count(std::string(100, 'x')));
      changed.Add({busy, &Busy::Hear});
      app.After(Clock::Span(0.02f * (i % 20)), busy->handler);
    }
    for (int frame = 0; frame < 5; ++frame) app.Frame();
    if (!byLoad) continue;
    Scenes::Current().Load("Void");
    for (int frame = 0; frame < 20; ++frame) {
      app.Frame();
      // The event still lists its listeners after they are destroyed, and calling it must do no
      // harm.
      changed();
    }
    EXPECT_EQ(Busy::alive, 0);
  }
  EXPECT_EQ(Busy::alive, 0);
}

}  // namespace

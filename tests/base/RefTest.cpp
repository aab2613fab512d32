/*
 * Checks who keeps an object alive and what happens to those who use it afterwards, through Ref,
 * Weak, Action and Pending. The Event and Guard tests then ask that a failing handler is reported
 * without stopping the caller, and that the report points at the right line. Expected errors are
 * announced with ExpectError before the call that raises them.
 */
#include <thread>

#include "engine/base/CallStack.h"
#include "tests/support/Test.h"

namespace {

struct Team;
struct Card {
  virtual ~Card() = default;
  // Weak because Team holds its cards by Ref: two strong references would keep each other alive
  // for good.
  Weak<Team> team;
};
struct PitcherCard : Card {};
struct Team {
  int bonus = 3;
  List<Ref<Card>> cards;
};

struct Counter : Object {
  void Count() { ++count; }
  void Add(int amount) { count += amount; }
  int count = 0;
};

TEST(Ref, ThrowsWhenAbsentAndCastsToAbsent) {
  EXPECT_THROW(Ref<Team>()->bonus = 1, Failure);
  Ref<Card> card = New<PitcherCard>();
  EXPECT_EQ(card.As<PitcherCard>(), card);
  EXPECT_FALSE(New<Card>().As<PitcherCard>());
}

TEST(Ref, AWeakDoesNotKeepItsOwner) {
  auto card = New<Card>();
  {
    // The one strong reference to the team. It ends with the block, and the weak ones in the cards
    // must then read as absent.
    auto team = New<Team>();
    team->cards = {card, New<Card>()};
    for (auto& member : team->cards) member->team = team;
    EXPECT_EQ(card->team->bonus, 3);
  }
  EXPECT_FALSE(card->team);
  EXPECT_THROW(card->team->bonus = 1, Failure);
}

TEST(Ref, AThrowingConstructorLeaksNothing) {
  struct Broken {
    Broken() { Fail("no"); }
    // Initialised before the constructor's body fails, and too long for the string's inner buffer,
    // so there is heap memory to give back as well as the object's own.
    std::string text = std::string(100, 'x');
  };
  EXPECT_THROW(New<Broken>(), Failure);
}

#if __has_feature(address_sanitizer)
TEST(Ref, EndsTheProgramOnAnotherThread) {
  EXPECT_DEATH(std::thread([team = New<Team>()] { team->bonus = 4; }).join(), "another thread");
}
#endif

TEST(Action, MethodsEqualTheirLikeAndLambdasOnlyTheirCopies) {
  auto one = New<Counter>(), other = New<Counter>();
  Action<int> add{one, &Counter::Add};
  EXPECT_EQ(add, Action<int>(one, &Counter::Add));
  EXPECT_NE(add, Action<int>(other, &Counter::Add));
  EXPECT_NE(add, Action<int>(one, &Counter::Count));
  auto nothing = [] {};
  Action<> lambda{one, nothing};
  EXPECT_EQ(lambda, Action<>(lambda));
  // Wrapping the same lambda a second time gives an unequal action. To compare or remove one
  // later, keep a copy of the Action itself.
  EXPECT_NE(lambda, Action<>(one, nothing));
}

TEST(Action, OnlyAPendingOneKeepsItsOwner) {
  int calls = 0;
  auto owner = New<Counter>();
  Action<> action{owner, [&] { ++calls; }};
  // Holds the owner, so the call after owner is cleared still counts. Once pending is cleared too,
  // the counter is gone and action() does nothing, which leaves calls at 1.
  Pending<> pending = action;
  owner = {};
  pending();
  pending = {};
  action();
  EXPECT_EQ(calls, 1);
}

TEST(Action, AHandlerMayReplaceItself) {
  Action<> slot;
  std::string seen;
  // The handler empties the slot it is running from and then reads its captured text. The running
  // call must keep the capture alive until it returns, or seen would be read from freed memory.
  slot = {Nobody, [&, text = std::string(100, 'x')] {
            slot = {};
            seen = text;
          }};
  slot();
  EXPECT_EQ(seen.size(), 100u);
}

TEST(Event, AListenerThatFailsDoesNotStopTheOthers) {
  Event<int> scored;
  int heard = 0;
  scored.Add({Nobody, [] { Fail("a slip"); }});
  scored.Add({Nobody, [&](int runs) { heard += runs; }});
  ExpectError("a slip");
  scored(2);
  EXPECT_EQ(heard, 2);
}

TEST(Event, ChangesDuringACallCountAfterwards) {
  auto counter = New<Counter>();
  Event<int> event;
  // Removes one of the two Adds while the event is running. Both still hear the 1, which gives 2;
  // the next call reaches the one that is left, although it is removed meanwhile, and 2 + 10 gives
  // 12.
  event.Add({Nobody, [&] { event.Remove({counter, &Counter::Add}); }});
  event.Add({counter, &Counter::Add});
  event.Add({counter, &Counter::Add});
  event(1);
  EXPECT_EQ(counter->count, 2);
  event(10);
  EXPECT_EQ(counter->count, 12);
}

// Optimised too, where the compiler would like to make one of such accesses.
TEST(Guard, AnErrorNamesWhatWasAbsentAndItsLine) {
  Ref<Counter> first = New<Counter>(), second, third;
  ExpectError("An absent (anonymous namespace)::Counter was used");
  int line = 0;
  const auto use = [&] {
    first->count = 1;
    // Must stay directly above the access through second, as it records the next line's number.
    // That access is the first to fail, between two others of the same shape.
    line = __LINE__ + 1;
    second->count = 2;
    third->count = 3;
  };
  EXPECT_FALSE(Guard(use));
  EXPECT_THAT(CallStack::Describe(CallStack::OfLastThrow()), HasSubstr("RefTest.cpp:" + std::to_string(line)));
}

}  // namespace

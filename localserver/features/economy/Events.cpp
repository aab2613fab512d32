/*
 * Decides from the calendar which events are on today, and tells and pays the reward event of
 * league wins. The telling, the payment and the choice of boxes all ask RunningRewardEvent, so
 * they agree on the event. A daily allowance counts the paid wins of a limited event, and once it
 * is used up the event no longer counts as running that day.
 */
#include "localserver/features/economy/Events.h"

#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {
namespace {

// Numbers the day within its cycle from 1. If the cycle starts on day 700, day 702 is 702 - 700 +
// 1 = 3, and the event is on if Days contains 3.
bool HasEvent(const EventDays& event, Period day) {
  const Period cycle = Period::At(event.Every, day.Start());
  return event.Days.Contains(day.number - Period::At(Cycle::Day, cycle.Start()).number + 1);
}

Allowance PaidWins(const RewardEvent& event) { return {"WinsOfRewardEvent", Cycle::Day, event.Wins}; }

// The first event in the order of the calendar wins. One that has used up its wins is passed over,
// so a later one may take its place on the same day.
const RewardEvent* RunningRewardEvent(Call& call) {
  for (const RewardEvent& event : Events().RewardEvents) {
    if (event.AreOn(call) && (event.Wins == 0 || PaidWins(event).Left(call) > 0)) return &event;
  }
  return nullptr;
}

int32_t ValueOf(Call& call, const RewardEvent& event) {
  if (event.Type != RewardEventType::Gold) return event.Value;
  // For gold the value is a percentage of the class's win gold: 50 with a WinGold of 2000 gives
  // 1000. Multiplying before dividing keeps the fraction until the end, where it is dropped.
  return Tables().classTable.Get(+call.account->Kept<Career>()->Class)->WinGold * event.Value / 100;
}

}  // namespace

bool EventDays::AreOn(Call& call) const { return HasEvent(*this, Current(call, Cycle::Day)); }

TimeSpan EventDays::UntilChange(Call& call) const {
  constexpr int LongestCycle = 28;
  Period day = Current(call, Cycle::Day);
  const bool isOn = HasEvent(*this, day);
  // Steps to the first day that differs from today. An event on all days, or on none, never
  // differs, so the bound ends the loop and the countdown then runs to 28 days ahead.
  for (int days = 0; days < LongestCycle && HasEvent(*this, day) == isOn; ++days) ++day.number;
  return Countdown(call.now, day.Start());
}

Ref<RewardEventData> RewardEventOf(Call& call) {
  const RewardEvent* event = RunningRewardEvent(call);
  if (!event) return nullptr;
  const auto told = New<RewardEventData>(RewardEventData{.RemainTime = event->UntilChange(call),
                                                         .Resource = event->Resource,
                                                         .InfoId = +event->Info,
                                                         .EventType = event->Type,
                                                         .EventValue = ValueOf(call, *event)});
  if (event->Wins > 0) told->RemainValue = PaidWins(*event).Left(call);
  return told;
}

Prize PayRewardEvent(Call& call) {
  const RewardEvent* event = RunningRewardEvent(call);
  // A box event pays nothing here and uses up none of its wins; its boxes come from
  // BoxesOfRewardEvent.
  if (!event || event->Type == RewardEventType::Box) return Gold(0);
  const int32_t value = ValueOf(call, *event);
  const Prize extra = event->Type == RewardEventType::Gem ? Gems(value) : Gold(value);
  Grant(call, {extra});
  // Used only after the value is settled and granted. RunningRewardEvent has already seen that a
  // win is left.
  if (event->Wins > 0) PaidWins(*event).Use(call, Result::InvalidTime);
  return extra;
}

List<int32_t> BoxesOfRewardEvent(Call& call) {
  const RewardEvent* event = RunningRewardEvent(call);
  return event ? event->RewardBoxBasicIds : List<int32_t>();
}

}  // namespace LocalServer

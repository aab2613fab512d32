// What is special on some days. ServerEvents.xml explains the numbers.
#pragma once

#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Prize.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "tables/SysMessageType.h"

namespace LocalServer {

// Days that come again and again.
struct EventDays {
  bool AreOn(Call& call) const;
  // To the end of those that are on, else to the next.
  TimeSpan UntilChange(Call& call) const;

  Cycle Every = Cycle::Week;
  List<int32_t> Days;  // From 1.
  FIELDS(Every, Days)
};

struct RewardEvent : EventDays {
  RewardEventType Type{};
  int32_t Value{};
  int32_t Wins{};  // 0 for all.
  Text Resource;
  SysMessageType Info{};
  List<int32_t> RewardBoxBasicIds;  // By tier.
  FIELDS_AFTER(EventDays, Type, Value, Wins, Resource, Info, RewardBoxBasicIds)
};

struct PickEvent : EventDays {
  float Xp = 1;
  FIELDS_AFTER(EventDays, Xp)
};

struct EventCalendar {
  static constexpr char File[] = "ServerEvents";

  List<RewardEvent> RewardEvents;
  PickEvent DailyPick;
  EventDays Adverts, MatchItems;
  FIELDS(RewardEvents, DailyPick, Adverts, MatchItems)
};

inline const EventCalendar& Events() { return Content<EventCalendar>(); }

// The one that runs. Absent without any, and once it has paid for all of the day's wins.
Ref<RewardEventData> RewardEventOf(Call& call);
// What it adds to a league win, in gold or gems; none of either without such an event.
Prize PayRewardEvent(Call& call);
// Those that it brings, by tier. Empty unless it is about boxes.
List<int32_t> BoxesOfRewardEvent(Call& call);

}  // namespace LocalServer

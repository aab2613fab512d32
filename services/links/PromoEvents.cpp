/*
 * Fetches the list of events and opens the caller's window for one of them at a time. The handler
 * given to the window either goes on to the next index or stores a hiding time and stops.
 * CheckPromoEvents reads that time before it asks the server. onFinished runs when the list ends,
 * is hidden or cannot be had.
 */
#include "services/links/PromoEvents.h"

#include "engine/base/Format.h"
#include "engine/device/Store.h"
#include "engine/scene/Clock.h"
#include "net/web/WebClient.h"
#include "protocol/modes/NoticeMessages.h"

namespace Vastel::PromoEvents {
namespace {

using Events = List<Ref<ZezGame::EventItem>>;

// Holds UTC ticks as a decimal number. The top bit, which makes it negative, says that they stand for a local time.
constexpr char HiddenUntilKey[] = "EventDoNotShowUntil";
// Just the top bit, so an OR sets the mark and masking with the complement removes it.
constexpr int64_t LocalTimeMark = INT64_MIN;

bool AreHidden() {
  // A missing or unreadable entry counts as zero, a time long past, so the events are shown.
  int64_t stored = ParseInt64(Store::Current().GetText(HiddenUntilKey)).value_or(0);
  DateTime until{stored & ~LocalTimeMark};
  return until <= DateTime::Max() && Clock::Current().utc < until;
}

void HideUntilMidnight() {
  const Clock& clock = Clock::Current();
  // The coming local midnight, turned back into UTC because AreHidden compares with UTC. At an
  // offset of nine hours, midnight is stored as 15:00 UTC.
  DateTime midnight = clock.Local().Date() + TimeSpan::FromHours(24);
  Store::Current().SetText(HiddenUntilKey, std::to_string((midnight - clock.localOffset).ticks | LocalTimeMark));
}

}  // namespace

void CheckPromoEvents(OnOpenPromoEventWindow onOpenPromoEventWindow, OnFinishedDelegate onFinished) {
  if (AreHidden()) return onFinished();
  auto answered = [=](ErrorCode error, Events events) {
    // A refusal becomes an empty list, which ShowEvents finishes at once.
    ShowEvents(error == ErrorCode::SUCCESS ? events : Events(), 0, onOpenPromoEventWindow, onFinished);
  };
  WebClient::GetInstance()->RequestEventsList({Nobody, answered}, onFinished);
}

void ShowEvents(Events events, int eventIndex, OnOpenPromoEventWindow onOpenPromoEventWindow,
                OnFinishedDelegate onFinished) {
  if (eventIndex >= events.Count()) return onFinished();
  auto closed = [=](bool doNotShowAgainToday) {
    if (!doNotShowAgainToday) return ShowEvents(events, eventIndex + 1, onOpenPromoEventWindow, onFinished);
    HideUntilMidnight();
    onFinished();
  };
  onOpenPromoEventWindow(events[eventIndex]->Image, events[eventIndex]->Uri, {Nobody, closed});
}

}  // namespace Vastel::PromoEvents

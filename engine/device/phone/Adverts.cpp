/*
 * Calls are noted at once, while the results of loading and showing reach listeners of `happened`
 * later. Loading fills a single slot, which showing empties before the scripted events start, so
 * each showing needs a load of its own.
 */
#include "engine/device/phone/Adverts.h"

namespace Phone {

void Adverts::Initialise(const std::string& key, const std::string& userId) {
  Note("Adverts.Initialise", {userId});
  Tell({AdvertEvent::Initialised});
}

void Adverts::Load(const std::string& unit) {
  Note("Adverts.Load", {unit});
  Later([this, unit] {
    // Read when the load ends, not when it was asked for. A failed load leaves an earlier unit
    // ready.
    if (available) loadedUnit = unit;
    happened(available ? AdvertEvent::Loaded : AdvertEvent::LoadFailed);
  });
}

void Adverts::Show(const std::string& unit, const std::string& placement) {
  Note("Adverts.Show", {unit, placement});
  if (!IsReady(unit)) return Tell({AdvertEvent::DisplayFailed});
  loadedUnit.reset();
  Tell(showing);
}

void Adverts::FetchAdvertisingId(Action<AdvertisingId> answer) {
  Note("Adverts.FetchAdvertisingId");
  AnswerLater(answer, advertisingId);
}

// Raises the first event and passes the rest on to itself. With the default list and a `length` of
// 5 s, Rewarded comes 5 s after Displayed, and Closed follows without a further wait.
void Adverts::Tell(std::vector<AdvertEvent> events, TimeSpan wait) {
  if (events.empty()) return;
  App::Current().After(wait, {this, [this, events] {
                                const bool isUp = events.front() == AdvertEvent::Displayed;
                                Tell({events.begin() + 1, events.end()}, isUp ? length : TimeSpan());
                                happened(events.front());
                              }});
}

}  // namespace Phone

/*
 * Keeps a component's hooks and sequences in step with whether it is shown. ShowOrHideIfDue
 * compares the wanted state with `live` and acts only on a change, so it can be called after
 * anything that might matter.
 */
#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/App.h"
#include "engine/scene/Hierarchy.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scheduler.h"

void Component::SetEnabled(bool on) {
  enabled = on;
  ShowOrHideIfDue();
}

Running Component::Start(Sequence sequence) {
  Running place;
  Restart(place, std::move(sequence));
  return place;
}

void Component::Restart(Running& place, Sequence sequence) {
  // A stopped sequence's locals may themselves start one in this place.
  while (place) place.Stop();
  // Asked after the stopping, since the ended sequence's locals may have hidden or ended this.
  if (!IsShown()) return;
  auto job = New<Job>(Job{std::move(sequence)});
  place = Running(job);
  std::erase_if(sequences, [](const Running& old) { return !old; });
  sequences.push_back(place);
  // The first step comes last, so that it finds itself in its place and in the list if it stops or
  // restarts there.
  App::Current().scheduler->Step(job);
}

void Component::StopAll() {
  // They stay listed meanwhile: the locals of one may, as they end, destroy this or start another.
  for (const Running& running : std::vector(sequences)) running.Stop();
  std::erase_if(sequences, [](const Running& old) { return !old; });
}

void Component::Remove() { App::Current().hierarchy->Doom(Self(this)); }

void Component::WhileShown(std::function<void(bool)> change) {
  // A watcher added while this is already live would otherwise miss the current showing.
  if (live) change(true);
  watchers.push_back(std::move(change));
}

void Component::HearBackKey(BackKeyLevel level) {
  backKeyLevel = level;
  App::Current().hierarchy->AddBackKeyListener(Self(this));
}

bool Component::IsShown() const { return !ending && object && object->IsShown(); }

void Component::CreateIfDue() {
  if (created || !IsShown()) return;
  // `created` is set beforehand so that OnCreate cannot run twice; `creating` holds OnShow back
  // until it is done.
  created = creating = true;
  Guard([&] { OnCreate(); });
  creating = false;
}

void Component::ShowOrHideIfDue() {
  bool wanted = created && !creating && enabled && IsShown();
  if (wanted == live) return;
  // Changed before anyone is told, so a nested call from a hook compares with the new state.
  live = wanted;
  if (wanted) {
    App::Current().hierarchy->CameAlive(*this);
    TellWatchers();
    Guard([&] { OnShow(); });
  } else {
    App::Current().hierarchy->WentQuiet(*this);
    TellWatchers();
    Guard([&] { OnHide(); });
  }
}

void Component::TellWatchers() {
  for (auto& watcher : watchers) Guard([&] { watcher(live); });
}

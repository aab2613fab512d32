/*
 * Drives one client through its frames and owns its services and timers. Frame moves the clock,
 * then starts newcomers, runs timers and goes through the phases in a fixed order; in each phase
 * the services' actions run before the hierarchy's components. Services are made on demand, and
 * are ended in reverse order when the App closes.
 */
#include "engine/scene/App.h"

#include "engine/base/Log.h"
#include "engine/scene/Hierarchy.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Scheduler.h"

App::App(Options options)
    : options(std::move(options)),
      random(this->options.seed),
      scheduler(std::make_unique<Scheduler>(clock)),
      hierarchy(std::make_unique<Hierarchy>()) {}

App::~App() {
  Enter in(*this);
  // Set first, so that whatever ends below can no longer add actions or timers.
  closing = true;
  hierarchy->Close();
  scheduler->Clear();
  timers.clear();
  services = {};
  hierarchy->FreeAll();
  while (!slotsByAge.empty()) {
    size_t youngest = slotsByAge.back();
    slotsByAge.pop_back();
    // The slot is marked gone before its Pin is let go, so a service that is asked for again while
    // it ends fails in Reserve.
    Slot ending = std::exchange(slots[youngest], {.gone = true});
  }
}

void App::Frame(TimeSpan elapsed) {
  if (inFrame) Fail("A frame cannot run inside a frame");
  Enter in(*this);
  inFrame = true;
  clock.Advance(elapsed);

  Get<Scenes>().FinishLoads();
  hierarchy->StartNewcomers();
  RunTimers();
  Run(Phase::Network);
  Run(Phase::Input);
  hierarchy->StartNewcomers();
  // Runs not at all or several times: 50 ms at normal speed give two steps and leave 10 ms for
  // later frames.
  while (clock.TakeFixedStep()) {
    Run(Phase::FixedStep);
    scheduler->Resume(Scheduler::Queue::FixedStep);
    Run(Phase::FixedAnimate);
  }
  Run(Phase::Frame);
  scheduler->Resume(Scheduler::Queue::Frame);
  Run(Phase::Animate);
  Run(Phase::LateFrame);
  Run(Phase::Cameras);
  Run(Phase::Draw);
  scheduler->Resume(Scheduler::Queue::EndOfFrame);
  hierarchy->EndFrame();
  inFrame = false;
}

void App::SetPaused(bool nowPaused) {
  if (paused == nowPaused) return;
  paused = nowPaused;
  Enter in(*this);
  hierarchy->TellPause(nowPaused);
  pauseChanged(nowPaused);
}

void App::During(Phase phase, Action<> action) {
  if (!closing) services[static_cast<int>(phase)].emplace_back(std::move(action));
}

void App::After(TimeSpan realTime, Action<> action) {
  if (!closing) timers.push_back({&Clock::realTime, clock.realTime + realTime, clock.frame, std::move(action)});
}

void App::AfterGameTime(TimeSpan gameTime, Action<> action) {
  if (!closing) timers.push_back({&Clock::gameTime, clock.gameTime + gameTime, clock.frame, std::move(action)});
}

void App::Run(Phase phase) {
  auto& actions = services[static_cast<int>(phase)];
  // Counts afresh and runs a copy, because an action may add another to this phase and so move the
  // list.
  for (size_t i = 0; i < actions.size(); ++i) Guard(Pending<>(actions[i]));
  hierarchy->Run(phase);
}

void App::RunTimers() {
  std::vector<Pending<>> due;
  std::erase_if(timers, [&](const Timer& timer) {
    // A timer set earlier in this very frame waits for the next, even with a span of 0.
    if (timer.setInFrame == clock.frame || clock.*timer.clock < timer.due) return false;
    due.push_back(timer.action);
    return true;
  });
  // Run only after the list is settled, as an action may set new timers.
  for (const Pending<>& action : due) Guard(action);
}

size_t App::NewSlot() {
  static size_t count = 0;
  return count++;
}

void App::Reserve(size_t slot) {
  if (slots.size() <= slot) slots.resize(slot + 1);
  if (slots[slot].gone) Fail("The App is closing, and this service is gone already");
}

void App::Fill(size_t slot, void* value, Life* life) {
  slots[slot] = {value, Pin(life)};
  // Listed once made, so a service that another's constructor asked for counts as older and
  // outlives it.
  slotsByAge.push_back(slot);
}

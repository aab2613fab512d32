// One client: its clock, its scene and everything that a process-wide variable would hold. Several can live in one
// process and take turns; only the main thread has a current one.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Phase.h"

class Hierarchy;
class Scheduler;

class App {
 public:
  struct Options {
    std::string dataFolder;  // Where settings and local files are kept; in memory when empty.
    uint64_t seed = 1;
  };

  // Makes an App the current one for a while: App::Enter in(second);
  class Enter {
   public:
    explicit Enter(App& app) : before(std::exchange(current, &app)) {}
    Enter(const Enter&) = delete;
    ~Enter() { current = before; }

   private:
    App* before;
  };

  App() : App(Options{}) {}
  explicit App(Options options);
  App(const App&) = delete;
  // Ends the scene, then the services, youngest first.
  ~App();

  static App& Current() {
    if (!current) [[unlikely]] {
      Fail("This thread has no current App");
    }
    return *current;
  }

  // Runs one frame, as the current App, after that much real time.
  void Frame(TimeSpan elapsed = Clock::FixedStep);

  // Going to the background and coming back.
  void SetPaused(bool paused);
  // Asks whoever runs the frames to stop.
  void Quit() { quitRequested = true; }
  bool IsClosing() const { return closing; }

  // The App's one T, made at first use: the engine's services (Input, Store, Scenes).
  template <class T>
  T& Get() {
    static const size_t slot = NewSlot();
    return At<T>(slot, [] { return New<T>(); });
  }

  // For services: runs in that phase of every frame, before the components.
  void During(Phase phase, Action<> action);
  // Runs once, in the network phase of a later frame: the first at or after that much real or game time.
  void After(TimeSpan realTime, Action<> action);
  void AfterGameTime(TimeSpan gameTime, Action<> action);

  const Options options;
  Clock clock;
  Random random;
  Event<bool> pauseChanged;  // After the components have heard it.
  bool quitRequested = false;

  // The engine's own.
  const std::unique_ptr<Scheduler> scheduler;
  const std::unique_ptr<Hierarchy> hierarchy;

 private:
  template <class>
  friend class PerApp;

  struct Slot {
    void* value = nullptr;
    Pin keep;
    bool gone = false;
  };

  struct Timer {
    TimeSpan Clock::*clock;
    TimeSpan due;
    int64_t setInFrame;
    Pending<> action;
  };

  template <class T, class Make>
  T& At(size_t slot, Make make) {
    if (slot < slots.size() && slots[slot].value) [[likely]] {
      return *static_cast<T*>(slots[slot].value);
    }
    Reserve(slot);
    Ref<T> made = make();
    Fill(slot, made.Get(), made.GetLife());
    if constexpr (requires { made->OnMade(); }) made->OnMade();  // Unlike the constructor, it may hand out Actions.
    return *made;
  }

  static size_t NewSlot();
  void Reserve(size_t slot);
  void Fill(size_t slot, void* value, Life* life);
  void Run(Phase phase);
  void RunTimers();

  static inline thread_local App* current = nullptr;
  std::vector<Slot> slots;
  std::vector<size_t> slotsByAge;
  std::array<std::vector<Pending<>>, PhaseCount> services;
  std::vector<Timer> timers;
  bool paused = false;
  bool inFrame = false;
  bool closing = false;
};

// A static variable, once for each App:  static inline PerApp<int> width{2000};  then  *width = 1600;
template <class T>
class PerApp {
 public:
  PerApp() = default;
  template <class First>
  explicit PerApp(First first) : make([first] { return New<T>(first); }) {}

  T& operator*() const {
    return App::Current().At<T>(slot, [this] { return make ? make() : New<T>(); });
  }
  T* operator->() const { return &**this; }

 private:
  size_t slot = App::NewSlot();
  std::function<Ref<T>()> make;
};

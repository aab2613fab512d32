// What gives a scene object its behaviour. It belongs to the scene: a Ref finds it and never keeps it.
#pragma once

#include <functional>
#include <type_traits>
#include <vector>

#include "engine/base/Action.h"
#include "engine/scene/Phase.h"
#include "engine/scene/Sequence.h"

class Layout;
class SceneObject;

// Who hears the back key first: the highest level, and there the newest.
enum class BackKeyLevel : uint8_t {
  None,
  Page,
  Popup,
  Barrier,  // the wait indicator and loading screens, which swallow it
  Dialog,   // of the phone's services
};

class Component : public Object {
 public:
  // Switching it off and on runs its own OnHide and OnShow. Its sequences go on.
  void SetEnabled(bool on);
  bool IsEnabled() const { return enabled; }
  // Between its OnShow and its OnHide.
  bool IsLive() const { return live; }

  // Runs a sequence at once up to its first wait. Hiding the object, or a parent, ends it for good. On a hidden object
  // nothing starts.
  Running Start(Sequence sequence);
  // Ends what runs in that place and starts the new one there. When its first step restarts too, the newest stays.
  void Restart(Running& place, Sequence sequence);
  void StopAll();

  // Takes just this component off its object, at the end of the frame.
  void Remove();

  // The hooks, in the order of a life. Only the engine calls them.
  virtual void OnCreate() {}  // Once, inside the call that first shows the object.
  virtual void OnShow() {}    // Each time it becomes visible, or is switched on.
  virtual void OnStart() {}   // Once, before its first frame: after its opener has filled it.
  virtual void OnMoved() {}   // While it is shown, its object or one above has got another parent.
  virtual void OnNetwork() {}
  virtual void OnFixedStep() {}
  virtual void OnFixedAnimate() {}
  virtual void OnFrame() {}
  virtual void OnAnimate() {}
  virtual void OnLateFrame() {}
  virtual void OnCameras() {}  // Before it is drawn: also in the frame before OnStart, if it was shown late.
  virtual bool OnBackKey() { return false; }  // True uses the press up. See HearBackKey.
  virtual void OnPause(bool paused) {}
  virtual void OnQuit() {}
  virtual void OnHide() {}
  virtual void OnDestroy() {}  // Only if OnCreate has run. It may create, destroy and move things.
  virtual void Release() {}    // Always, last of all: lets go of pictures, sounds and the like.

  // Names the members that a layout fills: see Layout.h.
  virtual void Fill(Layout&) {}

  Ref<SceneObject> object;

  // The base of Held: a member that is told when the component has been destroyed.
  class Holding {
   public:
    explicit Holding(Component& keeper) : keeper(keeper), next(std::exchange(keeper.holdings, this)) {}
    Holding(const Holding&) = delete;
    virtual void LetGo() = 0;

    Component& keeper;
    Holding* const next;
  };

 protected:
  // Said once in OnCreate: observes a notification of a singleton whenever this is shown, if the singleton exists.
  //   WhileShown(&LobbyController::mailUpdate, &MailBoxListPop::Refresh);
  template <class Holder, class Notification, class Observer, class... Values>
  void WhileShown(Notification Holder::*notification, void (Observer::*method)(Values...)) {
    typename Notification::Observer observer{static_cast<Observer*>(this), method};
    WhileShown([=, holder = Ref<Holder>()](bool shown) mutable {
      if (shown) holder = Holder::Instance();
      if (!holder) return;
      if (shown) {
        ((*holder).*notification).AddObserver(observer);
      } else {
        ((*holder).*notification).RemoveObserver(observer);
      }
    });
  }
  // Called with true before each OnShow and with false before each OnHide.
  void WhileShown(std::function<void(bool shown)> change);

  // From now on OnBackKey is asked whenever this is shown.
  void HearBackKey(BackKeyLevel level);

  // Within a phase, lower orders run first, then older components. Set it in the constructor.
  int frameOrder = 0;

 private:
  friend class Hierarchy;
  friend class SceneObject;

  // A frame visits only the components whose class has a hook for the phase.
  template <class T>
  static constexpr uint16_t PhasesOf() {
    using Inherited = void (Component::*)();
#define PHASE_BIT(phase, Hook) \
  (!requires { requires std::is_same_v<decltype(&T::Hook), Inherited>; } << static_cast<int>(Phase::phase))
    return PHASE_BIT(Network, OnNetwork) | PHASE_BIT(FixedStep, OnFixedStep) | PHASE_BIT(FixedAnimate, OnFixedAnimate) |
           PHASE_BIT(Frame, OnFrame) | PHASE_BIT(Animate, OnAnimate) | PHASE_BIT(LateFrame, OnLateFrame) |
           PHASE_BIT(Cameras, OnCameras);
#undef PHASE_BIT
  }

  bool IsShown() const;
  void CreateIfDue();
  void ShowOrHideIfDue();
  void TellWatchers();

  std::vector<Running> sequences;
  std::vector<std::function<void(bool)>> watchers;
  Holding* holdings = nullptr;
  uint64_t serial = 0;
  uint16_t phases = 0;
  BackKeyLevel backKeyLevel = BackKeyLevel::None;
  bool enabled = true;
  bool created = false;
  bool creating = false;  // inside OnCreate
  bool live = false;
  bool started = false;
  bool listed = false;  // in the lists of its phases
  bool ending = false;
  bool toldOfEnd = false;
};

// Work that spans frames, as a coroutine:
//
//   Sequence BatterView::Co_BatterBoxSet() {
//     co_await Seconds(enterTime);
//     co_await While([this] { return !turnStarted; });
//     co_await Co_StepIn();
//   }
//
// A sequence is a method or a function, never a lambda, and takes its parameters by value. What must be undone when it
// is cut off is a Finally. An exception goes on in the sequence that awaits; uncaught, it ends the
// chain and is logged once. Component::Start runs one.
#pragma once

#if !defined(__clang__)
#error "Build with clang: g++ 12 frees the values that a lambda captures twice in co_await."
#endif

#include <coroutine>
#include <exception>
#include <functional>
#include <span>
#include <string_view>
#include <utility>

#include "engine/base/Ref.h"

struct Wait {
  enum class Kind : uint8_t { Frames, Seconds, RealSeconds, While, FixedStep, EndOfFrame };

  Kind kind = Kind::Frames;
  float amount = 1;
  std::function<bool()> holds;
};

inline Wait NextFrame() { return {}; }
inline Wait Frames(int count) { return {Wait::Kind::Frames, static_cast<float>(count)}; }
// Of game time. It ends in the first frame at or after its time; 0 seconds still cost a frame.
inline Wait Seconds(float seconds) { return {Wait::Kind::Seconds, seconds}; }
inline Wait RealSeconds(float seconds) { return {Wait::Kind::RealSeconds, seconds}; }
// Tested at once, then once a frame.
inline Wait While(std::function<bool()> holds) { return {Wait::Kind::While, 0, std::move(holds)}; }
// Taken during a fixed step, it ends in the next one.
inline Wait NextFixedStep() { return {Wait::Kind::FixedStep}; }
// After drawing, before destruction.
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame}; }

struct Job;

// A sequence that was started. It may be forgotten, copied, or stopped at any time, also from inside.
// Awaiting it waits for its end: for ever, if it is stopped.
class Running {
 public:
  Running() = default;
  explicit Running(Ref<Job> job) : job(std::move(job)) {}

  // Neither ended nor stopped.
  explicit operator bool() const;
  // It ran to its end.
  bool IsDone() const;
  // One that is running just now goes on to its next wait.
  void Stop() const;

 private:
  Ref<Job> job;
};

class [[nodiscard]] Sequence {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Sequence() = default;
  Sequence(Sequence&& other) noexcept : handle(std::exchange(other.handle, {})) {}
  ~Sequence() {
    if (handle) handle.destroy();
  }
  Sequence& operator=(Sequence&& other) noexcept {
    Sequence taken(std::move(other));
    std::swap(handle, taken.handle);
    return *this;
  }

  // The scheduler's side. Runs to the next wait and gives it; null at the end. Throws what nobody caught.
  Wait* Resume();

 private:
  explicit Sequence(Handle handle) : handle(handle) {}

  Handle handle;
};

struct Sequence::promise_type {
  promise_type() = default;
  // A method's object outlasts its sequence, whichever component runs it.
  template <std::derived_from<Object> Maker, class... Parameters>
  promise_type(Maker& object, Parameters&...) : maker(object.Object::life) {}

  struct Waiting {
    bool over;
    bool await_ready() const { return over; }
    void await_suspend(Handle) const {}
    void await_resume() const {}
  };

  struct Entering {
    Sequence inner;
    bool await_ready() const { return !inner.handle; }
    std::coroutine_handle<> await_suspend(Handle outer);
    void await_resume();
  };

  struct Leaving {
    bool await_ready() const noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle ending) const noexcept;
    void await_resume() const noexcept {}
  };

  Sequence get_return_object() { return Sequence(innermost = Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  Leaving final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }

  Waiting await_transform(Wait next);
  Waiting await_transform(Running other);
  Entering await_transform(Sequence inner) { return {std::move(inner)}; }

  Pin maker;
  Handle outer;
  promise_type* outermost = this;
  std::exception_ptr error;
  // Of the whole chain; kept by the outermost.
  Handle innermost;
  Wait wait;
};

// A sequence outlives the call that makes it, and with that whatever a reference, a view or a lambda's captures lean
// on.
template <class T>
inline constexpr bool OutlivesCall = !std::is_reference_v<T>;
template <class Character>
inline constexpr bool OutlivesCall<std::basic_string_view<Character>> = false;
template <class Element, size_t Extent>
inline constexpr bool OutlivesCall<std::span<Element, Extent>> = false;

template <class... Parameters>
inline constexpr bool SuitsASequence = (OutlivesCall<Parameters> && ...);
// A method's object comes first, and is held.
template <std::derived_from<Object> Maker, class... Parameters>
inline constexpr bool SuitsASequence<Maker&, Parameters...> = (OutlivesCall<Parameters> && ...);

template <class... Parameters>
struct std::coroutine_traits<Sequence, Parameters...> {
  static_assert(SuitsASequence<Parameters...>,
                "A sequence is a function or a method of an Object, and takes no reference, string_view or span");
  using promise_type = Sequence::promise_type;
};

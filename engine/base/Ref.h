// Ref<T> refers to something that lives elsewhere, and throws when that is absent.
//
// A record lives as long as a Ref to it. A scene object or component belongs to the scene: a Ref finds it and never
// keeps it. Once destroyed it reads as absent, yet it can still be used while a Pin holds its memory.
// Counts are plain integers: only the main thread touches a Ref, and AddressSanitizer's builds see to that.
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <new>
#include <type_traits>
#include <utility>

#include "engine/base/Failure.h"

// Stands in front of everything that New makes, and outlasts it until the last handle is gone.
struct alignas(16) Life {
  uint32_t refs = 0;
  uint32_t weaks = 0;
  uint32_t pins = 0;
  uint32_t size = 0;
  bool inScene = false;    // The scene ends it, whatever the counts say.
  bool destroyed = false;  // Reads as absent.
  bool ended = false;      // Its destructor has run.
  void (*destruct)(void* thing) = nullptr;

#if __has_feature(address_sanitizer)
  void* const thread = __builtin_thread_pointer();
  void CheckThread() const {
    if (thread != __builtin_thread_pointer()) EndOnOtherThread();
  }
  [[noreturn]] static void EndOnOtherThread();
#else
  void CheckThread() const {}
#endif

  static Life* Allocate(size_t size);
  void* Thing() { return this + 1; }

  // Runs the destructor. The caller holds a Ref meanwhile.
  void End();
  void AddRef() {
    CheckThread();
    ++refs;
  }
  void DropRef() {
    CheckThread();
    if (--refs == 0) LastRefGone();
  }
  void DropWeak() {
    if (--weaks == 0) FreeIfUnused();
  }

 private:
  void LastRefGone();
  void FreeIfUnused();
};

// The base of whatever owns callbacks or sequences, or hands out Refs to itself. Plain records need no base.
class Object {
 public:
  Object() = default;
  Object(const Object&) {}
  Object& operator=(const Object&) { return *this; }
  virtual ~Object() = default;

  // Set by New, after the constructor has run.
  Life* life = nullptr;
};

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* thing, Life* life) : thing(thing), life(life) {
    if (life) life->AddRef();
  }
  Ref(const Ref& other) : Ref(other.thing, other.life) {}
  Ref(Ref&& other) noexcept : thing(std::exchange(other.thing, nullptr)), life(std::exchange(other.life, nullptr)) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : Ref(other.Get(), other.GetLife()) {}
  ~Ref() {
    if (life) life->DropRef();
  }

  // Not by value and swap, here or below: in a template, clang 16 never destroys the temporary of `x = {}`.
  Ref& operator=(const Ref& other) { return *this = Ref(other); }
  Ref& operator=(Ref&& other) noexcept {
    Ref taken(std::move(other));
    std::swap(thing, taken.thing);
    std::swap(life, taken.life);
    return *this;
  }

  explicit operator bool() const { return life && !life->destroyed; }
  T& operator*() const { return *operator->(); }
  T* operator->() const {
    if (!life || life->ended) [[unlikely]] {
      Absent();
    }
    life->CheckThread();
    return thing;
  }

  // The same thing as another kind; absent when it is something else.
  template <class U>
  Ref<U> As() const {
    U* other = dynamic_cast<U*>(Get());
    return other ? Ref<U>(other, life) : Ref<U>();
  }

  // The very same thing, or both absent. Same(a, b) of Records.h compares contents.
  template <class U>
  bool operator==(const Ref<U>& other) const {
    return life == other.GetLife() || (!*this && !other);
  }
  bool operator==(std::nullptr_t) const { return !*this; }

  // Null when there is nothing in memory.
  T* Get() const { return life && !life->ended ? thing : nullptr; }
  Life* GetLife() const { return life; }

 private:
  // The optimiser would merge the calls of a function's accesses into one, and so lose their lines.
  [[noreturn, gnu::cold, gnu::noinline, clang::nomerge]] static void Absent() { FailAbsent(__PRETTY_FUNCTION__); }

  T* thing = nullptr;
  Life* life = nullptr;
};

// Points back to an owner without keeping it alive: a card's team.
template <class T>
class Weak {
 public:
  Weak() = default;
  Weak(std::nullptr_t) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Weak(const Ref<U>& owner) : thing(owner.Get()), life(owner.GetLife()) {
    if (life) ++life->weaks;
  }
  Weak(const Weak& other) : thing(other.thing), life(other.life) {
    if (life) ++life->weaks;
  }
  ~Weak() {
    if (life) life->DropWeak();
  }

  Weak& operator=(const Weak& other) {
    Weak copy(other);
    std::swap(thing, copy.thing);
    std::swap(life, copy.life);
    return *this;
  }

  explicit operator bool() const { return life && !life->destroyed; }
  Ref<T> Lock() const { return life && !life->ended ? Ref<T>(thing, life) : Ref<T>(); }
  Ref<T> operator->() const { return Lock(); }
  Life* GetLife() const { return life; }

 private:
  T* thing = nullptr;
  Life* life = nullptr;
};

// Says that something is waiting to call a thing: its memory stays, and that of everything destroyed with it.
class Pin {
 public:
  Pin() = default;
  explicit Pin(Life* life) : life(life) {
    if (!life) return;
    ++life->pins;
    life->AddRef();
  }
  Pin(const Pin& other) : Pin(other.life) {}
  Pin(Pin&& other) noexcept : life(std::exchange(other.life, nullptr)) {}
  ~Pin() {
    if (!life) return;
    --life->pins;
    life->DropRef();
  }

  Pin& operator=(const Pin& other) {
    Pin copy(other);
    std::swap(life, copy.life);
    return *this;
  }

 private:
  Life* life = nullptr;
};

template <class T, class... Arguments>
Ref<T> New(Arguments&&... arguments) {
  static_assert(alignof(T) <= alignof(Life));
  Life* life = Life::Allocate(sizeof(T));
  Ref<T> made(static_cast<T*>(life->Thing()), life);  // Frees the memory if the constructor throws.
  T* thing = new (life->Thing()) T(std::forward<Arguments>(arguments)...);
  life->destruct = [](void* memory) { static_cast<T*>(memory)->~T(); };
  if constexpr (std::is_base_of_v<Object, T>) thing->Object::life = life;
  return made;
}

// A Ref to an object from inside one of its methods, the constructor excepted.
template <std::derived_from<Object> T>
Ref<T> Self(T* object) {
  if (!object->Object::life) Fail("This object was not made by New, or is still in its constructor");
  return Ref<T>(object, object->Object::life);
}

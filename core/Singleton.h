// Not called by the game: DestroyAll, OnStarted.
// The bases of the client's managers. Each has one instance in the current App, made when it is first asked for.
// One that half the game asks for is compiled once: `extern template class` behind it, `template class` in its source.
#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/App.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Screen.h"

class ISingleton : public Object {
 public:
  virtual void OnDestroy() = 0;
};

class IComponentSingleton : public Screen {
 public:
  virtual void InitializeSingleton() = 0;
  virtual void DestroySingleton() { object->Destroy(); }

  void Fill(Layout& layout) override;

  // Set by a layout: it becomes the instance as soon as it is created.
  bool initializeOnAwake = false;

 protected:
  static std::string FullName(const std::type_info& type);
};

// What was made, oldest first, so that a restart can tear it all down.
namespace SingletonManager {
std::vector<Ref<ISingleton>>& Singletons();
void DestroyAll();
}  // namespace SingletonManager

namespace ComponentSingletonManager {
std::vector<Ref<IComponentSingleton>>& Singletons();
void DestroyAll(bool clear);
void OnStarted();
}  // namespace ComponentSingletonManager

// A plain object. After its OnDestroy the next Instance() makes a fresh one.
template <class T>
class BaseSingleton : public ISingleton {
 public:
  static Ref<T> Instance() {
    if (!*instance) {
      // It is the instance already while it sets itself up: Initialize may ask for it.
      Ref<T> made = *instance = New<T>();
      static_cast<BaseSingleton&>(*made).Initialize();
      SingletonManager::Singletons().push_back(made);
    }
    return *instance;
  }

  virtual void Initialize() {}

  void OnDestroy() override {
    Ref<T> ending = std::exchange(*instance, {});
    std::erase(SingletonManager::Singletons(), ending);
  }

 private:
  static inline PerApp<Ref<T>> instance;
};

// A component that outlasts scene loads. Once its object is destroyed, Instance() is absent for good.
// A derived class with an OnCreate or OnDestroy of its own calls this one's.
template <class T>
class ComponentSingleton : public IComponentSingleton {
 public:
  static Ref<T> Instance() {
    State& current = *state;
    if (current.applicationIsQuitting) return {};
    if (!current.instance && !App::Current().IsClosing()) FindOrMake();
    return current.instance;
  }

  static bool IsValidInstance() { return bool(state->instance); }
  static bool IsQuitting() { return state->applicationIsQuitting || App::Current().IsClosing(); }
  static void ForceApplicationQuittingTrue() { state->applicationIsQuitting = false; }  // sic
  static void ForceApplicationQuittingFalse() { state->applicationIsQuitting = true; }
  static void DontDestroyOnRestart() { std::erase(ComponentSingletonManager::Singletons(), state->instance); }

  virtual void Initialize() {}
  void InitializeSingleton() override { state->applicationIsQuitting = false; }

  void OnCreate() override {
    if (initializeOnAwake) Become(Self(static_cast<T*>(this)));
    object->KeepAcrossScenes();
  }

  void OnDestroy() override {
    // While the App closes, others still use the instance on their way out.
    if (!state->instance || App::Current().IsClosing()) return;
    if (state->instance->object != object)
      return Log::Error(FullName(typeid(T)) + " destroyed: " + object->Root()->name);
    *state = {.applicationIsQuitting = true};
  }

 private:
  struct State {
    Ref<T> instance;
    bool applicationIsQuitting = false;
  };

  static void FindOrMake() {
    std::vector<Ref<T>> found = Scenes::Current().FindAll<T>();
    if (found.size() > 1) Log::Error("[ComponentSingleton] duplicated: " + FullName(typeid(T)));
    Ref<T> first = found.empty() ? SceneObject::Make(FullName(typeid(T)))->template Add<T>() : found.front();
    // Its OnCreate may have asked for the instance already.
    if (!state->instance) Become(first);
  }

  static void Become(const Ref<T>& component) {
    state->instance = component;
    ComponentSingletonManager::Singletons().push_back(component);
    static_cast<ComponentSingleton&>(*component).Initialize();
  }

  static inline PerApp<State> state;
};

// Hands out objects that were made from templates ahead of their use, and takes them back. It grows without limit.
// Each template has an entry; its place is its cache index, which never changes.
#pragma once

#include <algorithm>
#include <deque>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/TypeName.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Template.h"

template <class T>
class GOPool : public Screen {
 public:
  // Hears of every new object: with its cache index, and whether it was made because none was idle.
  using AwakeCallback = Action<Ref<T>, int, bool>;

  static constexpr float WarmupSeconds = 0.5f;

  // Sees to it that so many are idle. Gives the cache index, or -1 if they cannot be made. The first callback stays.
  virtual int Fill(const Ref<Template>& pattern, int count, AwakeCallback onAwake = {});
  using Screen::Fill;

  // The one that came back last, else a new one. A failure is logged, with the name, and gives nothing.
  virtual Ref<T> Get(int cacheIndex, bool bAutoActivation, std::string_view objectName = {});
  virtual Ref<T> Get(const Ref<Template>& pattern, bool bAutoActivation) {
    return Get(FindCacheIndex(pattern), bAutoActivation);
  }
  // Hiding an object does not give it back: only this does. One that is returned twice is handed out twice.
  virtual void Return(int cacheIndex, const Ref<T>& member);

  int FindCacheIndex(const Ref<Template>& pattern) const;  // -1 if it has none.
  int GetMaxCache(const Ref<Template>& pattern) const;     // How many are idle.
  std::deque<Ref<T>>& GetCachedList(int cacheIndex) { return pool.at(cacheIndex)->list; }
  std::string GetTemplateName(int cacheIndex) const;

  // Shows one of each for a moment, so that its first real use does not stutter.
  Running StartWarmup(Action<Ref<T>> activated = {}, Action<Ref<T>> deactivated = {}) {
    return Start(Warmup(std::move(activated), std::move(deactivated)));
  }

  // These destroy idle objects, and leave those that are in use.
  void DestroyCache(int cacheIndex);
  void Clear();
  // The second destroys the entries that have not been filled since the first.
  void PrepareDestroyObjects();
  void DestroyUnnecessaryObjects();

 protected:
  void OnDestroy() override { Clear(); }

 private:
  struct Cache {
    Ref<Template> pattern;
    AwakeCallback onAwake;
    std::deque<Ref<T>> list;  // The idle ones.
    bool bNeeded = false;
  };

  int Count() const { return static_cast<int>(pool.size()); }
  Ref<T> Add(int cacheIndex, bool extended);
  Ref<T> Take(int cacheIndex);
  Sequence Warmup(Action<Ref<T>> activated, Action<Ref<T>> deactivated);

  std::vector<Ref<Cache>> pool;  // Absent where an entry was destroyed.
};

template <class T>
int GOPool<T>::Fill(const Ref<Template>& pattern, int count, AwakeCallback onAwake) {
  int cacheIndex = FindCacheIndex(pattern);
  if (cacheIndex < 0) {
    cacheIndex = Count();
    pool.push_back(New<Cache>(Cache{pattern, std::move(onAwake)}));
  }
  Ref<Cache> cache = pool[cacheIndex];
  while (std::ssize(cache->list) < count) {
    Ref<T> member = Add(cacheIndex, false);
    if (!member) return -1;
    cache->list.push_back(member);
  }
  cache->bNeeded = true;
  return cacheIndex;
}

template <class T>
Ref<T> GOPool<T>::Add(int cacheIndex, bool extended) {
  Ref<Cache> cache = pool[cacheIndex];
  Ref<SceneObject> made;
  try {
    made = Make(cache->pattern, object);
  } catch (...) {
    Log::CaughtException(Format("Could not copy {0}: ", GetTemplateName(cacheIndex)));
    return {};
  }
  Ref<T> member = made->Get<T>();
  if (!member) {
    Log::Error(Format("Could not find a component {0}: {1}", TypeName(typeid(T)), made->name));
    return {};
  }
  cache->onAwake(member, cacheIndex, extended);
  made->Hide();
  return member;
}

template <class T>
Ref<T> GOPool<T>::Get(int cacheIndex, bool bAutoActivation, std::string_view objectName) {
  if (cacheIndex < 0) {
    Log::Error("[GOPool] Wrong cache index used");
    return {};
  }
  if (cacheIndex >= Count()) {
    Log::Error(Format("Pool Size[{0}], CacheIndex[{1}], ObjectName[{2}]", Count(), cacheIndex, objectName));
    return {};
  }
  Ref<T> member;
  Guard([&] { member = Take(cacheIndex); });
  if (member && bAutoActivation) member->object->Show();
  return member;
}

template <class T>
Ref<T> GOPool<T>::Take(int cacheIndex) {
  std::deque<Ref<T>>& idle = GetCachedList(cacheIndex);
  while (!idle.empty() && !idle.front()) idle.pop_front();  // Destroyed by someone while it was idle.
  if (idle.empty()) return Add(cacheIndex, true);
  Ref<T> member = idle.front();
  idle.pop_front();
  return member;
}

template <class T>
void GOPool<T>::Return(int cacheIndex, const Ref<T>& member) {
  member->object->Hide();
  if (member->object->Parent() != object) member->object->SetParent(object);
  GetCachedList(cacheIndex).push_front(member);
}

template <class T>
int GOPool<T>::FindCacheIndex(const Ref<Template>& pattern) const {
  for (int i = 0; pattern && i < Count(); ++i) {
    // Loading a layout twice gives two templates of one element.
    if (pool[i] && pool[i]->pattern && pool[i]->pattern->element == pattern->element) return i;
  }
  return -1;
}

template <class T>
int GOPool<T>::GetMaxCache(const Ref<Template>& pattern) const {
  int cacheIndex = FindCacheIndex(pattern);
  return cacheIndex < 0 ? 0 : static_cast<int>(pool[cacheIndex]->list.size());
}

template <class T>
std::string GOPool<T>::GetTemplateName(int cacheIndex) const {
  if (cacheIndex < 0 || cacheIndex >= Count()) return "Not cached";
  const Ref<Cache>& cache = pool[cacheIndex];
  return cache && cache->pattern ? cache->pattern->name : "Not initialized";
}

template <class T>
Sequence GOPool<T>::Warmup(Action<Ref<T>> activated, Action<Ref<T>> deactivated) {
  std::vector<Ref<T>> shown;
  for (int i = 0; i < Count(); ++i) {
    shown.push_back(pool[i] ? Get(i, true) : nullptr);
    if (shown[i]) activated(shown[i]);
  }
  co_await Seconds(WarmupSeconds);
  for (int i = 0; i < std::ssize(shown); ++i) {
    if (!shown[i]) continue;
    deactivated(shown[i]);
    // A short effect has come back by itself.
    if (std::ranges::count(GetCachedList(i), shown[i]) == 0) Return(i, shown[i]);
  }
}

template <class T>
void GOPool<T>::DestroyCache(int cacheIndex) {
  Ref<Cache> cache = std::move(pool.at(cacheIndex));
  if (!cache) return;
  for (const Ref<T>& member : cache->list) {
    if (member) member->object->Destroy();
  }
}

template <class T>
void GOPool<T>::Clear() {
  for (int i = 0; i < Count(); ++i) DestroyCache(i);
  pool.clear();
}

template <class T>
void GOPool<T>::PrepareDestroyObjects() {
  for (const Ref<Cache>& cache : pool) {
    if (cache) cache->bNeeded = false;
  }
}

template <class T>
void GOPool<T>::DestroyUnnecessaryObjects() {
  for (int i = Count() - 1; i >= 0; --i) {
    if (pool[i] && !pool[i]->bNeeded) DestroyCache(i);
  }
}

// Copies of one template that are shown and hidden in place: a hidden one is a free one. T is a component of the
// template's root, or SceneObject.
#pragma once

#include <algorithm>
#include <type_traits>
#include <vector>

#include "engine/scene/Template.h"

template <class T>
class JPoolGeneric {
 public:
  // Makes so many hidden ones. Without a parent they get one of their own, which outlasts the scene.
  void AddPool(const Ref<Template>& pattern, int count, const Ref<SceneObject>& parent = {}) {
    m_resourceObject = pattern;
    m_customParent = bool(parent);
    m_parent = m_customParent ? parent : SceneObject::Make("Pool_" + pattern->name);
    if (!m_customParent) m_parent->KeepAcrossScenes();
    for (int i = 0; i < count; ++i) Grow();
  }

  // Shows the oldest free one, else a new one.
  Ref<T> ActivatePool() {
    auto free = std::ranges::find_if(m_poolList, [](const Ref<T>& one) { return one && !ObjectOf(one)->IsActive(); });
    Ref<T> member = free == m_poolList.end() ? Grow() : *free;
    ObjectOf(member)->Show();
    return member;
  }

  void InActivePool(const Ref<T>& member) {
    if (std::ranges::count(m_poolList, member) > 0) PutAway(member);
  }

  void AllInActivePool() {
    for (const Ref<T>& member : m_poolList) PutAway(member);
  }

  // Destroys them all, those in use too.
  void ClearPool() {
    for (const Ref<T>& member : m_poolList) {
      if (member) ObjectOf(member)->Destroy();
    }
    if (m_parent && !m_customParent) m_parent->Destroy();
    *this = {};
  }

  Ref<SceneObject> m_parent;
  Ref<Template> m_resourceObject;
  std::vector<Ref<T>> m_poolList;  // Free or not, oldest first.

 private:
  static constexpr bool HoldsObjects = std::is_same_v<T, SceneObject>;

  static Ref<SceneObject> ObjectOf(const Ref<T>& member) {
    if constexpr (HoldsObjects) {
      return member;
    } else {
      return member->object;
    }
  }

  Ref<T> Grow() {
    Ref<SceneObject> made = MakeHidden(m_resourceObject, m_parent);
    if constexpr (HoldsObjects) {
      return m_poolList.emplace_back(made);
    } else {
      return m_poolList.emplace_back(Layout::Need<T>(*made));
    }
  }

  void PutAway(const Ref<T>& member) {
    if (!member) return;
    ObjectOf(member)->Hide();
    if (!m_customParent) ObjectOf(member)->SetParent(m_parent);
  }

  bool m_customParent = false;
};

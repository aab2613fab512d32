// The set of records, for a few numbers or enumeration members. Like List it is a handle that may be absent; it keeps
// the order in which its members came in.
#pragma once

#include "engine/base/List.h"

template <class T>
class Set {
 public:
  using value_type = T;
  using iterator = typename List<T>::iterator;
  using const_iterator = iterator;

  Set() = default;
  Set(std::initializer_list<T> values) : Set(From(values)) {}
  static Set Empty() { return Set(List<T>::Empty()); }
  template <class Range>
  static Set From(const Range& values) {
    Set set = Empty();
    for (const T& value : values) set.Add(value);
    return set;
  }

  bool IsAbsent() const { return members.IsAbsent(); }
  bool empty() const { return members.empty(); }
  size_t size() const { return members.size(); }
  iterator begin() const { return members.begin(); }
  iterator end() const { return members.end(); }

  bool Contains(const T& value) const { return members.Contains(value); }
  void Add(T value) {
    if (!Contains(value)) members.Add(std::move(value));
  }
  bool Remove(const T& value) { return members.Remove(value); }
  Set Clone() const { return Set(members.Clone()); }

 private:
  template <class>
  friend struct TypeMaker;
  explicit Set(List<T> members) : members(std::move(members)) {}

  List<T> members;
};

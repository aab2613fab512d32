// Whole-record operations, for anything that TypeOf describes: records, Refs to them, lists, maps.
#pragma once

#include <string>

#include "engine/base/Type.h"

namespace Records {
void Unshare(const Type& type, void* value);
bool Same(const Type& type, const void* a, const void* b);
std::string Print(const Type& type, const void* value);
}  // namespace Records

// A copy that shares nothing that FIELDS names; other members are copied plainly. A derived record behind a Ref to
// its base is copied whole, if it is a case of a union.
template <class T>
T Clone(const T& value) {
  T copy = value;
  Records::Unshare(TypeOf<T>(), &copy);
  return copy;
}

// The same content in all that FIELDS names: absent is not empty, and the order of a map counts.
template <class T>
bool Same(const T& a, const T& b) {
  return Records::Same(TypeOf<T>(), &a, &b);
}

// On one line, for people: Item{Type: Gem, BasicId: 0, Count: 50}. It hides nothing, so keep sign-ins and keys out
// of logs.
template <class T>
std::string Print(const T& value) {
  return Records::Print(TypeOf<T>(), &value);
}

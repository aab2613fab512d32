// How a failed comparison shows the game's own values: Result::NotEnoughGold, a record with its members, what a Ref
// refers to. GoogleTest alone would show their bytes.
#pragma once

#include <gtest/gtest.h>

#include <concepts>
#include <ostream>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Records.h"
#include "engine/base/TypeName.h"

namespace Showing {

template <class T>
concept Enumeration = std::is_enum_v<T> && !std::is_convertible_v<T, int>;
template <class T>
concept Record = requires { T::FieldNames(); };
template <class T>
concept Value =
    std::same_as<T, Text> || std::same_as<T, Decimal> || std::same_as<T, DateTime> || std::same_as<T, TimeSpan>;

}  // namespace Showing

// What a Ref refers to: a record's members, or the class of a component and where it is.
template <class T>
void PrintTo(const Ref<T>& ref, std::ostream* out) {
  if (!ref) {
    *out << "absent";
  } else if constexpr (requires { typename T::UnionBase; }) {
    *out << Print(ref);
  } else if constexpr (Showing::Record<T>) {
    *out << Print(*ref);
  } else {
    if constexpr (requires { sizeof(T); }) *out << TypeName(typeid(*ref)) << " ";
    if constexpr (requires { ref->Path(); }) *out << ref->Path() << " ";
    if constexpr (requires { ref->object->Path(); }) *out << ref->object->Path() << " ";
    *out << "at " << static_cast<const void*>(ref.Get());
  }
}

// An overload of PrintTo is found in the namespace of its type only, and these types have many.
namespace testing::internal {

template <class T>
  requires Showing::Enumeration<T> || Showing::Record<T> || Showing::Value<T>
class UniversalPrinter<T> {
 public:
  static void Print(const T& value, std::ostream* out) {
    if constexpr (Showing::Enumeration<T>) {
      const std::string name = TypeName(typeid(T));
      *out << name.substr(name.rfind(':') + 1) << "::";
    }
    *out << ::Print(value);
  }
};

template <class T>
class UniversalPrinter<std::span<T>> {
 public:
  static void Print(std::span<T> values, std::ostream* out) {
    UniversalPrint(std::vector<std::remove_const_t<T>>(values.begin(), values.end()), out);
  }
};

// A literal beside a Text or a std::string_view is a text too, not an address.
template <class Other>
  requires std::is_class_v<Other> && std::is_convertible_v<const Other&, std::string_view>
class FormatForComparison<const char*, Other> {
 public:
  static std::string Format(const char* text) { return PrintToString(text); }
};

}  // namespace testing::internal

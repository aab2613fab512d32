// Enumerations that know their members' names. They hold any number of their width, named or not.
//
//   ENUM(GameState, int32_t, None = -1, Title, Lobby, InGame)
//   ToText(state)   FromText("Lobby", state)   +state
//
// A long list stands in a file of its own, one `Name = number,` a line:
//
//   enum class Result : int32_t {
//   #include "protocol/Result.inc"
//   };
//   LONG_ENUM(Result);                               // in the header
//   LONG_ENUM_NAMES(Result, "protocol/Result.inc");  // in one source file
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

class EnumNames {
 public:
  struct Member {
    std::string_view name;
    int64_t value;
  };

  // The members as the compiler saw them; the text must outlive this.
  explicit EnumNames(std::string_view list);

  // The first name of a value; its digits if it has none.
  std::string NameOf(int64_t value) const;
  bool HasName(int64_t value) const { return names.contains(value); }
  std::optional<int64_t> ValueOf(std::string_view name) const;

  std::vector<Member> members;

 private:
  int64_t Evaluate(std::string_view text) const;

  std::unordered_map<std::string_view, int64_t> values;
  std::unordered_map<int64_t, std::string_view> names;
};

#define ENUM_WITH(Linkage, Name, Type, ...)                 \
  enum class Name : Type { __VA_ARGS__ };                   \
  [[maybe_unused]] Linkage const EnumNames& NamesOf(Name) { \
    static const EnumNames names(#__VA_ARGS__);             \
    return names;                                           \
  }
#define ENUM(Name, Type, ...) ENUM_WITH(inline, Name, Type, __VA_ARGS__)
#define ENUM_IN_CLASS(Name, Type, ...) ENUM_WITH(friend, Name, Type, __VA_ARGS__)

#define LONG_ENUM(Name) const EnumNames& NamesOf(Name)
// The assembler takes the list in as text, so that the file needs no second form.
#define LONG_ENUM_NAMES(Name, file)                                                                   \
  asm(".pushsection .rodata\n" #Name "MemberList: .incbin \"" file "\"\n.byte 0\n.popsection");       \
  extern const char Name##MemberList[] asm(#Name "MemberList") __attribute__((visibility("hidden"))); \
  const EnumNames& NamesOf(Name) {                                                                    \
    static const EnumNames names(Name##MemberList);                                                   \
    return names;                                                                                     \
  }                                                                                                   \
  static_assert(true)

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) { NamesOf(value); };

// The member's number, at least as wide as int.
template <NamedEnum E>
constexpr auto operator+(E value) {
  return +static_cast<std::underlying_type_t<E>>(value);
}

template <NamedEnum E>
std::string ToText(E value) {
  return NamesOf(value).NameOf(static_cast<int64_t>(value));
}

template <NamedEnum E>
bool HasName(E value) {
  return NamesOf(value).HasName(static_cast<int64_t>(value));
}

// Leaves the value alone, and gives false, when no member has that name.
template <NamedEnum E>
bool FromText(std::string_view name, E& value) {
  std::optional<int64_t> found = NamesOf(value).ValueOf(name);
  if (found) value = static_cast<E>(*found);
  return found.has_value();
}

template <NamedEnum E>
std::vector<E> MembersOf() {
  std::vector<E> all;
  for (const auto& member : NamesOf(E{}).members) all.push_back(static_cast<E>(member.value));
  return all;
}

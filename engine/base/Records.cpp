/*
 * Unshares, compares and prints values of any described type, led by their Type instead of by
 * templates. Each of the three functions calls itself for the fields of a record and for what a
 * holder holds. Held stands between a holder and its contents: it settles whether there are any,
 * and of which class they really are. The pointers must fit the Type passed with them, for the
 * casts check nothing.
 */
#include "engine/base/Records.h"

#include <charconv>
#include <cmath>

namespace {

template <class T>
const T& As(const void* value) {
  return *static_cast<const T*>(value);
}

// What a holder holds, as the class that it really is.
struct Held {
  // Leaves type null for an absent holder, so callers look at absent or the count before they use
  // it.
  Held(const Type& holder, const void* value) : holder(holder), contents(holder.contents(value)) {
    if (contents.absent) return;
    if (holder.element) type = &holder.element();
    if (!holder.exact) return;
    const ExactRecord exact = holder.exact(contents.first);
    // The object is of the declared class, and the pointer is right as it stands.
    if (type && exact.id == *type->id) return;
    if (!holder.cases) TypeDetail::FailSliced(exact.id);
    // Another class is described by its own case. The pointer moves to the whole object along with
    // the type, because the offsets of the fields count from there.
    type = &holder.cases->Require(exact.id).record();
    contents.first = exact.whole;
  }
  void* operator[](size_t index) const { return holder.At(contents.first, index); }

  const Type& holder;
  Contents contents;
  const Type* type = nullptr;  // null when absent
};

template <class Number>
bool SameNumber(Number a, Number b) {
  // Not-a-number equals itself here, so that a record holding one still equals its copy.
  return a == b || (std::isnan(a) && std::isnan(b));
}

bool SameContents(const Held& a, const Held& b) {
  // The type is null only when absent, so an absent holder differs from an empty one. For a union
  // this also compares the classes held.
  if (a.type != b.type || a.contents.count != b.contents.count) return false;
  for (size_t i = 0; i < a.contents.count; ++i) {
    if (!Records::Same(*a.type, a[i], b[i])) return false;
  }
  return true;
}

template <class Number>
std::string Shortest(Number number) {
  // Enough for the longest results, 20 characters for a 64-bit integer and 24 for a double. The
  // digits are the fewest that read back as the same number.
  char digits[32];
  return {digits, std::to_chars(digits, digits + sizeof digits, number).ptr};
}

std::string Hex(uint8_t byte) {
  constexpr char Digits[] = "0123456789abcdef";
  return {Digits[byte >> 4], Digits[byte & 15]};
}

std::string PrintText(const Text& text) {
  if (text.IsAbsent()) return "nil";
  std::string out = "\"";
  for (char c : text) {
    if (c == '"' || c == '\\') out += '\\';
    // Compared unsigned, because a signed char would make the bytes of UTF-8 text negative and
    // escape them too. A line feed becomes \x0a.
    out += uint8_t(c) < ' ' ? "\\x" + Hex(uint8_t(c)) : std::string(1, c);
  }
  return out + '"';
}

std::string PrintInteger(const Type& type, const void* value) {
  const int64_t number = GetInteger(type, value);
  if (type.enumNames) return type.enumNames->NameOf(number);
  // GetInteger gives the bits as signed, so the upper half of UInt64 would print as negative
  // without the cast.
  return type.kind == TypeKind::UInt64 ? Shortest(uint64_t(number)) : Shortest(number);
}

std::string PrintField(const Field& field, const void* record) {
  return Records::Print(field.type(), field.In(record));
}

std::string PrintRecord(const Type& type, const void* record) {
  std::string members;
  for (const Field& field : type.fields) {
    if (field.kind == TypeKind::Gap) continue;
    members += (members.empty() ? "" : ", ") + field.name + ": " + PrintField(field, record);
  }
  const std::string name = type.Name();
  // Without a colon rfind gives npos, and adding 1 wraps it to 0, which keeps the whole name.
  // Zez::Batter becomes Batter.
  return name.substr(name.rfind(':') + 1) + "{" + members + "}";
}

std::string PrintElement(const Held& held, size_t index) {
  if (held.holder.kind == TypeKind::Binary) return Hex(As<uint8_t>(held[index]));
  if (held.holder.kind != TypeKind::Map) return Records::Print(*held.type, held[index]);
  // An entry of a map is a record of two fields, the key first; PrintRecord would add its name and
  // braces.
  return PrintField(held.type->fields[0], held[index]) + ": " + PrintField(held.type->fields[1], held[index]);
}

std::string PrintContents(const Held& held) {
  if (held.contents.absent) return "nil";
  const TypeKind kind = held.holder.kind;
  std::string elements;
  for (size_t i = 0; i < held.contents.count; ++i) {
    if (i > 0) elements += kind == TypeKind::Binary ? " " : ", ";
    elements += PrintElement(held, i);
  }
  if (kind == TypeKind::Binary) return "<" + elements + ">";
  if (kind == TypeKind::List) return "[" + elements + "]";
  if (kind == TypeKind::Map) return "{" + elements + "}";
  // The other holders print just what they hold, so a reference looks like the record itself.
  return elements;
}

}  // namespace

void Records::Unshare(const Type& type, void* value) {
  // Fields first: a record may hold shared contents at any depth, though it is no holder itself.
  for (const Field& field : type.fields) Unshare(field.type(), field.In(value));
  if (!type.IsHolder() || type.contents(value).absent) return;
  type.unshare(value);
  // Made after unshare, so that its pointers lead to the contents as they are now, and not to
  // those still shared.
  const Held held(type, value);
  for (size_t i = 0; i < held.contents.count; ++i) Unshare(*held.type, held[i]);
}

bool Records::Same(const Type& type, const void* a, const void* b) {
  if (type.IsInteger()) return GetInteger(type, a) == GetInteger(type, b);
  if (type.IsHolder()) return SameContents(Held(type, a), Held(type, b));
  switch (type.kind) {
    case TypeKind::Bool: return As<bool>(a) == As<bool>(b);
    case TypeKind::Float: return SameNumber(As<float>(a), As<float>(b));
    case TypeKind::Double: return SameNumber(As<double>(a), As<double>(b));
    // Absent and empty text count as different, whatever == says of them.
    case TypeKind::Text: return As<Text>(a).IsAbsent() == As<Text>(b).IsAbsent() && As<Text>(a) == As<Text>(b);
    case TypeKind::Decimal: return As<Decimal>(a) == As<Decimal>(b);
    case TypeKind::DateTime: return As<DateTime>(a) == As<DateTime>(b);
    case TypeKind::TimeSpan: return As<TimeSpan>(a) == As<TimeSpan>(b);
    default: break;
  }
  // Records come here. The first field that differs ends the comparison, and a type without fields
  // counts as the same.
  for (const Field& field : type.fields) {
    if (!Same(field.type(), field.In(a), field.In(b))) return false;
  }
  return true;
}

std::string Records::Print(const Type& type, const void* value) {
  if (type.IsInteger()) return PrintInteger(type, value);
  if (type.IsHolder()) return PrintContents(Held(type, value));
  switch (type.kind) {
    case TypeKind::Bool: return As<bool>(value) ? "true" : "false";
    case TypeKind::Float: return Shortest(As<float>(value));
    case TypeKind::Double: return Shortest(As<double>(value));
    case TypeKind::Text: return PrintText(As<Text>(value));
    case TypeKind::Decimal: return ToText(As<Decimal>(value));
    case TypeKind::DateTime: return ToText(As<DateTime>(value));
    case TypeKind::TimeSpan: return ToText(As<TimeSpan>(value));
    case TypeKind::Record: return PrintRecord(type, value);
    default: return "nil";
  }
}

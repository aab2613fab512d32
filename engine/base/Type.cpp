/*
 * Builds run-time descriptions of types and uses them to clear, read and set values through
 * untyped pointers. MakeType allocates a Type and hands it to a describe callback; for a record
 * that leads to AddFields, which turns member addresses and a list of names into fields, and those
 * into runs. The value functions switch on the kind in such a description, and most text goes
 * through a parser before it is stored. Union keeps two indexes over the same cases, by tag and by
 * class, and the second points into the first.
 */
#include "engine/base/Type.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <utility>

#include "engine/base/Failure.h"
#include "engine/base/TypeName.h"

namespace {

// Cuts the next name off the front and leaves the rest for the next call: "Key,Value" gives "Key"
// and leaves ",Value", then gives "Value" and leaves nothing. A search without a match gives npos,
// which min and substr cut to what is left, so an exhausted list gives empty names.
std::string_view TakeName(std::string_view& names) {
  names.remove_prefix(std::min(names.size(), names.find_first_not_of(", ")));
  const std::string_view name = names.substr(0, names.find_first_of(", "));
  names.remove_prefix(name.size());
  return name;
}

std::vector<FieldRun> RunsOf(const std::vector<Field>& fields) {
  std::vector<FieldRun> runs;
  for (const Field& field : fields) {
    // Only an Int32 that starts where the last run ends joins it. Int32 fields at 0, 4 and 8, a
    // Float at 12 and an Int32 at 16 give runs of 3, 1 and 1.
    const bool continues = field.kind == TypeKind::Int32 && !runs.empty() && runs.back().kind == TypeKind::Int32 &&
                           field.offset == runs.back().offset + runs.back().count * sizeof(int32_t);
    if (!continues) runs.push_back({field.offset, field.kind, 0, field.type});
    ++runs.back().count;
  }
  return runs;
}

// Through memcpy, because the value may be an enumeration.
template <class Integer>
int64_t Load(const void* value) {
  Integer number;
  std::memcpy(&number, value, sizeof number);
  return int64_t(number);
}

template <class Integer>
bool Store(void* value, int64_t number) {
  const auto narrow = Integer(number);
  // Widening back shows whether anything was lost: 300 as uint8_t becomes 44, and -1 as uint32_t
  // becomes 4294967295, so both are refused before the value is touched.
  if (int64_t(narrow) != number) return false;
  std::memcpy(value, &narrow, sizeof narrow);
  return true;
}

template <class Number>
std::optional<Number> Parse(std::string_view text) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text must be the number, so "12x" fails. from_chars also reads "inf" and "nan",
  // which the last test turns away.
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return std::nullopt;
  return number;
}

std::optional<bool> ParseBool(std::string_view text) {
  if (text != "true" && text != "false") return std::nullopt;
  return text == "true";
}

template <class T>
bool Assign(void* value, const std::optional<T>& parsed) {
  if (parsed) *static_cast<T*>(value) = *parsed;
  return parsed.has_value();
}

bool SetIntegerFromText(const Type& type, void* value, std::string_view text) {
  std::optional<int64_t> number = type.enumNames ? type.enumNames->ValueOf(text) : std::nullopt;
  // A text that is no member's name may still be a number. A UInt64 is parsed unsigned and carried
  // by its bits: 18446744073709551615 travels as -1 and is stored as the same 64 bits.
  if (!number)
    number = type.kind == TypeKind::UInt64 ? std::optional<int64_t>(Parse<uint64_t>(text)) : Parse<int64_t>(text);
  return number && SetInteger(type, value, *number);
}

}  // namespace

const Type& TypeDetail::MakeType(TypeKind kind, uint32_t size, const std::type_info& id, void (*clear)(void*),
                                 void (*describe)(Type&)) {
  // Never freed: records are still written and printed while other statics die.
  auto* type = new Type{.kind = kind, .size = size, .id = &id, .clear = clear};
  describe(*type);
  return *type;
}

void TypeDetail::AddFields(Type& type, const void* sample, std::string_view names,
                           std::initializer_list<Member> members) {
  for (const Member& member : members) {
    const auto offset = uint32_t(static_cast<const char*>(member.address) - static_cast<const char*>(sample));
    // A Gap<3> adds three equal fields with one offset and one name, as TakeName runs once for
    // each member.
    type.fields.insert(type.fields.end(), member.positions,
                       Field{offset, member.kind, member.type, std::string(TakeName(names))});
  }
  type.runs = RunsOf(type.fields);
  type.width = uint32_t(type.fields.size());
}

void TypeDetail::FailSliced(const std::type_info& exactClass) {
  Fail(TypeName(exactClass) + " stands behind a Ref to its base, but is in no union");
}

std::string Type::Name() const { return TypeName(*id); }

const Field* Type::Find(std::string_view name) const {
  const auto found = std::ranges::find(fields, name, &Field::name);
  return found == fields.end() ? nullptr : &*found;
}

void Clear(const Type& type, void* value) {
  if (type.clear) return type.clear(value);
  for (const Field& field : type.fields) Clear(field.type(), field.In(value));
}

int64_t GetInteger(const Type& type, const void* value) {
  switch (type.kind) {
    case TypeKind::Int8: return Load<int8_t>(value);
    case TypeKind::Int16: return Load<int16_t>(value);
    case TypeKind::Int32: return Load<int32_t>(value);
    case TypeKind::UInt8: return Load<uint8_t>(value);
    case TypeKind::UInt16: return Load<uint16_t>(value);
    case TypeKind::UInt32: return Load<uint32_t>(value);
    case TypeKind::Int64:
    case TypeKind::UInt64: return Load<int64_t>(value);
    default: Fail(type.Name() + " is no integer");
  }
}

bool SetInteger(const Type& type, void* value, int64_t number) {
  switch (type.kind) {
    case TypeKind::Int8: return Store<int8_t>(value, number);
    case TypeKind::Int16: return Store<int16_t>(value, number);
    case TypeKind::Int32: return Store<int32_t>(value, number);
    case TypeKind::UInt8: return Store<uint8_t>(value, number);
    case TypeKind::UInt16: return Store<uint16_t>(value, number);
    case TypeKind::UInt32: return Store<uint32_t>(value, number);
    case TypeKind::Int64:
    case TypeKind::UInt64: return Store<int64_t>(value, number);
    default: Fail(type.Name() + " is no integer");
  }
}

bool SetFromText(const Type& type, void* value, std::string_view text) {
  // Enumerations come this way too, since their kind is that of an integer.
  if (type.IsInteger()) return SetIntegerFromText(type, value, text);
  switch (type.kind) {
    case TypeKind::Bool: return Assign(value, ParseBool(text));
    case TypeKind::Float: return Assign(value, Parse<float>(text));
    case TypeKind::Double: return Assign(value, Parse<double>(text));
    case TypeKind::Text: return Assign(value, std::optional<Text>(text));
    case TypeKind::Decimal: return Assign(value, ParseDecimal(text));
    case TypeKind::DateTime: return Assign(value, ParseDateTime(text));
    case TypeKind::TimeSpan: return Assign(value, ParseTimeSpan(text));
    default: Fail(type.Name() + " is no single value");
  }
}

void Union::Add(const std::type_info& exactClass, Case added) {
  const auto [place, isNew] = byTag.emplace(added.tag, added);
  if (!isNew) Fail(TypeName(exactClass) + " takes a tag of " + name + " that is taken");
  // Elements of an unordered_map stay in place when it rehashes, so byClass may point into byTag.
  // A class added under a second tag is still found by its first, because emplace keeps an
  // existing entry.
  byClass.emplace(exactClass.name(), &place->second);
}

const Union::Case* Union::Find(int32_t tag) const {
  const auto found = byTag.find(tag);
  return found == byTag.end() ? nullptr : &found->second;
}

const Union::Case* Union::Find(const std::type_info& exactClass) const {
  // Matches the exact class alone: a class derived from a registered one is not found through it.
  const auto found = byClass.find(exactClass.name());
  return found == byClass.end() ? nullptr : found->second;
}

const Union::Case& Union::Require(const std::type_info& exactClass) const {
  const Case* found = Find(exactClass);
  if (!found) TypeDetail::FailSliced(exactClass);
  return *found;
}

std::vector<int32_t> Union::Tags() const {
  std::vector<int32_t> tags;
  for (const auto& [tag, unused] : byTag) tags.push_back(tag);
  std::ranges::sort(tags);
  return tags;
}

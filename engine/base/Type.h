// TypeOf<T>() describes a type at run time: for a record, the names, places and types of its FIELDS. It is made once.
// The codec, Clone, Same, Print and the table packer are plain functions that walk such descriptions.
//
//   for (const Field& field : TypeOf<Row>().fields) SetFromText(field.type(), field.In(&row), cells[field.name]);
//
// Like Ref, it is for the main thread.
// Only sources include this. A header that declares records needs Fields.h alone.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "engine/base/Decimal.h"
#include "engine/base/Enum.h"
#include "engine/base/Gap.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/Set.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"

struct Type;
class Union;

// Asked only when needed, so that a record may hold Refs to its own kind.
class LazyType {
 public:
  LazyType(const Type& (*make)() = nullptr) : make(make) {}

  explicit operator bool() const { return make; }
  const Type& operator()() const { return *(made ? made : made = &make()); }

 private:
  const Type& (*make)();
  mutable const Type* made = nullptr;
};

template <class T>
const Type& TypeOf();

// An enumeration has the kind of its underlying integer. Binary is List<uint8_t>.
enum class TypeKind : uint8_t {
  Bool,
  Int8,
  Int16,
  Int32,
  Int64,
  UInt8,
  UInt16,
  UInt32,
  UInt64,
  Float,
  Double,
  Text,
  Decimal,
  DateTime,
  TimeSpan,
  Gap,
  Record,
  // The rest hold values of another type, and may be absent.
  Binary,
  Ref,
  Union,
  Optional,
  List,
  Map,
};

// One position of a record. A Gap<N> takes N of them.
struct Field {
  void* In(void* record) const { return static_cast<char*>(record) + offset; }
  const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }

  uint32_t offset = 0;
  TypeKind kind{};  // that of its type
  LazyType type;
  std::string name;
};

// Neighbouring fields that the encoder takes in one go: 32-bit integers that lie like an array, or any single field.
struct FieldRun {
  uint32_t offset;
  TypeKind kind;
  uint16_t count;
  LazyType type;
};

// The values that a holder holds: one at most for a Ref or an optional. Small enough to be returned in registers.
struct Contents {
  void* first = nullptr;
  uint32_t count = 0;
  bool absent = true;
};

// What really stands behind a Ref to a class with virtual functions.
struct ExactRecord {
  const std::type_info& id;
  void* whole;  // where all of it begins
};

struct Type {
  std::string Name() const;                        // "Zez::Batter"
  const Field* Find(std::string_view name) const;  // null when the record has no such member
  bool IsInteger() const { return kind >= TypeKind::Int8 && kind <= TypeKind::UInt64; }
  bool IsHolder() const { return kind >= TypeKind::Binary; }
  void* At(void* first, size_t index) const { return static_cast<char*>(first) + index * stride; }  // in Contents

  TypeKind kind{};
  uint32_t size = 0;
  const std::type_info* id = nullptr;
  void (*clear)(void* value) = nullptr;  // to zero or absent; null for records: see Clear
  const EnumNames* enumNames = nullptr;  // of an enumeration that has them

  // A record
  std::vector<Field> fields;
  std::vector<FieldRun> runs;
  uint32_t width = 0;          // the number of fields
  bool readsAnyValue = false;  // it says `static constexpr bool ReadsAnyValue = true`, and is read by skipping
  void (*afterRead)(void* record) = nullptr;  // its method AfterRead, if it has one

  // A holder
  LazyType element;  // of a map: a record of Key and Value; null for a union
  uint32_t stride = 0;
  const Union* cases = nullptr;  // of a union, and of a Ref to a class in one
  Contents (*contents)(const void* holder) = nullptr;
  ExactRecord (*exact)(void* first) = nullptr;          // only of a Ref to a class with virtual functions
  void* (*make)(void* holder, size_t count) = nullptr;  // fresh elements instead of what it held; gives the first
  bool (*settle)(void* holder) = nullptr;   // after make and filling: a set drops repeats, a map with them is false
  void (*unshare)(void* holder) = nullptr;  // makes it hold plain copies of its own
};

// Sets a value to zero or absent; of a record, every member in FIELDS.
void Clear(const Type& type, void* value);

// For integers and enumerations. A UInt64 keeps its bits.
int64_t GetInteger(const Type& type, const void* value);
bool SetInteger(const Type& type, void* value, int64_t number);  // false, and no change, when it does not fit

// Sets a single value from the way people write it: "true", "-12", "1.5", a member's name for an enumeration. False,
// and no change, when the text is no such value or does not fit.
bool SetFromText(const Type& type, void* value, std::string_view text);

// The classes that may stand behind the Refs to one UNION base. Filled before main, only read afterwards.
class Union {
 public:
  struct Case {
    int32_t tag;
    LazyType record;
    void* (*make)(void* baseRef);  // gives the new record
    void (*unshare)(void* baseRef);
  };

  template <class Base>
  static Union& Of() {
    static Union cases(Base::UnionName);
    return cases;
  }

  void Add(const std::type_info& exactClass, Case added);  // a tag may be used once
  const Case* Find(int32_t tag) const;
  const Case* Find(const std::type_info& exactClass) const;
  const Case& Require(const std::type_info& exactClass) const;
  std::vector<int32_t> Tags() const;  // ascending

  const char* const name;

 private:
  explicit Union(const char* name) : name(name) {}

  std::unordered_map<int32_t, Case> byTag;
  std::unordered_map<std::string_view, const Case*> byClass;
};

// Adds a class to a union, from any source file:  static const UnionCase<PlayerStatus, BatterStatus> BatterCase(1);
template <class Base, class Derived>
struct UnionCase {
  explicit UnionCase(int32_t tag) { Union::Of<Base>().Add(typeid(Derived), {tag, &TypeOf<Derived>, &Make, &Unshare}); }

 private:
  static void* Make(void* baseRef) {
    Ref<Derived> made = New<Derived>();
    *static_cast<Ref<Base>*>(baseRef) = made;
    return made.Get();
  }
  static void Unshare(void* baseRef) {
    auto& ref = *static_cast<Ref<Base>*>(baseRef);
    ref = New<Derived>(static_cast<const Derived&>(*ref));
  }
};

#include "engine/base/TypeMaker.h"

#include "core/toolbox/TypeEx.h"

#include <algorithm>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/base/Decimal.h"

namespace G::Util::TypeEx {
namespace {

enum Trait { Plain = 0, Numeric = 1, Unsigned = 2 };

struct Entry {
  std::type_index type;
  std::string keyword;
  int traits = Plain;
};

template <class T>
void AddWithOptional(std::vector<Entry>& entries, const std::string& keyword, int traits = Plain) {
  entries.push_back({typeid(T), keyword, traits});
  entries.push_back({typeid(std::optional<T>), keyword + "?", traits & ~Numeric});
}

std::vector<Entry> MakeEntries() {
  std::vector<Entry> entries = {{typeid(std::string), "string"},
                                {typeid(Bytes), "byte[]"},
                                {typeid(IntPtr), "IntPtr"},
                                {typeid(UIntPtr), "UIntPtr", Unsigned},
                                {typeid(void), "void"}};
  AddWithOptional<int8_t>(entries, "sbyte", Numeric);
  AddWithOptional<int16_t>(entries, "short", Numeric);
  AddWithOptional<int32_t>(entries, "int", Numeric);
  AddWithOptional<int64_t>(entries, "long", Numeric);
  AddWithOptional<uint8_t>(entries, "byte", Numeric | Unsigned);
  AddWithOptional<uint16_t>(entries, "ushort", Numeric | Unsigned);
  AddWithOptional<uint32_t>(entries, "uint", Numeric | Unsigned);
  AddWithOptional<uint64_t>(entries, "ulong", Numeric | Unsigned);
  AddWithOptional<float>(entries, "float", Numeric);
  AddWithOptional<double>(entries, "double", Numeric);
  AddWithOptional<Decimal>(entries, "decimal", Numeric);
  AddWithOptional<bool>(entries, "bool");
  AddWithOptional<char>(entries, "char");
  AddWithOptional<Guid>(entries, "Guid");
  AddWithOptional<DateTime>(entries, "DateTime");
  AddWithOptional<DateTimeOffset>(entries, "DateTimeOffset");
  AddWithOptional<TimeSpan>(entries, "TimeSpan");
  return entries;
}

const std::vector<Entry>& Entries() {
  static const std::vector<Entry> entries = MakeEntries();
  return entries;
}

const Entry* Find(const auto& wanted, auto part) {
  const auto found = std::ranges::find(Entries(), wanted, part);
  return found == Entries().end() ? nullptr : &*found;
}

bool Has(std::type_index type, Trait trait) {
  const Entry* entry = Find(type, &Entry::type);
  return entry && (entry->traits & trait);
}

}  // namespace

std::optional<std::string> GetKeyword(std::type_index type) { return GetKeyword(type.name()); }

std::optional<std::string> GetKeyword(std::string_view runtimeName) {
  const Entry* entry = Find(runtimeName, [](const Entry& known) { return std::string_view(known.type.name()); });
  return entry ? std::optional(entry->keyword) : std::nullopt;
}

std::optional<std::type_index> GetType(std::string_view keyword) {
  const Entry* entry = Find(keyword, &Entry::keyword);
  return entry ? std::optional(entry->type) : std::nullopt;
}

bool IsUnsigned(std::type_index type) { return Has(type, Unsigned); }

bool IsNumeric(std::type_index type) { return Has(type, Numeric); }

}  // namespace G::Util::TypeEx

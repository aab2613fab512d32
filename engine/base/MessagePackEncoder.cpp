#include <cstring>

#include "engine/base/MessagePack.h"

namespace MessagePack {
namespace {

template <class T>
const T& As(const void* value) {
  return *static_cast<const T*>(value);
}

// Through memcpy, because the value may be an enumeration.
template <class Integer>
Integer Load(const void* value) {
  Integer number;
  std::memcpy(&number, value, sizeof number);
  return number;
}

class Encoder {
 public:
  explicit Encoder(Writer& writer) : writer(writer) {}

  void Value(const Type& type, const void* value) {
    if (!Single(type.kind, value)) Compound(type, value);
  }

 private:
  // Most members are single values, which their kind describes well enough: no call, and no look at their Type.
  [[gnu::always_inline]] bool Single(TypeKind kind, const void* value) {
    if (kind > TypeKind::Gap) return false;
    switch (kind) {
      case TypeKind::Bool: writer.Bool(As<bool>(value)); break;
      case TypeKind::Int8: writer.Int(Load<int8_t>(value)); break;
      case TypeKind::Int16: writer.Int(Load<int16_t>(value)); break;
      case TypeKind::Int32: writer.Int(Load<int32_t>(value)); break;
      case TypeKind::Int64: writer.Int(Load<int64_t>(value)); break;
      case TypeKind::UInt8: writer.UInt(Load<uint8_t>(value)); break;
      case TypeKind::UInt16: writer.UInt(Load<uint16_t>(value)); break;
      case TypeKind::UInt32: writer.UInt(Load<uint32_t>(value)); break;
      case TypeKind::UInt64: writer.UInt(Load<uint64_t>(value)); break;
      case TypeKind::Float: writer.Float(As<float>(value)); break;
      case TypeKind::Double: writer.Double(As<double>(value)); break;
      case TypeKind::Text: TextValue(As<Text>(value)); break;
      case TypeKind::Decimal: DecimalValue(As<Decimal>(value)); break;
      case TypeKind::DateTime: writer.Timestamp(As<DateTime>(value)); break;
      case TypeKind::TimeSpan: writer.Int(As<TimeSpan>(value).ticks); break;
      default: writer.Nil(); break;
    }
    return true;
  }

  void TextValue(const Text& text) { text.IsAbsent() ? writer.Nil() : writer.String(text); }
  [[gnu::noinline]] void DecimalValue(const Decimal& number) { writer.String(ToText(number)); }

  void Compound(const Type& type, const void* value) {
    if (type.kind == TypeKind::Record) return Record(type, value);
    const Contents contents = type.contents(value);
    if (contents.absent) return writer.Nil();
    switch (type.kind) {
      case TypeKind::Binary: return writer.Binary({static_cast<const uint8_t*>(contents.first), contents.count});
      case TypeKind::Union: return UnionValue(*type.cases, contents);
      case TypeKind::List: return Elements(type, contents);
      case TypeKind::Map: return Entries(type, contents);
      default: return Value(type.element(), contents.first);
    }
  }

  void Record(const Type& type, const void* record) {
    writer.ArrayHeader(type.fields.size());
    Members(type, record);
  }

  void Members(const Type& type, const void* record) {
    if (++depth > MaxDepth) FailTooDeep(type);
    for (const Field& field : type.fields) {
      if (!Single(field.kind, field.In(record))) Compound(field.type(), field.In(record));
    }
    --depth;
  }

  void UnionValue(const Union& cases, const Contents& contents) {
    const Union::Case* found = cases.Find(*contents.exactClass);
    if (!found) return writer.Nil();
    writer.ArrayHeader(2);
    writer.FixedInt32(found->tag);
    Record(found->record(), contents.whole);
  }

  void Elements(const Type& type, const Contents& contents) {
    writer.ArrayHeader(contents.count);
    const Type& element = type.element();
    for (size_t i = 0; i < contents.count; ++i) Value(element, type.At(contents.first, i));
  }

  void Entries(const Type& type, const Contents& contents) {
    writer.MapHeader(contents.count);
    const Type& entry = type.element();
    for (size_t i = 0; i < contents.count; ++i) Members(entry, type.At(contents.first, i));
  }

  [[noreturn, gnu::noinline]] static void FailTooDeep(const Type& type) {
    throw Error("Nested too deeply", ", in " + type.Name() + ", which may hold itself");
  }

  Writer& writer;
  int depth = 0;
};

}  // namespace

void Write(Writer& writer, const Type& type, const void* value) { Encoder(writer).Value(type, value); }

}  // namespace MessagePack

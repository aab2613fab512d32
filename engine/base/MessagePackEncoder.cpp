#include <cstddef>
#include <cstring>

#include "engine/base/MessagePack.h"

namespace MessagePack {
namespace {

template <class T>
const T& As(const void* value) {
  return *static_cast<const T*>(value);
}

// Through memcpy, because the value may be an enumeration.
template <class T>
T Load(const void* value) {
  T number;
  std::memcpy(&number, value, sizeof number);
  return number;
}

// A Ref begins with the address of what it holds, and a List is one Ref. Looking there saves a call for each of them.
const void* HeldBy(const void* refOrList) { return Load<const void*>(refOrList); }

// Stops the build when that is no longer so. An explicit instantiation is the one place that may name private members.
template <size_t Offset, class Member, class Expected>
struct BeginsWith {
  static_assert(Offset == 0 && std::is_same_v<Member, Expected>, "HeldBy no longer finds what a Ref or a List holds");
};
template struct BeginsWith<offsetof(Ref<int>, thing), decltype(Ref<int>::thing), int*>;
template struct BeginsWith<offsetof(List<int>, cells), decltype(List<int>::cells), Ref<List<int>::Cells>>;

[[noreturn, gnu::noinline]] void FailTooDeep(const Type& type) {
  throw Error("Nested too deeply", ", in " + type.Name() + ", which may hold itself");
}

}  // namespace

// Records, lists and small numbers are nearly all of a message, and take a fast road: the place to write at is handed
// from call to call, because if it stayed in the writer, every byte written would oblige the compiler to load it again.
class Encoder {
 public:
  explicit Encoder(Writer& writer) : writer(writer) {}

  void Value(const Type& type, const void* value) {
    if (type.IsInteger()) return Integer(type, value);
    if (type.IsHolder()) return Holder(type, value);
    switch (type.kind) {
      case TypeKind::Bool: return writer.Bool(As<bool>(value));
      case TypeKind::Float: return writer.Float(As<float>(value));
      case TypeKind::Double: return writer.Double(As<double>(value));
      case TypeKind::Text: return As<Text>(value).IsAbsent() ? writer.Nil() : writer.String(As<Text>(value));
      case TypeKind::Decimal: return writer.String(ToText(As<Decimal>(value)));
      case TypeKind::DateTime: return writer.Timestamp(As<DateTime>(value));
      case TypeKind::TimeSpan: return writer.Int(As<TimeSpan>(value).ticks);
      case TypeKind::Record: writer.next = Record(writer.next, type, value); return;
      default: return writer.Nil();
    }
  }

 private:
  void Integer(const Type& type, const void* value) {
    const int64_t number = GetInteger(type, value);
    if (type.kind == TypeKind::UInt64) {
      writer.UInt(uint64_t(number));
    } else {
      writer.Int(number);
    }
  }

  void Holder(const Type& type, const void* value) {
    const Contents contents = type.contents(value);
    if (contents.absent) return writer.Nil();
    switch (type.kind) {
      case TypeKind::Binary: return writer.Binary({static_cast<const uint8_t*>(contents.first), contents.count});
      case TypeKind::Union: return UnionValue(*type.cases, type.exact(contents.first));
      case TypeKind::List: writer.next = Elements(writer.next, type, value); return;
      case TypeKind::Map: return Entries(type, contents);
      default: return Value(type.element(), contents.first);
    }
  }

  void UnionValue(const Union& cases, ExactRecord exact) {
    const Union::Case* found = cases.Find(exact.id);
    if (!found) return writer.Nil();
    writer.ArrayHeader(2);
    writer.FixedInt32(found->tag);
    Value(found->record(), exact.whole);
  }

  void Entries(const Type& type, Contents contents) {
    writer.MapHeader(contents.count);
    for (size_t i = 0; i < contents.count; ++i) {
      for (const Field& half : type.element().fields) Value(half.type(), half.In(type.At(contents.first, i)));
    }
  }

  // The fast road. Each function gives the place after what it wrote.

  uint8_t* Record(uint8_t* out, const Type& type, const void* record) {
    if (++depth > MaxDepth) FailTooDeep(type);
    const size_t roomForNumbers = (type.width + 1) * Writer::LongestNumber;
    out = Writer::PutArrayHeader(writer.Room(out, roomForNumbers), type.width);
    for (const FieldRun& run : type.runs) {
      const void* value = static_cast<const char*>(record) + run.offset;
      if (run.kind == TypeKind::Int32) {
        out = Int32s(out, value, run.count);
      } else if (run.kind == TypeKind::Bool) {
        out = Writer::PutBool(out, As<bool>(value));
      } else if (run.kind <= TypeKind::Int16) {
        out = Writer::PutInt(out, run.kind == TypeKind::Int8 ? Load<int8_t>(value) : Load<int16_t>(value));
      } else if (IsPlainlyAbsent(run.kind, value)) {
        out = Writer::PutByte(out, Writer::NilCode);
      } else {
        out = writer.Room(Larger(out, run.kind, run.type(), value), roomForNumbers);
      }
    }
    --depth;
    return out;
  }

  uint8_t* Elements(uint8_t* out, const Type& type, const void* list) {
    const Contents contents = type.contents(list);
    out = writer.Room(out, (contents.count + size_t(1)) * Writer::LongestNumber);
    out = Writer::PutArrayHeader(out, contents.count);
    if (contents.count == 0) return out;
    const Type& element = type.element();
    if (element.kind == TypeKind::Int32) return Int32s(out, contents.first, contents.count);
    for (size_t i = 0; i < contents.count; ++i) {
      const void* value = type.At(contents.first, i);
      out = IsPlainlyAbsent(element.kind, value) ? Writer::PutByte(writer.Room(out, 1), Writer::NilCode)
                                                 : Larger(out, element.kind, element, value);
    }
    return out;
  }

  // One at least, where there is room for them.
  [[gnu::always_inline]] static uint8_t* Int32s(uint8_t* out, const void* first, size_t count) {
    const char* next = static_cast<const char*>(first);
    do {
      out = Writer::PutInt(out, Load<int32_t>(next));
      next += sizeof(int32_t);
    } while (--count > 0);
    return out;
  }

  [[gnu::always_inline]] static bool IsPlainlyAbsent(TypeKind kind, const void* value) {
    if (kind == TypeKind::Text) return As<Text>(value).IsAbsent();
    return (kind == TypeKind::Ref || kind == TypeKind::List) && !HeldBy(value);
  }

  [[gnu::always_inline]] uint8_t* Larger(uint8_t* out, TypeKind kind, const Type& type, const void* value) {
    if (kind == TypeKind::Ref) return Record(out, type.element(), HeldBy(value));
    if (kind == TypeKind::List) return Elements(out, type, value);
    writer.next = out;
    Value(type, value);
    return writer.next;
  }

  Writer& writer;
  int depth = 0;
};

void Write(Writer& writer, const Type& type, const void* value) { Encoder(writer).Value(type, value); }

}  // namespace MessagePack

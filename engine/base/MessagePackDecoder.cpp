/*
 * Walks a Type and the reader's input side by side and fills the value in place. Value tries the
 * single kinds first and sends the rest to Compound, whose branches come back to Value, Member or
 * Record for what lies inside. Entering a record, list or map adds a step and leaving it takes the
 * step away, so after an error the remaining steps tell Placed where reading stopped. One budget,
 * never refilled, pays for what is made on the way.
 */
#include <algorithm>
#include <cstring>

#include "engine/base/MessagePack.h"

namespace MessagePack {
namespace {

// About what the heap and a Ref's bookkeeping add to everything that is made.
constexpr size_t AllocationOverhead = 64;

// For the members that a newer peer may have added to an enumeration.
constexpr size_t SpareKeys = 256;

// Keys chosen to collide make a map's work grow with the square of its size. Maps in messages are keyed by
// enumerations, which cannot honestly give many more keys than they have members.
bool HasRoomFor(const Type& map, size_t keys) {
  // The first field of a map's entry is its key. Keys that are no enumeration have no names and so
  // no limit here; an enumeration of 10 members lets 266 keys through.
  const EnumNames* names = map.element().fields[0].type().enumNames;
  return !names || keys <= names->members.size() + SpareKeys;
}

// Through memcpy, because the value may be an enumeration.
template <class Integer>
void Store(void* value, Integer number) {
  std::memcpy(value, &number, sizeof number);
}

[[noreturn, gnu::noinline]] void Refuse(const char* reason) { throw Error(reason); }

class Decoder {
 public:
  Decoder(Reader& reader, size_t budget) : reader(reader), budget(budget) {}

  void Value(const Type& type, void* value) {
    if (!Single(type.kind, value)) Compound(type, value);
  }

  // The error with the place where the decoding stopped.
  Error Placed(const std::string& reason) const {
    // Record steps add a member's name and list or map steps an index, giving for instance
    // .items[2].name. The innermost named member goes to the front of the message, and the full
    // path follows only when more than one step was open.
    std::string path;
    const Step* innermost = nullptr;
    for (const Step& step : std::span(steps, depth)) {
      if (step.record && step.position < step.record->fields.size()) {
        path += "." + step.record->fields[step.position].name;
        innermost = &step;
      } else {
        path += "[" + std::to_string(step.position) + "]";
      }
    }
    if (!innermost) return Error(reason, path.empty() ? "" : ", at " + path);

    const std::string record = innermost->record->Name();
    const std::string& member = innermost->record->fields[innermost->position].name;
    const std::string root = steps[0].record ? steps[0].record->Name() : "";
    Error error(reason, ", in " + record + "." + member + (depth > 1 ? " (at " + root + path + ")" : ""));
    error.record = record;
    error.member = member;
    return error;
  }

 private:
  // The way down to the value being read. An error leaves it standing, for Placed.
  struct Step {
    const Type* record;  // null in a list or a map
    size_t position;
  };

  Step& Descend(const Type* record) {
    // Checked before the step is stored, as the array of steps has a fixed size: 500 open steps
    // are allowed and the next one is refused.
    if (depth == MaxDepth) Refuse("Nested too deeply");
    return steps[depth++] = {record, 0};
  }

  void Spend(size_t bytes) {
    // The overhead makes even an empty list cost 64 bytes, so a flood of tiny values uses up the
    // budget too.
    bytes += AllocationOverhead;
    if (bytes > budget) Refuse("The data would take too much memory");
    budget -= bytes;
  }

  // Most members are single values, which their kind describes well enough: no call, and no look at their Type.
  [[gnu::always_inline]] bool Single(TypeKind kind, void* value) {
    // Relies on the order of the kinds: whatever comes after Gap goes to Compound, and a kind up
    // to Gap without a case below has its value skipped and its member left as it was.
    if (kind > TypeKind::Gap) return false;
    switch (kind) {
      case TypeKind::Bool: Store(value, reader.Bool()); break;
      case TypeKind::Int8: Store(value, reader.Fitting<int8_t>()); break;
      case TypeKind::Int16: Store(value, reader.Fitting<int16_t>()); break;
      case TypeKind::Int32: Store(value, reader.Fitting<int32_t>()); break;
      case TypeKind::Int64: Store(value, reader.Int()); break;
      case TypeKind::UInt8: Store(value, reader.Fitting<uint8_t>()); break;
      case TypeKind::UInt16: Store(value, reader.Fitting<uint16_t>()); break;
      case TypeKind::UInt32: Store(value, reader.Fitting<uint32_t>()); break;
      case TypeKind::UInt64: Store(value, reader.UInt()); break;
      case TypeKind::Float: Store(value, float(reader.Number())); break;
      case TypeKind::Double: Store(value, reader.Number()); break;
      case TypeKind::Text: TextValue(*static_cast<Text*>(value)); break;
      case TypeKind::Decimal: DecimalValue(*static_cast<Decimal*>(value)); break;
      case TypeKind::DateTime: *static_cast<DateTime*>(value) = reader.Timestamp(); break;
      case TypeKind::TimeSpan: static_cast<TimeSpan*>(value)->ticks = reader.Int(); break;
      default: reader.Skip(); break;
    }
    return true;
  }

  [[gnu::noinline]] void TextValue(Text& text) {
    if (reader.TryNil()) {
      if (!text.IsAbsent()) text = {};
      return;
    }
    const std::string_view read = reader.String();
    Spend(read.size());
    text = read;
  }

  [[gnu::noinline]] void DecimalValue(Decimal& number) {
    const std::optional<Decimal> parsed = ParseDecimal(reader.String());
    if (!parsed) Refuse("The text is no decimal number");
    number = *parsed;
  }

  void Compound(const Type& type, void* value) {
    // Ahead of the nil test, since a record held by value has no absent state to clear to.
    if (type.kind == TypeKind::Record) return Record(type, value);
    if (reader.TryNil()) return type.clear(value);
    switch (type.kind) {
      case TypeKind::Binary: return Binary(type, value);
      case TypeKind::Union: return UnionValue(type, value);
      case TypeKind::List: return Elements(type, value);
      case TypeKind::Map: return Entries(type, value);
      default: return Value(type.element(), Make(type, value, 1));
    }
  }

  void* Make(const Type& holder, void* value, size_t count) {
    // Charged before anything is made, so a huge count in a few bytes fails here: 10 million
    // elements of 16 bytes exceed the default budget of 64 MB.
    Spend(count * holder.stride);
    return holder.make(value, count);
  }

  void Record(const Type& type, void* record) {
    if (type.readsAnyValue) return reader.Skip();
    const size_t sent = reader.ArrayHeader();
    const size_t known = std::min<size_t>(sent, type.width);
    const Field* const fields = type.fields.data();
    Step& step = Descend(&type);
    for (size_t i = 0; i < known; ++i) {
      step.position = i;
      Member(fields[i], record);
    }
    // With a width of 5, 3 sent values fill members 0 to 2 and the others are cleared; of 7 sent,
    // the last two are skipped.
    if (sent != type.width) Mend(type, record, sent, step);
    if (type.afterRead) type.afterRead(record);
    --depth;
  }

  [[gnu::always_inline]] void Member(const Field& field, void* record) {
    if (!Single(field.kind, field.In(record))) Compound(field.type(), field.In(record));
  }

  // For a record from an older or a newer peer.
  [[gnu::noinline]] void Mend(const Type& type, void* record, size_t sent, Step& step) {
    for (size_t i = sent; i < type.fields.size(); ++i) Clear(type.fields[i].type(), type.fields[i].In(record));
    // Past the last field, so that an error while skipping is placed by index and not blamed on a
    // member.
    for (step.position = type.fields.size(); step.position < sent; ++step.position) reader.Skip();
  }

  void Binary(const Type& type, void* value) {
    const ByteView bytes = reader.Binary();
    std::ranges::copy(bytes, static_cast<uint8_t*>(Make(type, value, bytes.size())));
  }

  [[gnu::noinline]] void UnionValue(const Type& type, void* value) {
    if (reader.ArrayHeader() != 2) {
      throw Error(std::string("Invalid Union data was detected. Type:global::") + type.cases->name);
    }
    const Union::Case* found = type.cases->Find(reader.Fitting<int32_t>());
    // Cleared first, so that an unknown tag or a nil record leaves the value absent rather than
    // holding what it had before.
    type.clear(value);
    if (!found) return reader.Skip();
    if (reader.TryNil()) return;
    Spend(found->record().size);
    Record(found->record(), found->make(value));
  }

  void Elements(const Type& type, void* value) {
    const size_t count = reader.ArrayHeader();
    void* const first = Make(type, value, count);
    const Type& element = type.element();
    // The reference stays good while elements descend further, because the steps are an array that
    // never moves.
    Step& step = Descend(nullptr);
    for (size_t i = 0; i < count; ++i) {
      step.position = i;
      Value(element, type.At(first, i));
    }
    --depth;
    if (type.settle) type.settle(value);
  }

  [[gnu::noinline]] void Entries(const Type& type, void* value) {
    const size_t count = reader.MapHeader();
    if (!HasRoomFor(type, count)) Refuse("The map has too many keys");
    void* const first = Make(type, value, count);
    Step& step = Descend(nullptr);
    for (; step.position < count; ++step.position) {
      for (const Field& half : type.element().fields) Member(half, type.At(first, step.position));
    }
    --depth;
    // Repeats are looked for only here, once every key has been read.
    if (!type.settle(value)) Refuse("The map repeats a key");
  }

  Reader& reader;
  size_t budget;
  size_t depth = 0;
  Step steps[MaxDepth];
};

}  // namespace

void Read(Reader& reader, const Type& type, void* value, size_t budget) {
  // Outside the try block, so that its steps still exist when the error is caught and Placed reads
  // them.
  Decoder decoder(reader, budget);
  try {
    decoder.Value(type, value);
  } catch (const Error& error) {
    throw decoder.Placed(error.reason);
  }
}

}  // namespace MessagePack

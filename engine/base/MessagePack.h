// Records to MessagePack and back. Messages and table files share these rules:
//
// - A record is an array of its FIELDS. A longer array is read with the rest skipped; after a shorter one the missing
//   members are zero or absent, whatever the constructor gave them.
// - Integers and enumerations are written in their shortest form, and read from any form that fits the member.
// - A float is read from any number. TimeSpan is its ticks, DateTime a timestamp in UTC, Decimal its text,
//   List<uint8_t> binary. What is absent is nil; nil for a member that cannot be absent is an error.
// - A Ref to a UNION base is [tag, record], by the exact class. An unknown tag reads as absent, and an unknown class
//   is written as nil. Any other Ref is written as the class that it is declared with.
// - A key that a map repeats is an error.
#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/MessagePackError.h"
#include "engine/base/MessagePackReader.h"
#include "engine/base/MessagePackWriter.h"
#include "engine/base/Type.h"

namespace MessagePack {

constexpr int MaxDepth = 500;  // of records and lists inside each other, in reading and in writing

// The memory that one decoding may take. A single byte can stand for a large record, so the input's size is no bound.
constexpr size_t DefaultBudget = 64 << 20;

void Write(Writer& writer, const Type& type, const void* value);
// After an error the value is half filled: Unpack keeps that from its callers.
void Read(Reader& reader, const Type& type, void* value, size_t budget = DefaultBudget);

template <class T>
Bytes Pack(const T& value) {
  Writer writer;
  Write(writer, TypeOf<T>(), &value);
  return writer.Finish();
}

// Reads one value, and throws Error if it cannot. With T a Ref, nil gives an absent one.
template <class T>
T Unpack(Reader& reader, size_t budget = DefaultBudget) {
  T value{};
  Read(reader, TypeOf<T>(), &value, budget);
  return value;
}

// What follows the first value is not looked at.
template <class T>
T Unpack(ByteView bytes, size_t budget = DefaultBudget) {
  Reader reader(bytes);
  return Unpack<T>(reader, budget);
}

}  // namespace MessagePack

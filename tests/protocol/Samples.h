// Messages of every registered kind, with a value of its own in every member.
#pragma once

#include "engine/base/Type.h"

// Nothing stays zero or absent: lists get two elements, unions take their cases by turns.
void FillWithSamples(const Type& type, void* value);

// Base is Protocol or ProtocolRes. The member ProtocolId is filled like any other.
template <class Base>
Ref<Base> SampleOf(int32_t kind) {
  const Union::Case& found = *Union::Of<Base>().Find(kind);
  Ref<Base> message;
  FillWithSamples(found.record(), found.make(&message));
  return message;
}

/*
 * Fills an object of any described type with sample values by walking its Type. Fill visits the
 * fields first, then hands unions, holders and single values to their own methods, which call back
 * into Fill for what they contain. One counter runs through the whole walk, so a value depends on
 * the order of the visits, and a new Filler repeats the same samples.
 */
#include "tests/protocol/Samples.h"

namespace {

class Filler {
 public:
  void Fill(const Type& type, void* value) {
    for (const Field& field : type.fields) Fill(field.type(), field.In(value));
    if (type.kind == TypeKind::Union) return FillUnion(*type.cases, value);
    if (type.IsHolder()) return FillHolder(type, value);
    if (type.kind != TypeKind::Record && type.kind != TypeKind::Gap) FillSingle(type, value);
  }

 private:
  void FillUnion(const Union& cases, void* value) {
    const std::vector<int32_t> tags = cases.Tags();
    const Union::Case& chosen = *cases.Find(tags.at(++turn % tags.size()));
    Fill(chosen.record(), chosen.make(value));
  }

  void FillHolder(const Type& type, void* value) {
    const size_t count = type.kind == TypeKind::Ref || type.kind == TypeKind::Optional ? 1 : 2;
    void* first = type.make(value, count);
    // The counter keeps running, so the refill below meets other numbers than the ones that
    // clashed.
    for (size_t i = 0; i < count; ++i) Fill(type.element(), type.At(first, i));
    // The two keys of a map may have come out alike.
    if (type.settle && !type.settle(value)) FillHolder(type, value);
  }

  void FillSingle(const Type& type, void* value) {
    const int64_t number = ++turn % 113 + 1;
    if (type.IsInteger()) {
      // Wide enough to be refused by any narrower member.
      SetInteger(type, value, number << (8 * (type.size - 1)));
    } else if (!SetFromText(type, value, SampleText(type.kind, std::to_string(number)))) {
      Fail("No sample for " + type.Name());
    }
  }

  static std::string SampleText(TypeKind kind, const std::string& number) {
    switch (kind) {
      case TypeKind::Bool: return "true";
      case TypeKind::Text: return "야구 " + number;
      case TypeKind::DateTime: return "2024-03-09 18:30:05." + number;
      case TypeKind::TimeSpan: return number + ".01:30";
      default: return number + ".25";
    }
  }

  size_t turn = 0;
};

}  // namespace

void FillWithSamples(const Type& type, void* value) { Filler().Fill(type, value); }

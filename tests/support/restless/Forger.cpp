/*
 * Spoils a few values in a copy of an answer, going by the descriptions of its types, so no kind
 * of answer needs code of its own. Forge draws a field of the answer, and Spoil goes down from
 * there, one drawn field or element at a time, until it replaces a value or a whole holder. On the
 * way back the calls put together the path that is printed. All draws come from one Random, so
 * adding or reordering a draw changes what a seed forges.
 */
#include "tests/support/restless/Forger.h"

#include <cstdio>
#include <limits>

#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "protocol/player/UserDataMessages.h"

namespace {

constexpr float ShareOfAnswers = 0.3f;
constexpr int MostForgeries = 4;        // In one answer.
constexpr float ShareOfHolders = 0.2f;  // The other times, something in them is forged.
constexpr int Counts[] = {1, 2, 7, 100};
// Even 1e30 is within the range of a float, so it stays finite when SpoilPlain narrows it.
constexpr double OddNumbers[] = {0, -1, 1e30, std::numeric_limits<double>::quiet_NaN()};

}  // namespace

// The answer passed in is never changed: it is returned as it is, or cloned first.
Ref<ZezGame::ProtocolRes> Forger::Forge(const Ref<ZezGame::ProtocolRes>& answer) {
  constexpr size_t OfEveryAnswer = 2;  // Its kind and its result, which have tests of their own.
  const ZezGame::ProtocolRes& truth = *answer;
  const Type& type = Union::Of<ZezGame::ProtocolRes>().Require(typeid(truth)).record();
  if (type.fields.size() <= OfEveryAnswer || chance.Value() > ShareOfAnswers) return answer;

  const Ref<ZezGame::ProtocolRes> forged = Clone(answer);
  // Range leaves out its upper end, so this makes one to four rounds. Two of them may strike the
  // same field.
  for (int left = chance.Range(1, MostForgeries + 1); left > 0; --left) {
    const Field& field = type.fields[chance.Range(int(OfEveryAnswer), int(type.fields.size()))];
    // The cast gives the start of the whole object, whatever its class, to match the record of its
    // actual type.
    const std::string place = Spoil(field.type(), field.In(dynamic_cast<void*>(forged.Get())));
    std::puts(Format("Forged: {0}.{1}{2}", type.Name(), field.name, place).c_str());
  }
  // A crash would lose what is still in the buffer.
  std::fflush(stdout);

  // A team that exists cannot be founded, so that only a new start would lead on.
  const auto account = forged.As<ZezGame::UserDataLoadRes>();
  if (account && account->CurrentUniformId == 0) {
    account->CurrentUniformId = answer.As<ZezGame::UserDataLoadRes>()->CurrentUniformId;
  }
  return forged;
}

// Gives the place below this one, and what stands there now.
std::string Forger::Spoil(const Type& type, void* value) {
  // A record without fields offers nothing to draw, and ends up cleared in SpoilPlain.
  if (type.kind == TypeKind::Record && !type.fields.empty()) {
    const Field& field = Drawn(type.fields, chance);
    return "." + field.name + Spoil(field.type(), field.In(value));
  }
  if (type.IsHolder()) return SpoilHolder(type, value);
  if (type.IsInteger()) {
    SpoilNumber(type, value);
  } else {
    SpoilPlain(type, value);
  }
  // Cut short, as a forged text may have 5000 letters.
  return " = " + Records::Print(type, value).substr(0, 40);
}

std::string Forger::SpoilHolder(const Type& type, void* holder) {
  const Contents contents = type.contents(holder);
  if (contents.count > 0 && type.element && chance.Value() > ShareOfHolders) {
    const int index = chance.Range(0, int(contents.count));
    void* const element = type.At(contents.first, index);
    // The way down goes by the declared element type. If the element is exactly of another, the
    // holder itself is spoilt instead.
    if (!type.exact || type.exact(element).id == *type.element().id)
      return Format("[{0}]", index) + Spoil(type.element(), element);
  }

  const bool canBeLong = type.kind == TypeKind::List && !type.settle;
  if (!canBeLong || chance.Value() < 0.5f) {
    type.clear(holder);
    return " is absent";
  }
  const int count = Drawn(Counts, chance);
  void* const first = type.make(holder, count);
  const bool filled = type.element().kind == TypeKind::Ref && chance.Value() < 0.5f;
  for (int i = 0; filled && i < count; ++i) type.element().make(type.At(first, i), 1);
  return Format(" has {0} {1} elements", count, filled ? "blank" : "absent");
}

void Forger::SpoilNumber(const Type& type, void* value) {
  const int64_t now = GetInteger(type, value);
  // Some may equal what is there already, as -now does for 0.
  const int64_t numbers[] = {-1,  -now,   now + 1,   now - 1,   0,         1,
                             127, 32'767, INT32_MAX, INT32_MIN, INT64_MAX, chance.Range(1, 5000)};
  // Draws again when a number is refused. The small ones, such as 0 and 1, let the loop end.
  while (!SetInteger(type, value, Drawn(numbers, chance))) {
  }
}

void Forger::SpoilPlain(const Type& type, void* value) {
  static const Text OddTexts[] = {{}, "", "{0", "[c][ff", "a\nb", std::string(5000, 'W')};
  static const TimeSpan OddSpans[] = {{}, TimeSpan::FromDays(-1), TimeSpan::FromDays(100'000), TimeSpan::Max(), {1}};
  static const DateTime OddTimes[] = {{}, DateTime::Max()};
  switch (type.kind) {
    case TypeKind::Bool: *static_cast<bool*>(value) ^= true; break;
    case TypeKind::Float: *static_cast<float*>(value) = float(Drawn(OddNumbers, chance)); break;
    case TypeKind::Double: *static_cast<double*>(value) = Drawn(OddNumbers, chance); break;
    case TypeKind::Text: *static_cast<Text*>(value) = Drawn(OddTexts, chance); break;
    case TypeKind::TimeSpan: *static_cast<TimeSpan*>(value) = Drawn(OddSpans, chance); break;
    case TypeKind::DateTime: *static_cast<DateTime*>(value) = Drawn(OddTimes, chance); break;
    default: Clear(type, value);
  }
}

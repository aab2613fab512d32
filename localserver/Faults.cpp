/*
 * Decides which trouble, if any, a request suffers. Draw asks Next, which takes the first waiting
 * fault that fits and otherwise leaves it to ByChance, and records what was dealt for Story. The
 * plan's random numbers are drawn in the order of the requests, so a run can be repeated from its
 * seed.
 */
#include "localserver/Faults.h"

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace LocalServer {
namespace {

using Zez::Result;
using ZezGame::ProtocolId;

constexpr Result ChanceResults[] = {Result::UnknownError, Result::InvalidData, Result::ServerNotFound,
                                    Result::AuthenticationExpired};
constexpr int ChanceStatuses[] = {404, 500, 502, 503};
constexpr float LongestChanceDelay = 25;  // Seconds: beyond every time-out of the client.

bool CanStrike(Trouble trouble, ProtocolId kind) {
  switch (trouble) {
    case Trouble::OptionalUpdate:
    case Trouble::RequiredUpdate: return kind == ProtocolId::Handshake2 || kind == ProtocolId::Handshake;
    case Trouble::ErrorAnswer:
    case Trouble::BadResult:
    case Trouble::Maintenance:
    case Trouble::Twice:
    case Trouble::OutOfDate: return kind != Fault::Downloads;
    default: return true;
  }
}

auto OneOf(const auto& choices, Random& random) { return choices[random.Range(0, int(std::size(choices)))]; }

}  // namespace

void Faults::Plan(FaultPlan given) {
  plan = std::move(given);
  random = Random(plan.seed);
  if (!plan.troubles.empty()) return;
  // Relies on the enum's order: whatever stands between these two is included.
  for (int trouble = +Trouble::Silence; trouble <= +Trouble::RequiredUpdate; ++trouble) {
    plan.troubles.push_back(Trouble(trouble));
  }
}

void Faults::Clear() {
  // `dealt` stays, so Story still tells what happened before.
  waiting.clear();
  plan.count = 0;
}

std::string Faults::Story() const {
  std::vector<std::string> events;
  for (const Dealt& fault : dealt) events.push_back(Format("{0} for {1}", fault.trouble, fault.kind));
  return Join(events, ", ");
}

Fault Faults::Draw(ProtocolId kind) {
  const Fault fault = Next(kind);
  if (fault.trouble != Trouble::None) dealt.push_back({fault.trouble, kind});
  return fault;
}

Fault Faults::Next(ProtocolId kind) {
  for (Fault& fault : waiting) {
    // A fault without a kind is compared with the request's own and so fits. One with times = 2
    // strikes twice, then stays in the list at 0 and is passed over.
    if (fault.times == 0 || fault.kind.value_or(kind) != kind || !CanStrike(fault.trouble, kind)) continue;
    if (fault.times != Fault::Always) --fault.times;
    return fault;
  }
  return ByChance(kind);
}

Fault Faults::ByChance(ProtocolId kind) {
  if (plan.count <= 0 || random.Value() > plan.chance) return {};
  std::vector<Trouble> possible = plan.troubles;
  std::erase_if(possible, [&](Trouble trouble) { return !CanStrike(trouble, kind); });
  if (possible.empty()) return {};
  --plan.count;
  // Braces evaluate in order, and all four values are drawn even if the trouble uses none of them.
  // Another order would change what a seed gives.
  return {.trouble = OneOf(possible, random),
          .delay = TimeSpan::FromSeconds(random.Range(0.f, LongestChanceDelay)),
          .result = OneOf(ChanceResults, random),
          .status = OneOf(ChanceStatuses, random)};
}

}  // namespace LocalServer

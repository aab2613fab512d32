// Trouble on demand, for tests.
//
//   server->faults.Add({.trouble = Trouble::Silence, .kind = ProtocolId::Auth, .times = 2});
//   server->faults.Plan({.seed = 7});
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "protocol/core/Protocol.h"

namespace LocalServer {

ENUM(Trouble, int8_t, None,
     // The request is not carried out.
     Silence,
     HttpError,    // With `status`.
     ErrorAnswer,  // An ErrorRes with `result`.
     BadResult,    // The request's own answer with `result`.
     Maintenance,  // The gate announces it; all else is told MaintenanceNow.
     // It is carried out, but its answer suffers.
     LostAnswer,
     Slow,  // By `delay`.
     Cut, Garbage,
     Twice,      // It comes, and comes again in place of the next request's.
     OutOfDate,  // The last answer to its kind comes instead; at first, the last of any kind.
     // Only handshakes have these.
     OptionalUpdate, RequiredUpdate)

struct Fault {
  static constexpr int Always = -1;
  static constexpr ZezGame::ProtocolId Downloads = ZezGame::ProtocolId::None;  // The kind of a GET.

  Trouble trouble{};
  std::optional<ZezGame::ProtocolId> kind;  // Without one, every request that can have the trouble.
  int times = Always;                       // A resend counts.
  TimeSpan delay = {3 * TimeSpan::TicksPerSecond};
  Zez::Result result = Zez::Result::UnknownError;
  int status = 503;
};

// Faults by chance: the same seed and the same requests give the same faults.
struct FaultPlan {
  uint64_t seed = 1;
  float chance = 0.3f;            // For each request.
  int count = 6;                  // Then the server behaves.
  std::vector<Trouble> troubles;  // All of them when empty.
};

class Faults {
 public:
  struct Dealt {
    Trouble trouble;
    ZezGame::ProtocolId kind;
  };

  // Of several that fit a request the oldest strikes, and the plan only when none does.
  void Add(Fault fault) { waiting.push_back(fault); }
  void Plan(FaultPlan given);
  void Clear();

  // "Silence for Auth, Cut for TermsList", for the message of a failed test.
  std::string Story() const;
  std::vector<Dealt> dealt;

  // The server's side: what this request is to suffer.
  Fault Draw(ZezGame::ProtocolId kind);

 private:
  Fault Next(ZezGame::ProtocolId kind);
  Fault ByChance(ZezGame::ProtocolId kind);

  std::vector<Fault> waiting;
  FaultPlan plan{.count = 0};
  Random random;
};

}  // namespace LocalServer

#include "core/toolbox/Logger.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <mutex>
#include <vector>

#include "core/util/Singleton.h"
#include "engine/base/CallStack.h"

namespace G::Util::Logger {
namespace {

struct Listeners {
  std::mutex mutex;
  std::vector<LogEventHandler> all{DisplayLog};
};

Listeners& TheListeners() { return *Singleton<Listeners>::Instance(); }

// A copy, so that listeners can join and leave while an entry is being sent.
std::vector<LogEventHandler> ListenersNow() {
  std::lock_guard lock(TheListeners().mutex);
  return TheListeners().all;
}

DateTime LocalNow() {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  return DateTime::FromUnixSeconds(now + local.tm_gmtoff);
}

std::string Describe(const std::exception& error) {
  return error.what() + CallStack::Describe(CallStack::OfLastThrow());
}

}  // namespace

void LogEvent::Add(LogEventHandler listener) {
  std::lock_guard lock(TheListeners().mutex);
  TheListeners().all.push_back(listener);
}

void LogEvent::Remove(LogEventHandler listener) {
  std::lock_guard lock(TheListeners().mutex);
  std::vector<LogEventHandler>& all = TheListeners().all;
  if (const auto found = std::ranges::find(all, listener); found != all.end()) all.erase(found);
}

void DisplayLog(const std::string& text) { std::puts(text.c_str()); }

void Log(std::string_view text) {
  try {
    const std::string entry = Stamped(LocalNow(), text);
    for (LogEventHandler listener : ListenersNow()) listener(entry);
  } catch (...) {
    // There is nowhere left to report it.
  }
}

void Log(const std::exception& error) { Log(Describe(error)); }

void Log(std::string_view text, const std::exception& error) { Log(std::string(text) + "\n" + Describe(error)); }

std::string Stamped(DateTime localTime, std::string_view text) {
  return Format("[{0:yy/MM/dd hh:mm:ss}] {1}", localTime, text);
}

}  // namespace G::Util::Logger

/*
 * Turns messages and caught exceptions into entries and sends them through Write, which counts
 * errors and hands each entry to the listener or, without one, to stderr. The settings, the error
 * count and the tally of repeated errors sit in one static state, made on first use and guarded by
 * one mutex. Print takes no lock itself and relies on Write holding it.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <exception>
#include <map>
#include <mutex>

#include "engine/base/CallStack.h"
#include "engine/base/Files.h"

namespace Log {
namespace {

struct State {
  // Recursive, so that a listener, which runs with the lock held, can log or call SetListener on
  // the same thread.
  std::recursive_mutex mutex;
  Listener listener = nullptr;
  bool verbose = false;
  int errorCount = 0;
  std::map<std::pair<std::vector<void*>, std::string>, int> timesSeen;
};

State& TheState() {
  static State state;
  return state;
}

// Needs a number above zero, since 0 would divide to 0 forever. 100 comes down to 1 and passes; 20
// stops at 2 and fails.
bool IsPowerOfTen(int number) {
  while (number % 10 == 0) number /= 10;
  return number == 1;
}

// A hook that fails every frame shows its lines once, then only how often it has failed.
void Print(const Entry& entry) {
  State& state = TheState();
  if (entry.level == Level::Info && !state.verbose) return;
  constexpr const char* Labels[] = {"", "warning: ", "error: "};
  std::string line = Labels[static_cast<int>(entry.level)] + entry.text;
  if (entry.level == Level::Error) {
    // Errors with calls are told apart by the calls alone, so a message that varies still counts
    // as one failure.
    int times = ++state.timesSeen[{entry.calls, entry.calls.empty() ? entry.text : ""}];
    if (!IsPowerOfTen(times)) return;
    line += times == 1 ? entry.Where() : " (" + std::to_string(times) + " times now)";
  }
  std::fprintf(stderr, "%s\n", line.c_str());
}

void Write(const Entry& entry) {
  State& state = TheState();
  std::lock_guard lock(state.mutex);
  if (entry.level == Level::Error) ++state.errorCount;
  (state.listener ? state.listener : Print)(entry);
}

Entry EntryOfCurrentException() {
  try {
    std::rethrow_exception(std::current_exception());
  } catch (const DiskFailure& failure) {
    return {Level::Error, failure.what(), {}};
  } catch (const std::exception& exception) {
    return {Level::Error, exception.what(), CallStack::OfLastThrow()};
  } catch (...) {
    return {Level::Error, "An unknown exception", CallStack::OfLastThrow()};
  }
}

}  // namespace

std::string Entry::Where() const { return CallStack::Describe(calls); }

void Info(std::string_view text) { Write({Level::Info, std::string(text)}); }
void Warning(std::string_view text) { Write({Level::Warning, std::string(text)}); }
void Error(std::string_view text) { Write({Level::Error, std::string(text)}); }

void CaughtException(std::string_view prefix) {
  Entry entry = EntryOfCurrentException();
  entry.text.insert(0, prefix);
  Write(entry);
}

int ErrorCount() {
  std::lock_guard lock(TheState().mutex);
  return TheState().errorCount;
}

void SetListener(Listener listener) {
  std::lock_guard lock(TheState().mutex);
  TheState().listener = listener;
}

void SetVerbose(bool verbose) {
  std::lock_guard lock(TheState().mutex);
  TheState().verbose = verbose;
}

}  // namespace Log

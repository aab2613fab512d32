// The log, and the guard that turns an exception into an entry of it. Any thread may write.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Log {

enum class Level { Info, Warning, Error };

struct Entry {
  Level level;
  std::string text;
  // The calls that an exception came through; empty for a plain line.
  std::vector<void*> calls;

  // Those calls as files and lines. Slow.
  std::string Where() const;
};

void Info(std::string_view text);
void Warning(std::string_view text);
void Error(std::string_view text);

// Inside a catch block: logs the exception as an error, after the given text, with the lines it came through.
void CaughtException(std::string_view prefix = {});

// Of the whole process so far: for programs whose exit code tells whether anything went wrong.
int ErrorCount();

// Receives every entry in the console's place. Null gives them back to the console.
using Listener = void (*)(const Entry& entry);
void SetListener(Listener listener);

// The console shows warnings and errors, and everything when verbose.
void SetVerbose(bool verbose);

}  // namespace Log

// Runs a hook, click, timer or answer: an exception ends that one, is logged, and the game goes on. False if it failed.
template <class Function>
bool Guard(Function&& function) {
  try {
    function();
    return true;
  } catch (...) {
    Log::CaughtException();
    return false;
  }
}

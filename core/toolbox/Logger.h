// Not called by the game.
// The utility library's log, for tools: one for the process, for any thread, stamped by the machine's own clock. The
// game writes to engine/base/Log.h.
#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "engine/base/Format.h"

namespace G::Util::Logger {

using LogEventHandler = void (*)(const std::string& text);

// Listeners are called in the order in which they joined. At first there is one, DisplayLog.
namespace LogEvent {
void Add(LogEventHandler listener);
void Remove(LogEventHandler listener);
}  // namespace LogEvent

void DisplayLog(const std::string& text);

// None of these throws. An error is followed by the calls that this thread's latest throw came through.
void Log(std::string_view text);
void Log(const std::exception& error);
void Log(std::string_view text, const std::exception& error);

template <class... Arguments>
  requires(sizeof...(Arguments) > 0 && (!std::derived_from<Arguments, std::exception> && ...))
void Log(std::string_view format, const Arguments&... arguments) {
  Log(Format(format, arguments...));
}

// "[26/02/03 02:05:09] text", on a 12-hour clock.
std::string Stamped(DateTime localTime, std::string_view text);

}  // namespace G::Util::Logger

// The engine's exception. It ends the callback in which it is thrown, never the game: see Guard in Log.h.
#pragma once

#include <cstddef>
#include <stdexcept>
#include <string>
#include <string_view>

class Failure : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Out of line, so that checked accesses stay small and a debugger needs one breakpoint.
[[noreturn]] void Fail(const std::string& why);
// The __PRETTY_FUNCTION__ of a member of Ref<T> ends in "[T = Zez::Card]", which names what was absent.
[[noreturn]] void FailAbsent(std::string_view function);
[[noreturn]] void FailIndex(size_t index, size_t size);

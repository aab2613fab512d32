// The string of records. It remembers whether it was ever given, because absent and empty differ on the wire; both
// read as empty. `= {}` is absent, `= ""` is given. Outside records, use std::string.
#pragma once

#include <string>
#include <string_view>
#include <utility>

class Text : public std::string {
 public:
  Text() = default;
  Text(const char* text) : std::string(text), given(true) {}
  Text(std::string_view text) : std::string(text), given(true) {}
  Text(std::string text) : std::string(std::move(text)), given(true) {}

  bool IsAbsent() const { return !given && empty(); }

 private:
  bool given = false;
};

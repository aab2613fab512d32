/*
 * Sorts command-line words into positional arguments and options. Names are lowered both when
 * stored and when looked up, so the two agree.
 */
#include "core/toolbox/ArgumentParser.h"

#include "engine/base/Strings.h"

namespace G::Util {

void ArgumentParser::Parse(const std::vector<std::string>& args) {
  for (const std::string& arg : args) {
    // A value must be in the same word: "--out x" gives an option without a value and an argument
    // "x".
    if (arg.starts_with("--")) {
      AddOption(arg.substr(2));
    } else {
      arguments.push_back(arg);
    }
  }
}

std::optional<std::string> ArgumentParser::GetArgument(int index) const {
  if (index < 0 || index >= ArgumentCount()) return std::nullopt;
  return arguments[index];
}

std::optional<std::string> ArgumentParser::GetOption(std::string_view key) const {
  const auto found = options.find(ToLower(key));
  return found == options.end() ? std::nullopt : found->second;
}

bool ArgumentParser::IsOption(std::string_view key) const { return options.contains(ToLower(key)); }

void ArgumentParser::AddOption(const std::string& written) {
  const size_t equals = written.find('=');
  const std::string name = ToLower(written.substr(0, equals));
  // Only the first equals sign splits: "--Out=a=b" stores "a=b" under "out". "--out=" stores an
  // empty value, which differs from none.
  options[name] = equals == written.npos ? std::nullopt : std::optional(written.substr(equals + 1));
}

}  // namespace G::Util

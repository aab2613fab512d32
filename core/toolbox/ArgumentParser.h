// Not called by the game.
// A command line of positional arguments and options, --name or --name=value. The case of a name does not count.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace G::Util {

class ArgumentParser {
 public:
  ArgumentParser() = default;
  explicit ArgumentParser(const std::vector<std::string>& args) { Parse(args); }

  // Adds to what was parsed before. Of two options of one name the later counts.
  void Parse(const std::vector<std::string>& args);

  std::vector<std::string> Arguments() const { return arguments; }
  int ArgumentCount() const { return int(arguments.size()); }
  int OptionCount() const { return int(options.size()); }

  std::optional<std::string> GetArgument(int index) const;
  // Nothing also for an option without a value.
  std::optional<std::string> GetOption(std::string_view key) const;
  bool IsOption(std::string_view key) const;

 private:
  void AddOption(const std::string& written);

  std::vector<std::string> arguments;
  std::map<std::string, std::optional<std::string>> options;
};

}  // namespace G::Util

/*
 * Keeps the openers in one map by name, so Names lists them in sorted order.
 */
#include "engine/scene/Sample.h"

#include <map>

namespace {

std::map<std::string_view, Samples::Opener>& Openers() {
  static std::map<std::string_view, Samples::Opener> openers;
  return openers;
}

}  // namespace

// The text of the name is not copied and must outlast the map. A name already taken keeps its
// first opener, and this gives false.
bool Samples::Register(std::string_view name, Opener open) { return Openers().emplace(name, open).second; }

Samples::Opener Samples::Find(std::string_view name) {
  auto found = Openers().find(name);
  return found == Openers().end() ? nullptr : found->second;
}

std::vector<std::string_view> Samples::Names() {
  std::vector<std::string_view> names;
  for (const auto& [name, open] : Openers()) names.push_back(name);
  return names;
}

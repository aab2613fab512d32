// Not called by the game.
// The resources that a code module has linked into the program. A module announces itself from one of its sources:
//
//   static const CodeModule Module{.name = "Tools", .types = {typeid(Packer)}, .resources = {{"Tools.help", "..."}}};
//   static const bool Announced = AssemblyEx::Announce(Module);
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "core/util/Version.h"
#include "engine/base/Bytes.h"

namespace G::Util {

struct CodeModule {
  std::string name;
  Version version;
  bool isEntry = false;  // It holds main.
  std::vector<std::type_index> types;
  std::map<std::string, std::string_view> resources;  // By the module's name, ".", and their own.
};

class AssemblyEx {
 public:
  // Before main.
  static bool Announce(const CodeModule& module);

  // The entry module; the one that defines a type; or that of the type whose type_info has that name.
  AssemblyEx();
  explicit AssemblyEx(std::type_index type) : AssemblyEx(type.name()) {}
  explicit AssemblyEx(std::string_view typeName);

  // Both throw when no module was found.
  const std::string& Name() const;
  std::string FullName() const;

  // Nothing when there is no such resource. The other three throw then.
  std::optional<ByteView> GetStream(std::string_view resourceName) const;
  Bytes GetData(std::string_view resourceName) const;
  // As UTF-8, which it is unless a byte-order mark says UTF-16 or UTF-32.
  std::string GetText(std::string_view resourceName) const;
  std::vector<std::string> GetLines(std::string_view resourceName) const;

  const CodeModule* Assembly = nullptr;
};

}  // namespace G::Util

// What the player allows the application, by the platform's names for it.
#pragma once

#include <map>
#include <set>

#include "engine/base/Enum.h"
#include "engine/device/phone/Service.h"

namespace Phone {

ENUM(Permission, int8_t, Granted, Denied, DeniedForGood)

class Permissions : public Service<Permissions> {
 public:
  bool IsGranted(const std::string& name) const { return granted.contains(name); }
  void Request(const std::string& name, Action<Permission> answer);

  // The stand-in.
  std::set<std::string> granted;
  std::map<std::string, Permission> choices;  // What the player says when asked; yes to all others.
};

}  // namespace Phone

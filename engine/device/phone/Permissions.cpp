/*
 * Answers permission requests later from scripted choices. A grant is remembered and outranks any
 * later choice, while a denial is not stored.
 */
#include "engine/device/phone/Permissions.h"

namespace Phone {

void Permissions::Request(const std::string& name, Action<Permission> answer) {
  Note("Permissions.Request", {name});
  Later([this, name, pending = Pending(answer)] {
    Permission choice = IsGranted(name) || !choices.contains(name) ? Permission::Granted : choices[name];
    if (choice == Permission::Granted) granted.insert(name);
    pending(choice);
  });
}

}  // namespace Phone

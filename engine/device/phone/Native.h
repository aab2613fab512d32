// The bridge to platform classes, for code that must name class, method and arguments exactly.
#pragma once

#include <functional>
#include <map>
#include <variant>

#include "engine/device/phone/Service.h"

namespace Phone {

// An argument or a result: nothing, a plain value, or a list. An object is the list of its values.
struct NativeValue : std::variant<std::monostate, bool, int32_t, int64_t, std::string, std::vector<NativeValue>> {
  using variant::variant;

  // Throws when it is of another kind.
  template <class T>
  const T& As() const {
    return std::get<T>(*this);
  }
  // As the record has it: null, true, 5, 5L (64 bits), "text", [1, 2].
  std::string Print() const;
};
using NativeValues = std::vector<NativeValue>;

class Native : public Service<Native> {
 public:
  using Method = std::function<NativeValue(const NativeValues& arguments)>;

  // Noted as "className.method", arguments included: pass no secret. A method that nobody has defined gives nothing;
  // what a defined one throws reaches the caller.
  NativeValue Call(const std::string& className, const std::string& method, const NativeValues& arguments = {});

  // The stand-in. Whoever knows a platform class says what its methods do on this machine.
  void Define(const std::string& className, const std::string& method, Method body);
  // On a later frame, calls one of the EVENTS of the scene object of that name, if there is one then.
  void Deliver(const std::string& objectName, const std::string& event, const std::string& text);

 private:
  std::map<std::string, Method> methods;
};

}  // namespace Phone

/*
 * Stands in for platform methods with a table of functions keyed by "className.method". Calls are
 * recorded with printed arguments and then looked up, while messages in the other direction go to
 * scene objects by name.
 */
#include "engine/device/phone/Native.h"

#include "engine/base/Strings.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace Phone {
namespace {

Details PrintEach(const NativeValues& values) {
  Details printed;
  for (const NativeValue& value : values) printed.push_back(value.Print());
  return printed;
}

// Has one overload for each kind of value. Lists go back through PrintEach, so nesting works to
// any depth: a list of 5, a 64-bit 7 and an inner list of true prints as [5, 7L, [true]]. Quotes
// inside a text are not escaped.
struct Printer {
  std::string operator()(std::monostate) const { return "null"; }
  std::string operator()(bool value) const { return value ? "true" : "false"; }
  std::string operator()(int32_t value) const { return std::to_string(value); }
  std::string operator()(int64_t value) const { return std::to_string(value) + "L"; }
  std::string operator()(const std::string& value) const { return '"' + value + '"'; }
  std::string operator()(const NativeValues& values) const { return "[" + Join(PrintEach(values), ", ") + "]"; }
};

}  // namespace

std::string NativeValue::Print() const { return std::visit(Printer(), static_cast<const variant&>(*this)); }

NativeValue Native::Call(const std::string& className, const std::string& method, const NativeValues& arguments) {
  std::string name = className + "." + method;
  // Noted before the lookup, so calls to undefined methods, and those that throw, are in the
  // record too.
  Note(name, PrintEach(arguments));
  auto found = methods.find(name);
  return found == methods.end() ? NativeValue() : found->second(arguments);
}

void Native::Define(const std::string& className, const std::string& method, Method body) {
  // Defining the same name again replaces the earlier body.
  methods[className + "." + method] = std::move(body);
}

void Native::Deliver(const std::string& objectName, const std::string& event, const std::string& text) {
  // The object is looked up when this runs, so no reference is held that could outlive it.
  Later([=] {
    if (Ref<SceneObject> object = Scenes::Current().Find(objectName)) object->Send(event, text);
  });
}

}  // namespace Phone

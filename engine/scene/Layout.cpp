/*
 * Gathers what a component's Fill declares and keeps the registries through which layouts find
 * classes. Constructing a Layout runs the Fill at once, and with an element each setting is read
 * from its attribute the moment it is declared. Events are kept as calls by name for Raise. The
 * registries map tags to the functions that add a component, and screen paths to tags and classes.
 */
#include "engine/scene/Layout.h"

#include <algorithm>
#include <map>
#include <typeindex>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/TypeName.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Whereabouts.h"

Layout::Layout(Component& component, const XmlNode* element) : component(component), element(element) {
  component.Fill(*this);
}

Layout::Layout(Component& component, const XmlNode* element, const std::function<void(Layout&)>& fill)
    : component(component), element(element) {
  fill(*this);
}

const Layout::Setting* Layout::FindSetting(std::string_view name) const {
  auto found = std::ranges::find(settings, name, &Setting::name);
  return found == settings.end() ? nullptr : &*found;
}

// True means the event exists, even if its method failed, since Guard catches that.
bool Layout::Raise(std::string_view event, std::string_view argument) const {
  auto found = std::ranges::find(events, event, &Call::name);
  if (found == events.end()) return false;
  Guard([&] { found->run(argument); });
  return true;
}

// The tag is noted even if no child has it. It is kept as a view, so its text must outlive this
// Layout.
std::vector<const XmlNode*> Layout::Data(std::string_view tag) {
  std::vector<const XmlNode*> found;
  if (!element) return found;
  dataTags.push_back(tag);
  for (const XmlNode& child : element->children) {
    if (child.tag == tag) found.push_back(&child);
  }
  return found;
}

void Layout::Rows(std::string_view name, size_t count) {
  auto part = std::ranges::find(parts, name, &Part::name);
  if (part == parts.end()) Fail("ROWS(" + std::string(name) + ") must follow its WIDGETS");
  part->rows = count;
}

// Cuts the next name off the text that a macro made of its arguments: "lb_Name, rows" gives
// "lb_Name" and leaves ", rows", from which the next call takes "rows". There must be a name left
// for each call.
std::string_view Layout::TakeName(std::string_view& names) {
  names.remove_prefix(names.find_first_not_of(", "));
  std::string_view name = names.substr(0, names.find_first_of(", "));
  names.remove_prefix(name.size());
  return name;
}

// A missing attribute leaves the member at the value it had.
void Layout::AddSetting(const Setting& setting) {
  settings.push_back(setting);
  const std::string* written = element ? element->Find(setting.name) : nullptr;
  if (written && !setting.read(*written, setting.place, component)) element->FailAttribute(setting.name);
}

// Splits at the first blank: "Buy 3" sends the event Buy with the argument "3". Whether anybody
// hears it shows only when the action runs. An empty name counts as unreadable.
bool Layout::ReadEvent(std::string_view text, Action<>& action, Component& owner) {
  size_t blank = text.find(' ');
  std::string event(text.substr(0, blank)), argument(blank == text.npos ? "" : text.substr(blank + 1));
  action = {&owner, [&owner, event, argument] {
              if (!owner.object->Send(event, argument))
                Log::Error(Whereabouts(*owner.object) + ": nobody hears " + event);
            }};
  return !event.empty();
}

Ref<Component> Layout::AddForgotten(SceneObject& object, ComponentKinds::Adder add) {
  Scaffolding::Forgot(object, "its component");
  return LayoutBuilder().AddFromDeclaration(object, add);
}

void Scaffolding::Forgot(const SceneObject& where, std::string_view what) {
  Log::Error("The layout of " + Whereabouts(where) + " lacks " + std::string(what));
}

namespace ComponentKinds {
namespace {

// Built on first use, so it is ready however early another file registers. The keys are views, so
// their texts must last as long as the map.
std::map<std::string_view, Adder>& Adders() {
  static std::map<std::string_view, Adder> adders;
  return adders;
}

std::map<std::string_view, std::string_view>& TagsByPath() {
  static std::map<std::string_view, std::string_view> tags;
  return tags;
}

std::map<std::type_index, std::string_view>& PathsByKind() {
  static std::map<std::type_index, std::string_view> paths;
  return paths;
}

}  // namespace

bool Register(std::string_view tag, Adder add) {
  if (!Adders().emplace(tag, add).second) Fail("Two classes are registered as " + std::string(tag));
  return true;
}

// A class may have several paths; emplace keeps the first for PathOf. A path that is already taken
// keeps its tag, and the result is false.
bool RegisterPath(std::string_view path, std::string_view tag, const std::type_info& kind) {
  PathsByKind().emplace(kind, path);
  return TagsByPath().emplace(path, tag).second;
}

std::string_view PathOf(const std::type_info& kind) {
  auto found = PathsByKind().find(kind);
  if (found == PathsByKind().end()) Fail(TypeName(kind) + " has no SCREEN_PATH");
  return found->second;
}

Adder Find(std::string_view tag) {
  auto found = Adders().find(tag);
  return found == Adders().end() ? nullptr : found->second;
}

// A registered path wins over a class named like the path's last part. That fallback returns the
// registry's own key, which does not depend on the caller's text.
std::string_view TagFor(std::string_view path) {
  if (auto registered = TagsByPath().find(path); registered != TagsByPath().end()) return registered->second;
  auto named = Adders().find(LastName(path));
  return named == Adders().end() ? std::string_view() : named->first;
}

std::vector<std::string> PathsOnFallback() {
  std::vector<std::string> paths;
  for (const auto& [path, tag] : TagsByPath()) {
    if (!Assets::Find(AssetKind::Layout, path)) paths.emplace_back(path);
  }
  return paths;
}

}  // namespace ComponentKinds

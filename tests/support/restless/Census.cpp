#include "tests/support/restless/Census.h"

#include "engine/base/Format.h"
#include "engine/base/Xml.h"
#include "engine/scene/App.h"
#include "engine/scene/Hierarchy.h"

namespace {

constexpr int MostRises = 6;

// Objects that differ only by a number in their names have the same.
std::string NameOf(const SceneObject& object) {
  std::string name = object.name;
  std::erase_if(name, [](unsigned char letter) { return std::isdigit(letter); });
  return object.source ? name + " (" + object.source->place + ")" : name;
}

}  // namespace

std::string Census::Take() {
  const Hierarchy& scene = *App::Current().hierarchy;
  for (auto& [place, kind] : kinds) kind.counted = 0;
  Count(0, "what is destroyed, but held in memory", scene.GraveCount());
  for (const Ref<SceneObject>& root : scene.roots) CountBelow(*root, 0);

  std::erase_if(kinds, [](const auto& entry) { return entry.second.counted == 0; });
  for (auto& [place, kind] : kinds) {
    if (kind.counted != kind.count) kind.rises = kind.counted > kind.count ? kind.rises + 1 : 0;
    kind.count = kind.counted;
    if (kind.rises > MostRises) return Format("{0}, now {1}", kind.name, kind.count);
  }
  return {};
}

// An object counts with its components. What stands in its like is in the same place, or a chain that grows link by
// link would never be more than one of a kind.
void Census::CountBelow(const SceneObject& object, size_t place) {
  const std::string name = NameOf(object);
  const size_t hash = std::hash<std::string>()(name);
  if (std::ranges::count(above, hash) == 0) place = place * 31 + hash;
  Count(place, name, 1 + std::ssize(object.Components()));
  above.push_back(hash);
  for (const Ref<SceneObject>& child : object.Children()) CountBelow(*child, place);
  above.pop_back();
}

void Census::Count(size_t place, const std::string& name, int count) {
  Kind& kind = kinds[place];
  kind.name = name;
  kind.counted += count;
}

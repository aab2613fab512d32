#include "tests/support/restless/Census.h"

#include "engine/base/Format.h"
#include "engine/base/Xml.h"
#include "engine/scene/App.h"
#include "engine/scene/Hierarchy.h"

namespace {

constexpr int MostRises = 6;

// An object counts with its components. Those that differ only by a number in their names are of one kind.
void CountBelow(const SceneObject& object, std::map<std::string, int>& counts) {
  std::string kind = object.name;
  std::erase_if(kind, [](unsigned char letter) { return std::isdigit(letter); });
  if (object.source) kind += " (" + object.source->place + ")";
  counts[kind] += 1 + object.Components().size();
  for (const Ref<SceneObject>& child : object.Children()) CountBelow(*child, counts);
}

}  // namespace

std::string Census::Take() {
  const Hierarchy& scene = *App::Current().hierarchy;
  std::map<std::string, int> counts{{"what is destroyed, but held in memory", scene.GraveCount()}};
  for (const Ref<SceneObject>& root : scene.roots) CountBelow(*root, counts);

  std::erase_if(kinds, [&](const auto& known) { return !counts.contains(known.first); });
  for (const auto& [name, count] : counts) {
    Kind& kind = kinds[name];
    if (count != kind.count) kind = {count, count > kind.count ? kind.rises + 1 : 0};
    if (kind.rises > MostRises) return Format("{0}, now {1}", name, count);
  }
  return {};
}

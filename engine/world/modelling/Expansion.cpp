/*
 * Writes a model out in full, with its parts, imports and values put in place, and thins it for
 * lower detail. All definitions are learned first, so a part can be used above the line that
 * defines it. Expand then copies the tree from the top down, fills in each $name and puts the
 * contents of a part inside the element that uses it. Simplify works on a tree in place.
 */
#include "engine/world/modelling/Expansion.h"

#include <algorithm>
#include <cctype>
#include <map>

#include "engine/base/Assets.h"

namespace Modelling {
namespace {

// Counts levels of elements as well as parts within parts, and separately the imports within
// imports.
constexpr int DeepestNesting = 64;

template <class T>
using ByName = std::map<std::string, T, std::less<>>;
using Values = ByName<std::string>;

bool IsDefinition(const XmlNode& element) {
  return element.tag == "import" || element.tag == "values" || element.tag == "part" || element.tag == "path";
}

// Parts and paths are pointers into the model and its imports, so the model has to outlive this.
class Expansion {
 public:
  explicit Expansion(const XmlNode& model) { Learn(model, 0); }

  XmlNode Of(const XmlNode& model) const {
    XmlNode whole = Expand(model, {}, 0);
    // Definitions are left out of the copy, but named paths are still looked up among the model's
    // children, so they are added again, imported ones too.
    for (const auto& [name, path] : paths) whole.children.push_back(Expand(*path, {}, 0));
    return whole;
  }

 private:
  // What is said later holds over what was said before.
  void Learn(const XmlNode& file, int depth) {
    for (const XmlNode& element : file.children) {
      // An import is learned where it stands: definitions below it override its own, and those
      // above it are overridden.
      if (element.tag == "import") Import(element, depth);
      if (element.tag == "part") parts[element.Get<std::string>("name")] = &element;
      if (element.tag == "path") paths[element.Get<std::string>("name")] = &element;
      if (element.tag != "values") continue;
      // Kept as written: a $name inside a value is not filled in.
      for (const auto& [name, value] : element.attributes) values[name] = value;
    }
  }

  void Import(const XmlNode& element, int depth) {
    if (depth > DeepestNesting) element.Fail("models import each other in a circle");
    Asset file = Assets::Find(AssetKind::Model, element.Get<std::string>("model"));
    if (!file) element.FailAttribute("model");
    imported.push_back(file);
    Learn(file.Xml(), depth + 1);
  }

  XmlNode Expand(const XmlNode& element, const Values& parameters, int depth) const {
    if (depth > DeepestNesting) element.Fail("parts use each other in a circle");
    XmlNode copy{.tag = element.tag, .place = element.place};
    for (const auto& [name, value] : element.attributes) {
      copy.attributes.push_back({name, Filled(value, parameters, element)});
    }
    // The part's contents come before the children written inside the use. Those children still
    // see the parameters of their surroundings, not the ones given to the part.
    if (copy.tag == "use") PutPartIn(copy, depth);
    AddChildren(copy, element, parameters, depth);
    return copy;
  }

  void AddChildren(XmlNode& parent, const XmlNode& from, const Values& parameters, int depth) const {
    for (const XmlNode& child : from.children) {
      if (!IsDefinition(child)) parent.children.push_back(Expand(child, parameters, depth + 1));
    }
  }

  void PutPartIn(XmlNode& use, int depth) const {
    auto found = parts.find(use.Get<std::string>("part"));
    if (found == parts.end()) use.FailAttribute("part");
    const XmlNode& part = *found->second;
    Values parameters;
    for (const auto& [name, usual] : part.attributes) {
      if (name == "name") continue;
      const std::string* given = use.Find(name);
      // What the use gives was already filled in by Expand. The usual value sees only the values
      // of the model, not the part's other parameters.
      parameters[name] = given ? *given : Filled(usual, {}, part);
      // Parameters are used up here, so that only attributes which the part does not declare
      // remain on the element.
      use.Remove(name);
    }
    AddChildren(use, part, parameters, depth);
  }

  std::string Filled(std::string_view text, const Values& parameters, const XmlNode& element) const {
    size_t sign = text.find('$');
    if (sign == text.npos) return std::string(text);
    std::string_view rest = text.substr(sign + 1);
    // The name ends at the first character that is no letter or digit: with w as 2, "$w 0 $w"
    // becomes "2 0 2".
    std::string name(rest.begin(), std::ranges::find_if_not(rest, [](unsigned char c) { return std::isalnum(c); }));
    // A parameter hides a model's value of the same name.
    const Values& source = parameters.contains(name) ? parameters : values;
    if (!source.contains(name)) element.Fail("there is no value $" + name);
    return std::string(text.substr(0, sign)) + source.at(name) + Filled(rest.substr(name.size()), parameters, element);
  }

  std::vector<Asset> imported;  // Keeps their elements in place.
  ByName<const XmlNode*> parts, paths;
  Values values;
};

}  // namespace

XmlNode Expanded(const XmlNode& model) { return Expansion(model).Of(model); }

void Simplify(XmlNode& element, Detail detail) {
  // Without a "detail" list a child stays at every level. Dropping comes first, so nothing is
  // spent on what goes.
  std::erase_if(element.children, [detail](const XmlNode& child) {
    return child.Find("detail") && std::ranges::count(child.Get<std::vector<Detail>>("detail"), detail) == 0;
  });
  for (XmlNode& child : element.children) Simplify(child, detail);
  if (detail == Detail::Rich) return;
  bool isLight = detail == Detail::Light;
  // 24 sides become 12, or 6 when light, and never fewer than 4.
  if (int sides = element.Get<int>("sides"))
    element.Set("sides", std::to_string(std::max(sides / (isLight ? 4 : 2), 4)));
  if (element.Find("steps")) element.Set("steps", isLight ? "0" : "1");
}

}  // namespace Modelling

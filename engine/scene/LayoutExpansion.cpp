#include "engine/scene/LayoutExpansion.h"

#include <cctype>
#include <set>

#include "engine/base/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace {

constexpr int DeepestUse = 16;

// The styles and named values, which stand in the files whose names begin with "Styles".
struct Shared {
  Shared() {
    std::erase_if(files, [](const Asset& file) { return !file.name.starts_with("Styles"); });
  }

  const XmlNode* Find(std::string_view tag, std::string_view name) const {
    for (const Asset& file : files) {
      for (const XmlNode& entry : file.Xml().children) {
        const std::string* own = entry.Find("name");
        if (own && *own == name && entry.tag == tag) return &entry;
      }
    }
    return nullptr;
  }

  std::vector<Asset> files = Assets::All(AssetKind::Layout);
};

bool IsParameter(std::string_view value) {
  return value.size() > 1 && value[0] == '$' && std::islower(value[1]) && value.find(' ') == std::string_view::npos;
}

// "$Gold", also among other words ("$Gold 0.5", "$Gold $Sky"). A parameter can only stand alone.
void PutInSharedValues(XmlNode& node, const Shared& shared) {
  for (auto& [name, value] : node.attributes) {
    for (size_t at = value.find('$'); at != std::string::npos; at = value.find('$', at + 1)) {
      if ((at > 0 && value[at - 1] != ' ') || !std::isalpha(static_cast<unsigned char>(value[at + 1]))) continue;
      const size_t length = std::min(value.find(' ', at), value.size()) - at;
      const XmlNode* named = shared.Find("value", std::string_view(value).substr(at + 1, length - 1));
      if (!named) node.FailAttribute(name);
      value.replace(at, length, named->Get<std::string>("is"));
    }
  }
}

// "$caption" inside a style or a used layout takes that attribute of its user, and is left out if there is none.
void PutInParameters(XmlNode& node, const XmlNode& user, std::set<std::string>& taken) {
  for (const auto& [name, value] : std::vector(node.attributes)) {
    if (!IsParameter(value)) continue;
    const std::string* given = user.Find(value.substr(1));
    taken.insert(value.substr(1));
    if (given) {
      node.Set(name, *given);
    } else {
      node.Remove(name);
    }
  }
  for (XmlNode& child : node.children) PutInParameters(child, user, taken);
}

// The base's attributes count where the node has none of its own, and its children come first.
void MergeBase(XmlNode& node, XmlNode base) {
  for (const auto& [name, value] : base.attributes) {
    if (name != "name" && !node.Find(name)) node.Set(name, value);
  }
  std::set<std::string> taken;
  for (XmlNode& child : base.children) PutInParameters(child, node, taken);
  for (const std::string& parameter : taken) node.Remove(parameter);
  node.children.insert(node.children.begin(), base.children.begin(), base.children.end());
}

// Gives false when the node has neither a style nor a layout left to merge.
bool MergeNextBase(XmlNode& node, const Shared& shared) {
  if (auto styles = node.Get<std::vector<std::string>>("style"); !styles.empty()) {
    const XmlNode* style = shared.Find("style", styles.back());
    if (!style) node.Fail("there is no style " + styles.back());
    // Later styles hold over earlier ones, and a style over the one it builds on.
    styles.pop_back();
    for (std::string& inherited : style->Get<std::vector<std::string>>("style")) styles.push_back(inherited);
    node.Set("style", Join(styles, " "));
    MergeBase(node, *style);
    return true;
  }
  node.Remove("style");

  const std::string* path = node.Find("layout");
  if (!path) return false;
  Asset used = Assets::Find(AssetKind::Layout, *path);
  if (!used) node.FailAttribute("layout");
  node.Remove("layout");
  if (node.tag == "template") {
    node.Set("is", Trim((used.Xml().tag == "object" ? "" : used.Xml().tag) + " " +
                        node.Get("is", used.Xml().Get<std::string>("is"))));
  } else {
    node.tag = used.Xml().tag;
  }
  if (!node.Find("name")) node.Set("name", used.name);
  MergeBase(node, used.Xml());
  return true;
}

// A # in a name, in a click, or alone in any attribute, becomes the number.
void PutInNumber(XmlNode& node, int number) {
  for (auto& [name, value] : node.attributes) {
    if (name == "name" || name == "click" || value == "#") value = Replace(value, "#", ToText(number));
  }
  for (XmlNode& child : node.children) {
    if (!child.Find("repeat")) PutInNumber(child, number);
  }
}

std::vector<XmlNode> Repeated(XmlNode node) {
  if (!node.Find("repeat")) return {std::move(node)};
  int count = node.Get<int>("repeat"), first = node.Get("first", 1);
  Vec3 at = node.Get<Vec3>("at"), step = node.Get<Vec3>("step");
  for (const char* attribute : {"repeat", "first", "step"}) node.Remove(attribute);

  std::vector<XmlNode> copies(std::max(count, 0), node);
  for (int i = 0; i < count; ++i) {
    Vec3 place = at + step * static_cast<float>(i);
    copies[i].Set("at", Format("{0} {1} {2}", place.x, place.y, place.z));
    PutInNumber(copies[i], first + i);
  }
  return copies;
}

void Expand(XmlNode& node, const Shared& shared, int usesAbove) {
  int uses = usesAbove;
  while (MergeNextBase(node, shared)) {
    if (++uses > DeepestUse) node.Fail("styles or layouts use each other in a circle");
  }
  std::erase_if(node.attributes, [](const XmlNode::Attribute& attribute) { return IsParameter(attribute.value); });
  PutInSharedValues(node, shared);

  for (XmlNode& written : std::exchange(node.children, {})) {
    for (XmlNode& child : Repeated(std::move(written))) {
      Expand(child, shared, uses > usesAbove ? usesAbove + 1 : usesAbove);
      node.children.push_back(std::move(child));
    }
  }
}

}  // namespace

XmlNode ExpandLayout(const XmlNode& written) {
  XmlNode expanded = written;
  Expand(expanded, Shared(), 0);
  return expanded;
}

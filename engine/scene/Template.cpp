/*
 * Turns layouts into objects. A Template pairs a layout element with a name; the element comes
 * from an asset, from parsed text or, for a path without an asset, from a bare tag that
 * ComponentKinds gives. LayoutBuilder builds the objects from it. Copy builds anew from the
 * original's source element and then carries the present state over by walking both trees
 * together.
 */
#include "engine/scene/Template.h"

#include "engine/base/Strings.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/LayoutExpansion.h"

namespace {

void CopySettings(Component& from, Component& to) {
  // Components are paired by position alone, so the two may differ in class. The loop below relies
  // on equal classes listing the same settings in the same order.
  if (typeid(from) != typeid(to)) return;
  Layout source(from), target(to);
  for (size_t i = 0; i < source.settings.size(); ++i)
    source.settings[i].copy(source.settings[i].place, target.settings[i].place);
  to.SetEnabled(from.IsEnabled());
}

void CopyLooks(const SceneObject& from, SceneObject& to) {
  to.name = from.name;
  to.position = from.position;
  to.rotation = from.rotation;
  to.scale = from.scale;
  to.layer = from.layer;
  for (size_t i = 0; i < std::min(from.Components().size(), to.Components().size()); ++i) {
    CopySettings(*from.Components()[i], *to.Components()[i]);
  }
  for (const Ref<SceneObject>& child : to.Children()) {
    auto twin =
        std::ranges::find_if(from.Children(), [&](const auto& other) { return other->source == child->source; });
    // Two children without a source would compare equal, so they are ruled out here. A child whose
    // twin has left the original keeps what its layout says.
    if (!child->source || twin == from.Children().end()) continue;
    child->SetActive((*twin)->IsActive());
    CopyLooks(**twin, *child);
  }
}

}  // namespace

Ref<Template> Template::Load(const Asset& asset) {
  return New<Template>(Template{asset.Cached<XmlNode>([&] { return ExpandLayout(asset.Xml()); }), asset.name});
}

Ref<Template> Template::Named(std::string_view path) {
  if (Asset asset = Assets::Find(Kind, path)) return Load(asset);
  if (Ref<Template> fallback = Fallback(path)) return fallback;
  Fail("There is no layout \"" + std::string(path) + "\"");
}

Ref<Template> Template::Fallback(std::string_view path) {
  std::string_view tag = ComponentKinds::TagFor(path);
  if (tag.empty()) return {};
  XmlNode element{.tag = std::string(tag), .attributes = {{"fallback", "true"}}, .place = std::string(path)};
  return New<Template>(Template{std::make_shared<XmlNode>(std::move(element)), std::string(LastName(path))});
}

Ref<Template> Template::Parse(std::string_view xml) {
  return New<Template>(Template{std::make_shared<XmlNode>(ExpandLayout(XmlNode::Parse(xml, "layout")))});
}

Ref<SceneObject> MakeHidden(const Ref<Template>& layout, const Ref<SceneObject>& parent) {
  return LayoutBuilder().Build(layout->element, parent, layout->name);
}

Ref<SceneObject> Make(const Ref<Template>& layout, const Ref<SceneObject>& parent) {
  Ref<SceneObject> made = MakeHidden(layout, parent);
  // Activated only now that the whole tree is built, so the hooks find it complete. A top element
  // marked hidden stays hidden.
  made->SetActive(!layout->element->Get<bool>("hidden"));
  return made;
}

Ref<SceneObject> Copy(const Ref<SceneObject>& original, const Ref<SceneObject>& parent) {
  if (!original->source) Fail(original->Path() + " was not made from a layout, so it cannot be copied");
  Ref<SceneObject> copy = LayoutBuilder().Build(original->source, parent, original->name);
  CopyLooks(*original, *copy);
  // Comes after CopyLooks, so that the hooks see the copied settings. The top object is shown even
  // if the original is hidden; only the parts below take over their active flag.
  copy->Show();
  return copy;
}

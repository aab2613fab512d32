/*
 * Sets the layers of scene objects and searches object trees by name. The calls that take a layer
 * name look it up first, so an unknown one fails before any layer changes; for an absent object
 * the name is not looked up at all. Both searches here run on one recursive walk, and the
 * single-result form takes the front of the full list.
 */
#include "core/UIUtil.h"

#include "engine/base/Format.h"
#include "engine/device/Input.h"
#include "engine/scene/Layers.h"
#include "engine/widgets/Anchor.h"
#include "engine/widgets/Slider.h"

namespace UIUtil {
namespace {

int LayerNamed(std::string_view name) {
  const int layer = Layers::Named(name);
  if (layer < 0) Fail(Format("There is no layer \"{0}\"", name));
  return layer;
}

// Adds a node before its children, so the first entry is the first in tree order. The node must
// exist.
void CollectNamed(const Ref<SceneObject>& node, std::string_view name, std::vector<Ref<SceneObject>>& found) {
  if (node->name == name) found.push_back(node);
  for (const Ref<SceneObject>& child : node->Children()) CollectNamed(child, name, found);
}

}  // namespace

void ChangeLayer(const Ref<SceneObject>& object, int layer) {
  if (object) object->SetLayerBelow(layer);
}

void ChangeLayer(const Ref<SceneObject>& object, std::string_view layerName) {
  if (object) object->SetLayerBelow(LayerNamed(layerName));
}

void ChangeLayer(const Ref<SceneObject>& object, const Ref<SceneObject>& layerObject) {
  if (layerObject) ChangeLayer(object, layerObject->layer);
}

void ChangeLayerSelf(const Ref<SceneObject>& object, std::string_view layerName) {
  if (object) object->layer = LayerNamed(layerName);
}

Ref<SceneObject> FindChild(const Ref<SceneObject>& node, std::string_view name) {
  const std::vector<Ref<SceneObject>> found = FindChilds(node, name);
  return found.empty() ? nullptr : found.front();
}

std::vector<Ref<SceneObject>> FindChilds(const Ref<SceneObject>& node, std::string_view name) {
  std::vector<Ref<SceneObject>> found;
  CollectNamed(node, name, found);
  return found;
}

void ChildAnchorRecalculate(const Ref<SceneObject>& target) {
  for (const Ref<Anchor>& anchor : target->GetAllBelow<Anchor>(SceneObject::Hidden::Skip)) anchor->SetEnabled(true);
}

}  // namespace UIUtil

float WidgetExtension::GetTouchValue(const Ref<Slider>& slider) {
  // Without a foreground the touch is not read, and the slider's own value is the answer.
  return slider->foreground ? slider->ValueAt(Input::Current().lastTouchPosition) : slider->Value();
}

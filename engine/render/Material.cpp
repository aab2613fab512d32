/*
 * Builds materials from XML and looks up their named values. Load reads the fixed attributes
 * first, then sorts those that begin with an underscore into colours, floats and textures. The
 * lookups fall back to the caller's value and add nothing to the maps.
 */
#include "engine/render/Material.h"

#include "engine/base/Xml.h"
#include "engine/paint/Picture.h"

namespace {

template <class Values, class T>
T ValueOr(const Values& values, std::string_view key, T otherwise) {
  auto found = values.find(key);
  return found == values.end() ? otherwise : found->second;
}

// What it is shows in how it is written: a colour, a number, or else the name of a picture.
void ReadValue(Material& material, const XmlNode& element, const XmlNode::Attribute& value) {
  if (value.value.starts_with('#')) {
    material.colors[value.name] = element.Get<Color>(value.name);
  } else if (float number = 0; FromText(value.value, number)) {
    material.floats[value.name] = number;
  } else if (!(material.textures[value.name] = Picture::Named(value.value))) {
    element.FailAttribute(value.name);
  }
}

}  // namespace

// Defined here, where Picture is a complete type; the header only declares it.
Material::Material() = default;
Material::Material(const Material&) = default;
Material::~Material() = default;

Ref<Material> Material::Load(const Asset& asset) {
  if (!asset) return {};
  const XmlNode& element = asset.Xml();
  Ref<Material> material = New<Material>();
  material->name = asset.name;
  material->shading = element.Get("shading", material->shading);
  material->blending = element.Get("blending", material->blending);
  material->twoSided = element.Get<bool>("twoSided");
  material->painted = element.Get<bool>("painted");
  material->grain = element.Get<bool>("grain");
  // Needs the blending read above: without a queue of its own, an Alpha material gets 3000 and a
  // Cutout one stays at 2000.
  material->queue = element.Get("queue", material->IsSeeThrough() ? 3000 : material->queue);
  material->textureOffset = element.Get<Vec2>("textureOffset");
  material->textureScale = element.Get("textureScale", material->textureScale);
  for (const XmlNode::Attribute& attribute : element.attributes) {
    if (attribute.name.starts_with('_')) ReadValue(*material, element, attribute);
  }
  return material;
}

Ref<Material> Material::Named(std::string_view name) {
  // Loads anew on each call, so a change to the result does not reach other holders of the same
  // name.
  if (Asset asset = Assets::Find(Kind, name)) return Load(asset);
  Ref<Material> plain = New<Material>();
  plain->name = name;
  return plain;
}

float Material::FloatOr(std::string_view key, float otherwise) const { return ValueOr(floats, key, otherwise); }

Color Material::ColorOr(std::string_view key, Color otherwise) const { return ValueOr(colors, key, otherwise); }

Ref<Picture> Material::MainTexture() const { return ValueOr(textures, "_MainTex", Ref<Picture>()); }

/*
 * Turns digits or a name from the Layers layout into a layer number; digits outside 0 to 31 give
 * -1.
 */
#include "engine/scene/Layers.h"

#include "engine/base/Assets.h"
#include "engine/base/Xml.h"

int Layers::Named(std::string_view name) {
  if (int number = 0; FromText(name, number)) return Mask(number) ? number : -1;
  for (const XmlNode& layer : Assets::Find(AssetKind::Layout, "Layers").Xml().children) {
    if (layer.Get<std::string>("name") == name) return layer.Get<int>("number");
  }
  return -1;
}

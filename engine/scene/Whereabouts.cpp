/*
 * Adds to an object's path the place of its layout element, or else of the nearest one above;
 * places in Styles files are passed over, and without any the path stands alone.
 */
#include "engine/scene/Whereabouts.h"

#include "engine/base/Strings.h"
#include "engine/base/Xml.h"
#include "engine/scene/SceneObject.h"

std::string Whereabouts(const SceneObject& object) {
  std::string path = object.Path();
  if (object.name.empty() && object.source) path += "/<" + object.source->tag + ">";
  for (const SceneObject* at = &object; at; at = at->Parent().Get()) {
    if (at->source && !LastName(at->source->place).starts_with("Styles")) return path + " (" + at->source->place + ")";
  }
  return path;
}

// The elements of a model that are shapes: which attributes each has, and the mesh that it stands for.
#pragma once

#include <string_view>

#include "engine/base/Xml.h"
#include "engine/render/Mesh.h"

namespace Modelling {

struct ShapeKind {
  std::string_view tag;
  std::string_view attributes;
  // The model is where named paths are looked up.
  Mesh (*make)(const XmlNode& element, const XmlNode& model);
};

// Null for any other tag.
const ShapeKind* FindShapeKind(std::string_view tag);

}  // namespace Modelling

// The rounded shapes that people are made of: a skin stretched over rings. README.md has their attributes.
#pragma once

#include "engine/base/Xml.h"
#include "engine/render/Mesh.h"

namespace Modelling {

Mesh MakeLoft(const XmlNode& element, const XmlNode& model);

// Hair lies on a ball around the origin, and shows its picture by height.
Mesh MakeLock(const XmlNode& element, const XmlNode& model);
Mesh MakeScalp(const XmlNode& element, const XmlNode& model);

}  // namespace Modelling

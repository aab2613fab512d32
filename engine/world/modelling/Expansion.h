// Takes the sharing out of a model's file: its imports, its values and the parts that it uses.
#pragma once

#include "engine/base/Xml.h"
#include "engine/world/Model.h"

namespace Modelling {

// A <model> that stands alone: every <use> holds its part's elements, no "$name" is left, and each path is there once.
XmlNode Expanded(const XmlNode& model);

// Leaves out what is not meant for that detail, and gives the rest fewer sides and steps.
void Simplify(XmlNode& element, Detail detail);

}  // namespace Modelling

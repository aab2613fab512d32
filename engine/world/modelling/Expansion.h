// Takes the sharing out of a model's file: its imports, its values and the parts that it uses.
#pragma once

#include "engine/base/Xml.h"

namespace Modelling {

// A <model> that stands alone: every <use> holds its part's elements, no "$name" is left, and each path is there once.
XmlNode Expanded(const XmlNode& model);

}  // namespace Modelling

// Turns a layout as it is written into what it means: styles and used layouts merged in, $values replaced, repeated
// elements written out.
#pragma once

#include "engine/base/Xml.h"

XmlNode ExpandLayout(const XmlNode& written);

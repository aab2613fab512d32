// The lines that a model draws on the ground, and the places along them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/base/Xml.h"

namespace Modelling {

// Points of the ground plan, each with a height in y.
using Course = std::vector<Vec3>;

// What the heights of a course do to that which follows it.
ENUM(Heights, int8_t, Ignore, Lift, Stretch)

// What an attribute lists between semicolons.
std::vector<std::string> Items(const XmlNode& element, std::string_view attribute);

// The points that an attribute lists. The model is where named paths are looked up.
Course CourseOf(const XmlNode& element, std::string_view attribute, const XmlNode& model, bool closed = false);

// From end to end, evenly and about `every` metres apart, with z to the course's left. With 0, at each of its points.
// A lone point has z away from the origin.
std::vector<Mat4> PlacesAlong(const Course& course, float every, Heights heights);

}  // namespace Modelling

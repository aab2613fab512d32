/*
 * Reads lines on the ground from attributes and sets places along them. Read takes the items of a
 * list one by one, and ReadItem turns each into points, going back to Read for a named path.
 * Points that repeat are dropped and corners rounded before the course is handed out. PlacesAlong
 * then walks such a course by its length over the ground and makes a matrix for each stop.
 */
#include "engine/world/modelling/Course.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

namespace Modelling {
namespace {

constexpr float DegreesOfArcStep = 7.5f;
constexpr int DeepestPath = 16;

Vec3 Polar(float degrees, float distance, float height) {
  // 0 degrees lies along z and 90 along x.
  return {Sin(degrees * DegreesToRadians) * distance, height, Cos(degrees * DegreesToRadians) * distance};
}

Course Arc(Vec3 centre, float radius, float from, float to) {
  // A quarter circle takes 12 steps and so 13 points. With equal angles there is still one step,
  // whose two equal points Read merges.
  int steps = std::max(CeilToInt(std::fabs(to - from) / DegreesOfArcStep), 1);
  Course arc;
  for (int i = 0; i <= steps; ++i)
    arc.push_back(centre + Polar(Mix(from, to, static_cast<float>(i) / steps), radius, 0));
  return arc;
}

// So many numbers after a word, and then a height, which is 0 if it was left out. Empty for any other item.
std::vector<float> NumbersAfter(std::string_view word, size_t count, std::string_view item) {
  std::vector<float> numbers;
  if (!item.starts_with(word) || !FromText(item.substr(word.size()), numbers)) return {};
  // With a count of 2, "polar 90 3" gives 90, 3 and a height of 0.
  if (numbers.size() == count) numbers.push_back(0);
  return numbers.size() == count + 1 ? numbers : std::vector<float>();
}

// Cuts the corners, so many times over.
Course Rounded(Course course, int passes, bool closed) {
  for (int pass = 0; pass < passes && course.size() > 2; ++pass) {
    Course cut;
    // An open course has one edge fewer than it has points; a closed one also cuts the edge from
    // the last point to the first.
    for (size_t i = 0; i + !closed < course.size(); ++i) {
      for (float share : {0.25f, 0.75f}) cut.push_back(Mix(course[i], course[(i + 1) % course.size()], share));
    }
    if (!closed) {
      // Cutting would shorten an open course at both ends, so its true ends are put back.
      cut.front() = course.front();
      cut.back() = course.back();
    }
    course = std::move(cut);
  }
  return course;
}

// Declared ahead because ReadItem and Read call each other.
Course Read(const XmlNode& element, std::string_view attribute, const XmlNode& model, bool closed, int depth);

Course ReadItem(std::string_view item, const XmlNode& element, const XmlNode& model, int depth) {
  // The height is written last but goes into y: "1 2 0.5" is x 1, z 2 and 0.5 up.
  if (auto n = NumbersAfter("", 2, item); !n.empty()) return {{n[0], n[2], n[1]}};
  if (auto n = NumbersAfter("polar ", 2, item); !n.empty()) return {Polar(n[0], n[1], n[2])};
  if (auto n = NumbersAfter("arc ", 5, item); !n.empty()) return Arc({n[0], n[5], n[1]}, n[2], n[3], n[4]);
  auto named = std::ranges::find_if(model.children, [&](const XmlNode& child) {
    return child.tag == "path" && child.Get<std::string>("name") == item;
  });
  if (named == model.children.end()) element.Fail("\"" + std::string(item) + "\" is no point, arc or path");
  // A named path is read as an open one, with its own rounding, before its points join the course
  // around it.
  return Read(*named, "points", model, false, depth + 1);
}

Course Read(const XmlNode& element, std::string_view attribute, const XmlNode& model, bool closed, int depth) {
  if (depth > DeepestPath) element.Fail("paths contain each other in a circle");
  // Heights are left out, so of two points straight above each other the first stays. Without
  // this, a step over the ground could have no length and thus no direction.
  auto same = [](Vec3 a, Vec3 b) { return Distance(Vec2{a.x, a.z}, Vec2{b.x, b.z}) < 1e-4f; };
  Course course;
  for (const std::string& item : Items(element, attribute)) {
    for (Vec3 point : ReadItem(item, element, model, depth)) {
      if (course.empty() || !same(point, course.back())) course.push_back(point);
    }
  }
  // A closed course returns to its start by itself, so a start written again at the end would be a
  // point too many.
  if (closed && course.size() > 1 && same(course.front(), course.back())) course.pop_back();
  return Rounded(std::move(course), attribute == "points" ? element.Get<int>("round") : 0, closed);
}

Mat4 Place(Vec3 point, Vec3 outward, Heights heights) {
  // Lift raises the thing to the point's height, and Stretch makes it that many times as tall,
  // standing on the ground.
  return Mat4::Placing({point.x, heights == Heights::Lift ? point.y : 0, point.z},
                       Quat::About(Vec3::Up, Atan2(outward.x, outward.z) * RadiansToDegrees),
                       {1, heights == Heights::Stretch ? point.y : 1, 1});
}

// The metres over the ground up to each point.
std::vector<float> Milestones(const Course& course) {
  std::vector<float> milestones{0};
  for (size_t i = 1; i < course.size(); ++i) {
    Vec3 way = course[i] - course[i - 1];
    milestones.push_back(milestones.back() + Vec2{way.x, way.z}.Length());
  }
  return milestones;
}

std::vector<float> EvenStops(float length, float every) {
  // Rounds to whole gaps so that both ends get a stop: a length of 10 with 3 between gives 3 gaps
  // of 3.33.
  int gaps = std::max(static_cast<int>(length / every + 0.5f), 1);
  std::vector<float> stops;
  for (int i = 0; i <= gaps; ++i) stops.push_back(length * i / gaps);
  return stops;
}

}  // namespace

std::vector<std::string> Items(const XmlNode& element, std::string_view attribute) {
  std::vector<std::string> items;
  for (const std::string& item : Split(element.Get<std::string>(attribute), ';')) {
    // Blank items are skipped, so a semicolon at the end adds nothing.
    if (!Trim(item).empty()) items.push_back(Trim(item));
  }
  return items;
}

Course CourseOf(const XmlNode& element, std::string_view attribute, const XmlNode& model, bool closed) {
  return Read(element, attribute, model, closed, 0);
}

std::vector<Mat4> PlacesAlong(const Course& course, float every, Heights heights) {
  if (course.empty()) return {};
  if (course.size() == 1) return {Place(course[0], course[0], heights)};
  std::vector<float> milestones = Milestones(course);
  std::vector<Mat4> places;
  // The end of the stretch that the stop lies on. Stops only ever rise, so it need not go back. A
  // stop right on a corner takes its direction from the stretch that leads there.
  size_t next = 1;
  for (float stop : every > 0 ? EvenStops(milestones.back(), every) : milestones) {
    while (next + 1 < course.size() && milestones[next] < stop) ++next;
    Vec3 from = course[next - 1], way = course[next] - from;
    Vec3 point = from + way * InverseLerp(milestones[next - 1], milestones[next], stop);
    // The way turned a quarter to the left: a course along x has its places facing z.
    places.push_back(Place(point, {-way.z, 0, way.x}, heights));
  }
  return places;
}

}  // namespace Modelling

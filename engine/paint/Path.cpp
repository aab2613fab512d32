/*
 * Builds outlines out of straight pieces and measures, moves and widens them. Parse, Polygon,
 * Ellipse, Star and Lettering produce contours, with curves cut into short steps by AddCubic.
 * Stroked turns contours into many overlapping closed pieces that rely on the non-zero rule to
 * merge into one area, so they have to wind alike. Since y grows downward, a positive cross
 * product means a clockwise turn, and the choice of sides and directions rests on that.
 */
#include "engine/paint/Path.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <numbers>
#include <string>

#include "engine/base/Failure.h"
#include "engine/base/Numbers.h"
#include "engine/base/Unicode.h"
#include "engine/paint/Font.h"
#include "engine/paint/Words.h"

namespace Painting {
namespace {

using Points = std::vector<Point>;

constexpr int StepsOfCurve = 16;
constexpr float Tiny = 1e-5f;

float Cross(Point a, Point b) { return a.x * b.y - a.y * b.x; }
// The lower bound makes a step of length zero come out as zero instead of dividing by zero.
Point Unit(Point step) { return step * (1 / std::max(step.Length(), Tiny)); }
// A quarter turn counter-clockwise on screen: a step to the right becomes one upward.
Point Sideways(Point step) { return {step.y, -step.x}; }

// Continues from the last point, so the list must not be empty, and that start is not added again.
// Points on the curve come from mixing neighbours repeatedly until one is left.
void AddCubic(Points& points, Point first, Point second, Point end, int steps = StepsOfCurve) {
  const Point start = points.back();
  for (int step = 1; step <= steps; step++) {
    const float t = static_cast<float>(step) / steps;
    const Point middle = Mix(first, second, t);
    points.push_back(Mix(Mix(Mix(start, first, t), middle, t), Mix(middle, Mix(second, end, t), t), t));
  }
}

void AddQuadratic(Points& points, Point control, Point end, int steps = StepsOfCurve) {
  // A quadratic curve equals the cubic whose handles lie two thirds of the way from each end to
  // the control: from 0 over 3 to 6, the handles are 2 and 4.
  AddCubic(points, Mix(points.back(), control, 2.f / 3), Mix(end, control, 2.f / 3), end, steps);
}

void AddCommand(Path& path, char command, std::string_view& rest) {
  const Path::Contour* last = path.contours.empty() ? nullptr : &path.contours.back();
  // After Z the pen is back at the first point of the contour, which is where a small m counts
  // from.
  const Point pen = !last ? Point{} : last->closed ? last->points.front() : last->points.back();
  const Point base = std::islower(command) ? pen : Point{};
  const auto next = [&] { return base + Point{TakeNumber(rest), TakeNumber(rest)}; };

  const int kind = std::toupper(command);
  if (kind == 'M') return path.contours.push_back({{next()}});
  // Stricter than SVG, which lets drawing go on after Z without a new M.
  if (!last || last->closed) Fail("a path starts with M, and again after Z");
  Points& points = path.contours.back().points;
  if (kind == 'L') return points.push_back(next());
  if (kind == 'H') return points.push_back({base.x + TakeNumber(rest), pen.y});
  if (kind == 'V') return points.push_back({pen.x, base.y + TakeNumber(rest)});
  if (kind == 'Q') {
    const Point control = next();
    return AddQuadratic(points, control, next());
  }
  if (kind == 'C') {
    // The points are taken in separate statements because the order in which function arguments
    // are evaluated is not fixed, and each call eats from the same text.
    const Point first = next();
    const Point second = next();
    return AddCubic(points, first, second, next());
  }
  if (kind != 'Z') Fail(std::string("no path command ") + command);
  path.contours.back().closed = true;
}

// Pieces of a stroke overlap, so they must all wind the same way.
void AddPiece(Path& path, Point a, Point b, Point c, Point d) {
  path.contours.push_back({Cross(b - a, c - a) >= 0 ? Points{a, b, c, d} : Points{d, c, b, a}, true});
}

void AddDot(Path& path, Point middle, float radius) {
  constexpr int Steps = 24;
  Path::Contour& dot = path.contours.emplace_back();
  for (int step = 0; step < Steps; step++) dot.points.push_back(middle + Point::Toward(360.f * step / Steps) * radius);
}

void AddJoint(Path& path, Point at, Point before, Point after, float radius) {
  // Both headings are unit steps, so this means a turn of less than about 18 degrees. There a thin
  // wedge on the outer side fills the gap; sharper turns get a whole dot.
  const bool isGentle = before.Dot(after) > 0.95f;
  if (!isGentle) return AddDot(path, at, radius);
  const float outward = Cross(before, after) >= 0 ? radius : -radius;
  AddPiece(path, at, at + Sideways(before) * outward, at + Sideways(after) * outward, at);
}

}  // namespace

float Point::Length() const { return std::sqrt(Dot(*this)); }

Point Point::Toward(float degrees) {
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  return {std::sin(angle), -std::cos(angle)};
}

Placement Placement::Within(Point at, float degrees, Point scale) const {
  // Leaves out the origin, because the new axes are directions: they are turned and scaled by the
  // outer placement but not moved. Only `at` goes through the full placement.
  const Placement turn{{}, right, down};
  const Point up = Point::Toward(degrees);
  return {(*this)(at), turn(Sideways(up) * -scale.x), turn(up * -scale.y)};
}

Placement Placement::Inverse() const {
  const float area = Cross(right, down);
  // A placement squashed flat cannot be undone; the plain one is returned instead of dividing by
  // zero.
  if (area == 0) return {};
  const Placement back{{}, Point{down.y, -right.y} * (1 / area), Point{-down.x, right.x} * (1 / area)};
  return {back(origin * -1), back.right, back.down};
}

// The root of the area factor, so unequal scales give their geometric mean: 2 by 8 counts as 4.
// Mirroring makes the product negative, hence fabs.
float Placement::Scale() const { return std::sqrt(std::fabs(Cross(right, down))); }

Path Path::Parse(std::string_view commands) {
  Path path;
  char command = 'M';
  while (SkipSeparators(commands)) {
    if (std::isalpha(static_cast<unsigned char>(commands.front()))) {
      command = commands.front();
      commands.remove_prefix(1);
    }
    AddCommand(path, command, commands);
    // Further pairs after M are lines, so "M 0 0 10 0 10 10" moves once and draws twice. Other
    // commands stay in force until the next letter.
    if (command == 'M' || command == 'm') command = command == 'M' ? 'L' : 'l';
  }
  return path;
}

Path Path::Polygon(const Points& corners, float rounding) {
  if (rounding <= 0) return {{{corners, true}}};
  // With its handles this far toward the corner, a cubic curve is a quarter circle.
  constexpr float Handle = 0.5523f;
  Points points;
  for (size_t i = 0; i < corners.size(); i++) {
    const Point corner = corners[i];
    const Point back = corners[(i + corners.size() - 1) % corners.size()] - corner;
    const Point ahead = corners[(i + 1) % corners.size()] - corner;
    // At most half of each side is cut, so the curves of neighbouring corners can meet but not
    // overlap: rounding 10 on a side of 12 becomes 6.
    const float cut = std::min({rounding, back.Length() / 2, ahead.Length() / 2});
    const Point start = corner + Unit(back) * cut;
    const Point end = corner + Unit(ahead) * cut;
    points.push_back(start);
    AddCubic(points, Mix(start, corner, Handle), Mix(end, corner, Handle), end, rounding > 2 ? 10 : 3);
  }
  return {{{points, true}}};
}

Path Path::Ellipse(Point radii, float fromDegrees, float toDegrees) {
  const float radius = std::clamp(std::max(radii.x, radii.y), 0.f, 4096.f);
  // Larger radii get more steps, but less than in proportion: 100 gives 100 steps, and the clamp
  // above limits them to 532.
  const int steps = 20 + static_cast<int>(8 * std::sqrt(radius));
  Contour contour{{}, toDegrees - fromDegrees >= 360};
  for (int step = 0; step <= steps; step++) {
    const Point toward = Point::Toward(fromDegrees + (toDegrees - fromDegrees) * step / steps);
    contour.points.push_back({toward.x * radii.x, toward.y * radii.y});
  }
  return {{contour}};
}

Path Path::Star(int tips, float radius, float innerRadius, float rounding) {
  Points corners;
  for (int tip = 0; tip < tips; tip++) {
    corners.push_back(Point::Toward(360.f * tip / tips) * radius);
    // Inner corners lie halfway between tips, at 36 degrees for five of them. Without an inner
    // radius the result is a plain polygon.
    if (innerRadius > 0) corners.push_back(Point::Toward(360 * (tip + 0.5f) / tips) * innerRadius);
  }
  return Polygon(corners, rounding);
}

Path Path::Lettering(std::string_view text, const Font& font, float size, float spacing) {
  Path path;
  // The baseline lies half a capital's height below zero, which centres the capitals on y = 0.
  Point pen{0, font.Metrics(size).capHeight / 2};
  char32_t previous = 0;
  for (char32_t character : Unicode::ToCodePoints(text)) {
    if (previous) pen.x += font.Kerning(previous, character, size);
    for (const Font::Curve& curve : font.Contours(character)) {
      const Point end = pen + Point{curve.x, curve.y} * size;
      if (curve.startsContour) {
        path.contours.push_back({{end}, true});
      } else {
        AddQuadratic(path.contours.back().points, pen + Point{curve.controlX, curve.controlY} * size, end, 4);
      }
    }
    pen.x += font.Advance(character, size) + spacing;
    previous = character;
  }
  return path;
}

Path Path::Stroked(float width) const {
  const float radius = width / 2;
  Path stroke;
  for (const Contour& contour : contours) {
    if (contour.points.empty()) continue;
    Point from = contour.points.front();
    // Starts as zero, so the first joint is not gentle and becomes a dot. That rounds the start of
    // an open contour and covers the closing joint of a closed one.
    Point heading;
    // A closed contour takes one more round, in which the modulo leads back to the first point.
    for (size_t i = 1; i < contour.points.size() + contour.closed; i++) {
      const Point to = contour.points[i % contour.points.size()];
      // Steps too short to give a reliable direction are skipped without moving `from`, so a run
      // of them adds up until it is long enough.
      if ((to - from).Length() < radius * 0.001f) continue;
      const Point next = Unit(to - from);
      const Point side = Sideways(next) * radius;
      AddJoint(stroke, from, heading, next, radius);
      AddPiece(stroke, from + side, to + side, to - side, from - side);
      from = to;
      heading = next;
    }
    if (!contour.closed) AddDot(stroke, from, radius);
  }
  return stroke;
}

Path Path::Placed(const Placement& placement) const {
  Path placed = *this;
  for (Contour& contour : placed.contours) {
    for (Point& point : contour.points) point = placement(point);
  }
  return placed;
}

float Path::SignedArea() const {
  float twice = 0;
  for (const Contour& contour : contours) {
    const Points& points = contour.points;
    // Sums the cross products around each contour, joining last to first even when it is open. A
    // clockwise box of 2 by 1 sums to 4 and so has area 2; contours that run the other way
    // subtract.
    for (size_t i = 0; i < points.size(); i++) twice += Cross(points[i], points[(i + 1) % points.size()]);
  }
  return twice / 2;
}

Box Path::Bounds() const {
  Box box{{INFINITY, INFINITY}, {-INFINITY, -INFINITY}};
  for (const Contour& contour : contours) {
    for (Point point : contour.points) {
      box.low = {std::min(box.low.x, point.x), std::min(box.low.y, point.y)};
      box.high = {std::max(box.high.x, point.x), std::max(box.high.y, point.y)};
    }
  }
  // Without points the limits are still infinite and reversed; an empty box at the origin is
  // returned instead.
  return box.low.x <= box.high.x ? box : Box{};
}

}  // namespace Painting

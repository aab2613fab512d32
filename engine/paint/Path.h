// The outlines that recipes fill and stroke, held as straight pieces.
#pragma once

#include <string_view>
#include <vector>

class Font;

namespace Painting {

struct Point {
  float x = 0;
  float y = 0;

  Point operator+(Point other) const { return {x + other.x, y + other.y}; }
  Point operator-(Point other) const { return {x - other.x, y - other.y}; }
  Point operator*(float factor) const { return {x * factor, y * factor}; }
  float Dot(Point other) const { return x * other.x + y * other.y; }
  float Length() const;
  // The unit step at an angle, clockwise from twelve o'clock.
  static Point Toward(float degrees);
};

// Moves, turns and scales: where the origin and the two unit steps go.
struct Placement {
  Point origin;
  Point right{1, 0};
  Point down{0, 1};

  Point operator()(Point point) const { return origin + right * point.x + down * point.y; }
  Placement Within(Point at, float degrees, Point scale) const;
  Placement Inverse() const;
  float Scale() const;
};

struct Box {
  Point low;
  Point high;

  Point Size() const { return high - low; }
  Point Middle() const { return (low + high) * 0.5f; }
};

struct Path {
  struct Contour {
    std::vector<Point> points;
    bool closed = false;
  };

  // Commands M, L, H, V, Q, C and Z as in SVG; small letters count from the pen.
  static Path Parse(std::string_view commands);
  static Path Polygon(const std::vector<Point>& corners, float rounding);
  static Path Ellipse(Point radii, float fromDegrees = 0, float toDegrees = 360);
  static Path Star(int tips, float radius, float innerRadius, float rounding);
  // One line that starts at the origin, with the middle of its capitals at y = 0.
  static Path Lettering(std::string_view text, const Font& font, float size, float spacing);

  // The area that a round pen covers along this path.
  Path Stroked(float width) const;
  Path Placed(const Placement& placement) const;
  Box Bounds() const;
  // Positive when the path runs clockwise.
  float SignedArea() const;

  std::vector<Contour> contours;
};

}  // namespace Painting

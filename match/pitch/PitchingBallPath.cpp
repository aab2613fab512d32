#include "match/pitch/PitchingBallPath.h"

#include <algorithm>

#include "engine/base/Numbers.h"

namespace {

constexpr int PiecesPerNode = 20;

// A point before the first and one after the last, so that the line has a direction there. A closed line wraps.
std::vector<Vec3> PathControlPointGenerator(std::span<const Vec3> path) {
  constexpr float SquareOfSamePlace = 1e-10f;
  const Vec3 first = path.front(), second = path[1], lastButOne = path[path.size() - 2], last = path.back();
  const bool isClosed = Dot(last - first, last - first) < SquareOfSamePlace;
  std::vector<Vec3> points{isClosed ? lastButOne : first * 2 - second};
  points.insert(points.end(), path.begin(), path.end());
  points.push_back(isClosed ? second : last * 2 - lastButOne);
  return points;
}

// A uniform Catmull-Rom spline, at that share of its spans.
Vec3 Interp(std::span<const Vec3> points, float share) {
  const int spans = int(points.size()) - 3;
  const int span = std::min(FloorToInt(share * spans), spans - 1);
  const float t = share * spans - span;
  const Vec3 a = points[span], b = points[span + 1], c = points[span + 2], d = points[span + 3];
  return b + ((c - a) + ((a * 2 - b * 5 + c * 4 - d) + ((b - c) * 3 + d - a) * t) * t) * (t / 2);
}

}  // namespace

SCREEN(PitchingBallPath, Screen, SETTINGS(pathName, pathColor, createpos, nodes, setnodes, speed, rotation))

std::vector<Vec3> PitchingBallPath::DrawPath(std::span<const Vec3> path) {
  if (path.size() < 2) return {path.begin(), path.end()};
  const std::vector<Vec3> points = PathControlPointGenerator(path);
  const int pieces = int(path.size()) * PiecesPerNode;
  std::vector<Vec3> corners;
  for (int i = 0; i <= pieces; ++i) corners.push_back(Interp(points, float(i) / pieces));
  return corners;
}

std::vector<Vec3> PitchingBallPath::Get_Pathpos() const {
  std::vector<Vec3> padded = nodes;
  padded.insert(padded.begin(), nodes.at(0));
  padded.push_back(nodes.back());
  return padded;
}

int PitchingBallPath::GetFindListItem() const {
  for (int index = int(nodes.size()) - 2; index >= 0; --index) {
    if (nodes[index].z == setnodes.at(1).z) return index;
  }
  return -1;
}

void PitchingBallPath::Reposition() {
  const int plate = GetFindListItem();
  for (int i = 1; i < plate; ++i) nodes[i].z = Mix(nodes[0].z, nodes[plate].z, float(i) / plate);
}

void PitchingBallPath::SetNewZposition(bool add) {
  if (nodes.size() < 4) return;
  const int plate = GetFindListItem();
  if (add && plate >= 0) {
    std::rotate(nodes.end() - 4, nodes.end() - 1, nodes.end());
    return;
  }
  if (plate >= 0) nodes[plate] = createpos;
  for (size_t i = 1; i <= 3; ++i) nodes[nodes.size() - 4 + i] = setnodes.at(i);
}

// The texts, pictures and touch areas that are on the screen just now, each with what the objects above it make of it.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/Geometry.h"

class Canvas;
class Label;
class Panel;
class SceneObject;
class TouchArea;
class Widget;

// Good until something changes. Rectangles are in the world's x and y.
struct Survey {
  struct Standing {
    const SceneObject* object = nullptr;
    const Canvas* canvas = nullptr;
    const Panel* panel = nullptr;
    int canvasRank = 0;
    int band = -1;  // The base of its DepthBand, which tells the screens of one canvas apart.
    int turn = 0;   // In the order of the tree.
    float alpha = 1;
    Rect screen;
    std::optional<Rect> clip;
    Vec2 scrolls;          // 1 along the axes on which a scroll view can bring it into sight.
    bool moving = false;   // On its way somewhere, so that its place says nothing.
    bool waiting = false;  // Its screen has yet to start.
    Rect rect;

    bool SharesScreenWith(const Standing& other) const { return canvas == other.canvas && band == other.band; }
    bool FillsScreen() const;
    // What the clipping panels leave of it.
    Rect Seen() const { return clip ? rect.Overlap(*clip) : rect; }
  };
  struct Text : Standing {
    Label* label;
  };
  struct Painting : Standing {
    Widget* widget;  // Any but a label.
  };
  struct Area : Standing {
    const TouchArea* area;
  };

  static Survey Take();

  std::vector<Text> texts;
  std::vector<Painting> paintings;
  std::vector<Area> areas;

 private:
  void Visit(const SceneObject& object, Standing above, const Mat4& world);
  void Note(const Standing& standing, const Mat4& world);

  int visited = 0;
};

// Follows the recipe of one picture, element by element. content/Sprites/README.md describes the language.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Xml.h"
#include "engine/paint/Canvas.h"
#include "engine/paint/Scope.h"

namespace Painting {

class RecipeBook;

class Painter {
 public:
  Painter(const RecipeBook& book, int width, int height, std::string_view seed, const Image& sitter);

  // Throws, naming the element, when the recipe is faulty.
  Image Paint(const XmlNode& recipe, const Scope& values, const Placement& placement);

 private:
  // What an element inherits from those around it.
  struct Setting {
    const Scope* scope = nullptr;
    Placement placement;
    const Mask* clip = nullptr;
    float opacity = 1;
    Blend blend = Blend::Over;
  };

  // An element with the formulas of its attributes worked out.
  struct Element {
    const std::string* Find(std::string_view attribute) const;
    std::string Words(std::string_view attribute, std::string_view fallback = {}) const;
    float Number(std::string_view attribute, float fallback) const;
    // One number stands for both.
    Point Pair(std::string_view attribute, Point fallback) const;

    const XmlNode& node;
    std::vector<std::pair<std::string_view, std::string>> attributes;
  };

  Element Read(const XmlNode& node, const Scope& scope);
  void PaintChildren(const XmlNode& parent, Setting setting);
  void Follow(const XmlNode& node, Scope& scope, const Setting& setting);
  void Pick(const Element& element, Scope& scope);
  size_t Choice(const Element& element, size_t count);
  void PaintPlaced(const Element& element, Setting setting);
  void PaintBody(const Element& element, const Setting& setting);
  void PaintRepeat(const Element& element, Setting setting);
  void PaintPart(const XmlNode& part, const Element& use, Setting setting);
  void PaintShape(const Path& path, const Element& element, Setting setting);
  void PaintSitter(const Element& element, const Setting& setting);
  void PaintShadow(const Path& path, const Element& element, const Setting& setting);
  Mask Cover(const Path& path, const Setting& setting, float blur) const;
  void Apply(const Mask& mask, std::string_view brush, const Box& shape, const Setting& setting);

  static std::optional<Path> ShapeOf(const Element& element);
  static Path TextOf(const Element& element);

  const RecipeBook& book;
  const Image& sitter;
  Canvas canvas;
  Dice dice;
  int depth = 0;
};

}  // namespace Painting

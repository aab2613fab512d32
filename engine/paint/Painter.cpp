/*
 * Walks the tree of a recipe and paints onto one canvas in the order of its elements.
 * PaintChildren opens a scope and sends the children through Follow, which settles conditions,
 * variables and picks and passes the rest by way of PaintPlaced to PaintBody; groups, repeats,
 * parts and shapes lead from there back to PaintChildren. What a branch changes in its Setting
 * does not reach its siblings. Canvas, dice and depth are shared by the whole walk, so order
 * counts: an extra throw of the dice shifts those after it.
 */
#include "engine/paint/Painter.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Failure.h"
#include "engine/paint/Font.h"
#include "engine/paint/RecipeBook.h"
#include "engine/paint/Words.h"

namespace Painting {
namespace {

// Deeper than this, a part is using itself.
constexpr int MaxDepth = 64;

// An error that already says where it arose.
struct RecipeError : Failure {
  using Failure::Failure;
};

bool Holds(std::string_view condition) {
  // This test must come first, because " is not " contains " is " as well: "a is not b" would
  // otherwise compare "a" with "not b". Both tests compare texts, so 1.0 does not equal 1.
  if (const size_t at = condition.find(" is not "); at != condition.npos) {
    return condition.substr(0, at) != condition.substr(at + 8);
  }
  if (const size_t at = condition.find(" is "); at != condition.npos) {
    return condition.substr(0, at) == condition.substr(at + 4);
  }
  return !condition.empty() && condition != "0";
}

// The words of a key are sought anywhere in the text, so the key Gem|Gold answers to BigGold. A
// row with an empty key answers to any text, which in Pick hides the rows after it.
bool AnswersTo(const XmlNode& row, std::string_view text) {
  const std::string key = row.Get<std::string>("key");
  if (key.empty()) return true;
  return std::ranges::any_of(Pieces(key, '|'), [&](std::string_view word) { return text.find(word) != text.npos; });
}

Blend BlendNamed(std::string_view name) {
  if (name == "add") return Blend::Add;
  if (name == "erase") return Blend::Erase;
  Fail("no blend " + std::string(name));
}

std::vector<Point> Corners(std::string_view text) {
  std::vector<Point> corners;
  while (SkipSeparators(text)) corners.push_back({TakeNumber(text), TakeNumber(text)});
  return corners;
}

// The second pair is a size, not a corner: "10 20 30 40" gives (10,20), (40,20), (40,60), (10,60),
// which runs clockwise.
std::vector<Point> CornersOfBox(std::string_view box) {
  const Point low{TakeNumber(box), TakeNumber(box)};
  const Point high = low + Point{TakeNumber(box), TakeNumber(box)};
  return {low, {high.x, low.y}, high, {low.x, high.y}};
}

std::string_view Trimmed(std::string_view text) {
  SkipSeparators(text);
  return text;
}

// A shape together with its outline, whichever way its contours wind.
Path Fattened(const Path& path, float margin) {
  Path fat = path.Stroked(2 * margin);
  // The pieces of a stroke run clockwise, with a positive area. Laid over a path that runs the
  // other way, their windings would cancel under the non-zero rule and leave gaps, so the stroke
  // is turned round to match.
  if (path.SignedArea() < 0) {
    for (Path::Contour& contour : fat.contours) std::reverse(contour.points.begin(), contour.points.end());
  }
  fat.contours.insert(fat.contours.end(), path.contours.begin(), path.contours.end());
  return fat;
}

}  // namespace

// The pointer leads into this element's own list, so it holds only as long as the element does.
const std::string* Painter::Element::Find(std::string_view attribute) const {
  for (const auto& [name, value] : attributes) {
    if (name == attribute) return &value;
  }
  return nullptr;
}

std::string Painter::Element::Words(std::string_view attribute, std::string_view fallback) const {
  const std::string* value = Find(attribute);
  return value ? *value : std::string(fallback);
}

float Painter::Element::Number(std::string_view attribute, float fallback) const {
  return Pair(attribute, {fallback, fallback}).x;
}

// "3" gives (3, 3) and "3 4" gives (3, 4). Number goes through here too and keeps the first of the
// two.
Point Painter::Element::Pair(std::string_view attribute, Point fallback) const {
  const std::string* value = Find(attribute);
  if (!value) return fallback;
  std::string_view rest = *value;
  const float first = TakeNumber(rest);
  return {first, SkipSeparators(rest) ? TakeNumber(rest) : first};
}

Painter::Painter(const RecipeBook& book, int width, int height, std::string_view seed, const Image& sitter)
    : book(book), sitter(sitter), canvas(width, height), dice(seed) {}

// Nothing here resets the canvas or the dice, so a second call would paint on top of the first
// picture.
Image Painter::Paint(const XmlNode& recipe, const Scope& values, const Placement& placement) {
  PaintChildren(recipe, {&values, placement});
  return canvas.ToImage();
}

Painter::Element Painter::Read(const XmlNode& node, const Scope& scope) {
  Element element{node, {}};
  for (const auto& [name, value] : node.attributes) {
    // The name is kept as a view into the node, which therefore has to outlive the element.
    // Formulas are worked out once here, so later lookups of an attribute agree even if the dice
    // took part.
    element.attributes.emplace_back(name, scope.Expand(value, dice));
  }
  return element;
}

void Painter::PaintChildren(const XmlNode& parent, Setting setting) {
  if (++depth > MaxDepth) Fail("nested too deeply");
  // One scope serves all children of this parent: what a let or pick sets is seen by later
  // siblings and ends with the parent.
  Scope scope(setting.scope);
  setting.scope = &scope;
  for (const XmlNode& child : parent.children) {
    try {
      Follow(child, scope, setting);
    } catch (const RecipeError&) {
      // The innermost level has already named its element; wrapping again would add the name of
      // each element around it.
      throw;
    } catch (const std::runtime_error& error) {
      throw RecipeError(child.place + ": <" + child.tag + ">: " + error.what());
    }
  }
  depth--;
}

void Painter::Follow(const XmlNode& node, Scope& scope, const Setting& setting) {
  // Tested before the other attributes are expanded, so a skipped element throws no dice for them.
  if (const std::string* when = node.Find("when"); when && !Holds(scope.Expand(*when, dice))) return;
  if (node.tag == "let") {
    // Each value is set before the next is expanded, so a later attribute can build on an earlier
    // one.
    for (const auto& [name, value] : node.attributes) scope.Set(name, scope.Expand(value, dice));
    return;
  }
  const Element element = Read(node, scope);
  if (element.node.tag == "pick") return Pick(element, scope);
  PaintPlaced(element, setting);
}

void Painter::Pick(const Element& element, Scope& scope) {
  if (const std::string* table = element.Find("from")) {
    const std::vector<XmlNode>& rows = book.Rows(*table);
    const std::string* key = element.Find("key");
    // The first row that answers wins. Without a key, or when no row answers, the choice falls to
    // `by` or the dice, and an empty table fails there.
    const auto keyed = std::ranges::find_if(rows, [&](const XmlNode& row) { return key && AnswersTo(row, *key); });
    return SetRow(scope, keyed != rows.end() ? *keyed : rows[Choice(element, rows.size())]);
  }
  for (const auto& [name, list] : element.attributes) {
    if (name == "by" || name == "when") continue;
    // Each attribute makes its own choice, so the dice fall anew for each list, while a given `by`
    // leads to the same position in lists of equal length.
    const std::vector<std::string_view> choices = Pieces(list, '|');
    scope.Set(name, std::string(choices[Choice(element, choices.size())]));
  }
}

size_t Painter::Choice(const Element& element, size_t count) {
  if (count == 0) Fail("nothing to choose from");
  const float by = element.Find("by") ? element.Number("by", 0) : dice.Throw() * count;
  // A given number wraps around and loses its sign and fraction: among 3 choices, 7 picks index 1,
  // and so does -1.
  return static_cast<size_t>(std::fmod(std::fabs(by), count));
}

void Painter::PaintPlaced(const Element& element, Setting setting) {
  const Placement outer = setting.placement;
  const auto paintWithin = [&](const Placement& around) {
    setting.placement =
        around.Within(element.Pair("at", {}), element.Number("rotate", 0), element.Pair("scale", {1, 1}));
    PaintBody(element, setting);
  };
  // Opacity multiplies on the way down: 50 inside a group of 50 leaves a quarter. A blend, in
  // contrast, replaces the inherited one.
  setting.opacity *= element.Number("opacity", 100) / 100;
  if (const std::string* blend = element.Find("blend")) setting.blend = BlendNamed(*blend);
  paintWithin(outer);
  // Flips around the vertical axis of the surrounding placement, not of the element, so a shape at
  // 10 0 appears again at -10 0. The children are followed a second time, so picks by dice may
  // turn out differently in the copy.
  if (Holds(element.Words("mirror"))) paintWithin(outer.Within({}, 0, {-1, 1}));
}

// Built-in tags are tried before parts, so a part that shares a name with one of them is reached
// only through `use`.
void Painter::PaintBody(const Element& element, const Setting& setting) {
  if (element.node.tag == "group") return PaintChildren(element.node, setting);
  if (element.node.tag == "repeat") return PaintRepeat(element, setting);
  if (element.node.tag == "sitter") return PaintSitter(element, setting);
  if (element.node.tag == "use") return PaintPart(book.Part(element.Words("part")), element, setting);
  if (const std::optional<Path> shape = ShapeOf(element)) return PaintShape(*shape, element, setting);
  PaintPart(book.Part(element.node.tag), element, setting);
}

void Painter::PaintRepeat(const Element& element, Setting setting) {
  const Scope* outer = setting.scope;
  const float count = element.Number("count", 0);
  // The count is compared as a fraction: 2.5 gives three rounds, with 0, 1 and 2. Zero or less
  // gives none.
  for (int i = 0; i < count; i++) {
    Scope scope(outer);
    scope.Set(element.Words("as", "i"), std::to_string(i));
    setting.scope = &scope;
    PaintChildren(element.node, setting);
  }
}

void Painter::PaintPart(const XmlNode& part, const Element& use, Setting setting) {
  // The scope hangs below the user's, and only parameters that the part itself lists are set in
  // it.
  Scope scope(setting.scope);
  for (const auto& [parameter, fallback] : part.attributes) {
    if (parameter == "name") continue;
    const std::string* given = use.Find(parameter);
    // Handing a colour on under its own name must not make it refer to itself.
    if (given && *given == parameter) continue;
    // A given value was already expanded by Read. A fallback is expanded here, after the
    // parameters before it have been set.
    scope.Set(parameter, given ? *given : scope.Expand(fallback, dice));
  }
  setting.scope = &scope;
  PaintChildren(part, setting);
}

std::optional<Path> Painter::ShapeOf(const Element& element) {
  const float rounding = element.Number("round", 0);
  if (element.node.tag == "rect") return Path::Polygon(CornersOfBox(element.Words("box")), rounding);
  if (element.node.tag == "polygon") return Path::Polygon(Corners(element.Words("points")), rounding);
  if (element.node.tag == "path") return Path::Parse(element.Words("d"));
  if (element.node.tag == "text") return TextOf(element);
  if (element.node.tag == "circle") {
    return Path::Ellipse(element.Pair("r", {}), element.Number("from", 0), element.Number("to", 360));
  }
  if (element.node.tag == "star") {
    const int tips = static_cast<int>(element.Number("tips", 5));
    return Path::Star(tips, element.Number("r", 0), element.Number("inner", 0), rounding);
  }
  return std::nullopt;
}

Path Painter::TextOf(const Element& element) {
  const Font& font = Font::Named(element.Words("font", "Display"));
  const Path line =
      Path::Lettering(element.Words("say"), font, element.Number("size", 32), element.Number("spacing", 0));
  const Box box = line.Bounds();
  const float squeeze = std::min(element.Number("fit", INFINITY) / std::max(box.Size().x, 1.f), 1.f);
  const std::string align = element.Words("align");
  const float anchor = align == "left" ? box.low.x : align == "right" ? box.high.x : box.Middle().x;
  return line.Placed({{-anchor * squeeze, 0}, {squeeze, 0}, {0, 1}});
}

// Paints from back to front: shadow, outline, body, children, and last the stroke, so that it lies
// over the edge where the children are cut off. Without a fill the stroke itself is the body, and
// children are clipped to the line. The brushes for outline, body and stroke get the bounds of the
// bare path, whatever the widths.
void Painter::PaintShape(const Path& path, const Element& element, Setting setting) {
  const Box bounds = path.Bounds();
  const float blur = element.Number("blur", 0);
  const float width = element.Number("width", 2);
  const std::string* fill = element.Find("fill");
  const std::string* stroke = element.Find("stroke");
  const Path line = stroke ? path.Stroked(width) : Path{};
  const Path& body = stroke && !fill ? line : path;

  Path silhouette = body;
  std::string_view outline;
  if (const std::string* given = element.Find("outline")) {
    outline = *given;
    const float margin = TakeNumber(outline);
    if (margin <= 0) outline = {};
    silhouette = &body == &line ? path.Stroked(width + 2 * margin) : Fattened(path, margin);
  }
  if (element.Find("shadow")) PaintShadow(silhouette, element, setting);
  if (!outline.empty()) Apply(Cover(silhouette, setting, blur), Trimmed(outline), bounds, setting);

  const Mask inside = Cover(body, setting, blur);
  if (fill || stroke) Apply(inside, fill ? *fill : *stroke, bounds, setting);
  if (!element.node.children.empty()) {
    Setting clipped = setting;
    // This mask is already cut by the clip around it, so nested shapes show only where they
    // overlap. It lives until the children are painted.
    clipped.clip = &inside;
    PaintChildren(element.node, clipped);
  }
  if (fill && stroke) Apply(Cover(line, setting, blur), *stroke, bounds, setting);
}

void Painter::PaintSitter(const Element& element, const Setting& setting) {
  if (sitter.rgba.empty()) Fail("the picture names no sitter");
  if (const std::string* glow = element.Find("glow")) {
    std::string_view paint = *glow;
    const float radius = TakeNumber(paint) * setting.placement.Scale();
    Apply(Mask::Of(sitter).Blurred(radius), Trimmed(paint), {{-50, -50}, {50, 50}}, setting);
  }
  // Only the image is passed, so placement, opacity and clip of the setting act on the glow but
  // not on the sitter.
  canvas.Lay(sitter);
}

void Painter::PaintShadow(const Path& path, const Element& element, const Setting& setting) {
  // The caller must have checked that the attribute exists. Its text is read from the front: two
  // offsets, the blur, then the paint that is left over.
  std::string_view shadow = *element.Find("shadow");
  const Point offset{TakeNumber(shadow), TakeNumber(shadow)};
  const float blur = TakeNumber(shadow);
  Setting moved = setting;
  // The light stays where it is when the shape is turned.
  moved.placement.origin = moved.placement.origin + offset * setting.placement.Scale();
  Apply(Cover(path, moved, blur), Trimmed(shadow), path.Bounds(), moved);
}

Mask Painter::Cover(const Path& path, const Setting& setting, float blur) const {
  const float radius = blur * setting.placement.Scale();
  const Area visible = setting.clip ? setting.clip->area : canvas.area;
  // The margin keeps what lies just outside the visible area, since blurring carries some of it
  // inside.
  Mask mask = Mask::Of(path.Placed(setting.placement), visible.Grown(static_cast<int>(std::ceil(radius))));
  if (radius >= 1) mask = mask.Blurred(radius);
  // Without the move this conditional expression would copy the mask.
  return setting.clip ? mask.ClippedTo(*setting.clip) : std::move(mask);
}

void Painter::Apply(const Mask& mask, std::string_view brush, const Box& shape, const Setting& setting) {
  canvas.Paint(mask, Brush(brush, *setting.scope, shape, setting.placement), setting.blend, setting.opacity);
}

}  // namespace Painting

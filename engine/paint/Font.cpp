/*
 * Draws and measures characters through FreeType. The first call to Named reads all font lists;
 * each becomes a Font that holds its Faces in order of preference, and lists with the same line
 * share a Face. The public methods that take a character find the Face that has it and scale its
 * measures from ems to the size. They take facesInUse first, because FaceOf and Face change caches
 * and FreeType's state without locking.
 */
#include "engine/paint/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <map>
#include <mutex>
#include <unordered_map>

#include "engine/base/Assets.h"
#include "engine/base/Failure.h"
#include "engine/paint/Installed.h"
#include "engine/paint/Words.h"

namespace {

constexpr std::string_view DefaultFont = "EN";
// Keeps a mistaken size from asking for gigabytes.
constexpr float MaxGlyphSize = 1024;

// A face keeps the glyph that it loaded last, so it serves one thread at a time.
std::mutex facesInUse;

// FreeType counts pixels in 64ths.
FT_F26Dot6 Sixtyfourths(float pixels) { return std::lround(pixels * 64); }

// Collects the steps of FT_Outline_Decompose as quadratic curves. A line becomes a curve whose
// control point is its own end. FreeType's y points up, so it is negated, and unit turns font
// units into ems. Returning 0 tells FreeType to go on.
struct ContourReader {
  static int Add(void* self, bool starts, const FT_Vector& control, const FT_Vector& to) {
    auto& [unit, curves] = *static_cast<ContourReader*>(self);
    curves.push_back({starts, control.x * unit, -control.y * unit, to.x * unit, -to.y * unit});
    return 0;
  }
  static int Move(const FT_Vector* to, void* self) { return Add(self, true, *to, *to); }
  static int Line(const FT_Vector* to, void* self) { return Add(self, false, *to, *to); }
  static int Conic(const FT_Vector* control, const FT_Vector* to, void* self) {
    return Add(self, false, *control, *to);
  }
  // TrueType faces have no cubic curves; for others two quadratic ones come close.
  static int Cubic(const FT_Vector* first, const FT_Vector* second, const FT_Vector* to, void* self) {
    Add(self, false, *first, {(first->x + second->x) / 2, (first->y + second->y) / 2});
    return Add(self, false, *second, *to);
  }

  float unit;
  std::vector<Font::Curve> curves;
};

Font::Glyph GlyphOf(const FT_BitmapGlyphRec& rendered) {
  const FT_Bitmap& bitmap = rendered.bitmap;
  Font::Glyph glyph{static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), rendered.left, rendered.top, {}};
  for (int y = 0; y < glyph.height; y++) {
    // Rows are copied one by one because pitch, the distance between them, may be more than the
    // width.
    const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
    glyph.coverage.insert(glyph.coverage.end(), row, row + glyph.width);
  }
  return glyph;
}

// A line of a .font file names a file, and may go on with a + and how many ems wider its strokes are drawn.
std::string FileOf(std::string_view line) {
  const std::string name(line.substr(0, line.find(" +")));
  std::string path = Painting::FindInstalled(name);
  if (path.empty()) Fail("The font file " + name + " is not installed");
  return path;
}

float BolderOf(std::string_view line) {
  const size_t plus = line.find(" +");
  // A line that ends in " +0.02" gives 0.02; without a plus the strokes stay as they are.
  return plus == line.npos ? 0 : Painting::Numbers(line.substr(plus + 2)).at(0);
}

}  // namespace

// One font file. Measures are in ems.
class Font::Face {
 public:
  struct Character {
    FT_UInt index = 0;
    float advance = 0;
  };

  Face(const std::string& path, float bolder) : bolder(bolder) {
    if (FT_Init_FreeType(&library) != 0) Fail("Cannot start FreeType");
    if (FT_New_Face(library, path.c_str(), 0, &face) != 0) {
      // The destructor doesn't run for a Face whose constructor fails, so the library is freed
      // here.
      FT_Done_FreeType(library);
      Fail("Cannot read the font file " + path);
    }
    unit = 1.f / face->units_per_EM;
    FT_Load_Char(face, 'H', FT_LOAD_NO_SCALE);
    // FreeType's descender is negative below the baseline, hence the sign. The top of H gives the
    // height of the capitals.
    metrics = {face->ascender * unit, -face->descender * unit, face->glyph->metrics.horiBearingY * unit};
  }
  Face(const Face&) = delete;
  // Freeing the library frees its face too. Each Face has a library of its own, so no other is
  // touched.
  ~Face() { FT_Done_FreeType(library); }

  // Remembers what it finds, misses included: a character that the face lacks has index 0, which
  // FaceOf tests for.
  const Character& Find(char32_t character) {
    const auto [entry, isNew] = characters.try_emplace(character);
    if (!isNew) return entry->second;
    const FT_UInt index = FT_Get_Char_Index(face, character);
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_SCALE) == 0) entry->second = {index, face->glyph->advance.x * unit};
    return entry->second;
  }

  float Kerning(char32_t left, char32_t right) {
    FT_Vector kerning{};
    FT_Get_Kerning(face, Find(left).index, Find(right).index, FT_KERNING_UNSCALED, &kerning);
    return kerning.x * unit;
  }

  Glyph Render(char32_t character, float size, float outline) {
    const FT_UInt index = Find(character).index;
    FT_Glyph shape = nullptr;
    // At 72 dots per inch a point is a pixel, so the size goes in as pixels: 24 becomes 1536
    // sixty-fourths.
    if (FT_Set_Char_Size(face, 0, Sixtyfourths(size), 72, 72) != 0) return {};
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    // The strokes must be widened before FT_Get_Glyph copies the outline, since the copy wouldn't
    // change afterwards.
    Embolden(Sixtyfourths(bolder * size));
    if (FT_Get_Glyph(face->glyph, &shape) != 0) return {};
    if (outline > 0) Fatten(shape, outline);
    const bool isRendered = FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0;
    Glyph glyph = isRendered ? GlyphOf(*reinterpret_cast<FT_BitmapGlyph>(shape)) : Glyph{};
    // On success FT_Glyph_To_Bitmap has freed the outline and put the bitmap in shape; on failure
    // shape is still the outline. Either way there is one glyph to free.
    FT_Done_Glyph(shape);
    return glyph;
  }

  std::vector<Curve> Contours(char32_t character) {
    static constexpr FT_Outline_Funcs Steps{
        ContourReader::Move, ContourReader::Line, ContourReader::Conic, ContourReader::Cubic, 0, 0};
    ContourReader reader{unit, {}};
    if (FT_Load_Char(face, character, FT_LOAD_NO_SCALE) != 0) return {};
    // Unscaled outlines are in font units, so with 1000 units to the em, 0.02 em is 20.
    Embolden(std::lround(bolder / unit));
    FT_Outline_Decompose(&face->glyph->outline, &Steps, &reader);
    return std::move(reader.curves);
  }

  LineMetrics metrics;

 private:
  // Widens the strokes of the loaded glyph, which stays where it is.
  void Embolden(FT_Pos by) {
    if (by == 0) return;
    FT_Outline_Embolden(&face->glyph->outline, by);
    // Emboldening grows the outline up and to the right, so it is moved back by half of that to
    // stay centred.
    FT_Outline_Translate(&face->glyph->outline, -by / 2, -by / 2);
  }

  void Fatten(FT_Glyph& shape, float margin) {
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(library, &stroker) != 0) return;
    FT_Stroker_Set(stroker, Sixtyfourths(margin), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // The outer border replaces shape and the old outline is freed, which is why shape comes by
    // reference.
    FT_Glyph_StrokeBorder(&shape, stroker, false, true);
    FT_Stroker_Done(stroker);
  }

  FT_Library library = nullptr;
  FT_Face face = nullptr;
  float unit = 0;
  float bolder;
  std::unordered_map<char32_t, Character> characters;
};

const Font& Font::Named(std::string_view name, std::string_view language) {
  static const Fonts fonts = ReadAll();
  auto found = fonts.find(std::string(name).append(language));
  if (found == fonts.end()) found = fonts.find(name);
  if (found == fonts.end()) found = fonts.find(DefaultFont);
  if (found == fonts.end()) Fail("The default font is missing from content/Font");
  return found->second;
}

Font::Fonts Font::ReadAll() {
  Fonts fonts;
  std::map<std::string, std::shared_ptr<Face>> opened;
  for (const Asset& list : Assets::All(AssetKind::Font)) {
    Font& font = fonts[list.name];
    font.name = list.name;
    const Bytes lines = list.Read();
    for (std::string_view line : Painting::Pieces(AsText(lines), '\n')) {
      if (line.starts_with('#')) continue;
      // The whole line is the key, so one file with two stroke widths makes two Faces.
      std::shared_ptr<Face>& face = opened[std::string(line)];
      if (!face) face = std::make_shared<Face>(FileOf(line), BolderOf(line));
      font.faces.push_back(face);
    }
    // FaceOf and Metrics count on there being a first face.
    if (font.faces.empty()) Fail("The font " + list.name + " names no file");
  }
  return fonts;
}

Font::Face& Font::FaceOf(char32_t character) const {
  for (const std::shared_ptr<Face>& face : faces) {
    if (face->Find(character).index != 0) return *face;
  }
  // No face has the character, so the first one gives its glyph 0, the sign for a missing
  // character.
  return *faces.front();
}

bool Font::Has(char32_t character) const {
  std::lock_guard lock(facesInUse);
  return FaceOf(character).Find(character).index != 0;
}

float Font::Advance(char32_t character, float size) const {
  std::lock_guard lock(facesInUse);
  return FaceOf(character).Find(character).advance * size;
}

float Font::Kerning(char32_t left, char32_t right, float size) const {
  std::lock_guard lock(facesInUse);
  Face& face = FaceOf(left);
  // Kerning is a matter within one font file, so a pair from two faces gets none.
  return &face == &FaceOf(right) ? face.Kerning(left, right) * size : 0;
}

Font::LineMetrics Font::Metrics(float size) const {
  // This needs no lock: the metrics are set in Face's constructor and only read here.
  const LineMetrics& em = faces.front()->metrics;
  return {em.ascent * size, em.descent * size, em.capHeight * size};
}

Font::Glyph Font::Render(char32_t character, float size, float outline) const {
  // Written this way round, the test also turns away NaN.
  if (!(size > 0)) return {};
  std::lock_guard lock(facesInUse);
  return FaceOf(character).Render(character, std::min(size, MaxGlyphSize), std::min(outline, MaxGlyphSize));
}

std::vector<Font::Curve> Font::Contours(char32_t character) const {
  std::lock_guard lock(facesInUse);
  return FaceOf(character).Contours(character);
}

// Paints pictures from their recipes into a PNG file, to look at them.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Files.h"
#include "engine/base/Strings.h"
#include "engine/paint/Picture.h"
#include "engine/paint/RecipeBook.h"

namespace {

constexpr char Usage[] = R"(draw NAME... --out FILE.png        one picture as it is, or several side by side
draw --sheet SHEET --out FILE.png  every picture of a sheet, such as Common, with its name
     --cell PIXELS                 the height of a row (128)
)";

constexpr int SheetWidth = 1600;
constexpr int Gap = 12;
constexpr int CaptionHeight = 20;
// Red, green, blue and alpha. The alpha must stay 0xFF: Lay changes only the three colors and
// takes the page for opaque.
constexpr uint8_t PageColor[] = {0x39, 0x46, 0x5C, 0xFF};

// {caption} is filled from the value that Caption sets for each tile. The size here is only a
// start, since Caption puts its own width and height in its place.
constexpr char CaptionRecipe[] = R"(<pictures>
  <picture name="Caption" size="1"><text say="{caption}" font="EN" size="13" fit="{w}" fill="#FFFFFF"/></picture>
</pictures>)";

struct Options {
  std::vector<std::string> names;
  std::string out;
  int cell = 128;
};

struct Tile {
  std::string name;
  Image image;
  int left = 0;
  int top = 0;
  int width = 0;
};

// An option at the very end, without its value, makes at() throw, and main reports that. Words
// that are no known option count as picture names, and names keep the order in which they were
// given.
Options ReadOptions(const std::vector<std::string>& words) {
  Options options;
  for (size_t i = 0; i < words.size(); i++) {
    if (words[i] == "--out") {
      options.out = words.at(++i);
    } else if (words[i] == "--cell") {
      // 5 becomes 16 and 2000 becomes 900. The lower bound also keeps FactorToFit from dividing by
      // zero.
      options.cell = std::clamp(std::stoi(words.at(++i)), 16, 900);
    } else if (words[i] == "--sheet") {
      const std::string& path = words.at(++i);
      for (const std::string& name : Painting::RecipeBook::Shipped().Samples(LastName(path))) {
        options.names.push_back(name);
      }
    } else {
      options.names.push_back(words[i]);
    }
  }
  return options;
}

Image Paint(const std::string& name) {
  const Painting::RecipeBook& book = Painting::RecipeBook::Shipped();
  const std::optional<Painting::Recipe> recipe = book.Find(name);
  if (!recipe) {
    std::printf("%s has no recipe: this is its stand-in\n", name.c_str());
    return Picture::StandIn(name, 128, 128)->Pixels();
  }
  const auto start = std::chrono::steady_clock::now();
  Image image = book.Paint(*recipe);
  const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
  if (time.count() > 50) std::printf("%s took %.0f ms\n", name.c_str(), time.count());
  return image;
}

// Builds a book of its own for the one recipe, so that the shipped book is left alone, then fits a
// copy of the recipe to the tile.
Image Caption(const std::string& name, int width) {
  Painting::RecipeBook book;
  book.AddSheet(XmlNode::Parse(CaptionRecipe));
  Painting::Recipe recipe = book.Find("Caption").value();
  recipe.values.Set("caption", name);
  recipe.width = width;
  recipe.height = CaptionHeight;
  return book.Paint(recipe);
}

// Lays an image on the opaque page, made smaller by a whole factor.
void Lay(Image& page, const Image& image, int left, int top, int factor) {
  // Rows and columns that do not fill a whole block are dropped. Bounds are not checked, so the
  // caller must keep the image within the page.
  for (int y = 0; y < image.height / factor; y++) {
    for (int x = 0; x < image.width / factor; x++) {
      uint8_t* below = page.At(left + x, top + y);
      for (int channel = 0; channel < 3; channel++) {
        int change = 0;
        // Goes through the block of factor by factor pixels that becomes one page pixel: i %
        // factor is the column in it and i / factor the row.
        for (int i = 0; i < factor * factor; i++) {
          const uint8_t* pixel = image.At(x * factor + i % factor, y * factor + i / factor);
          change += (pixel[channel] - below[channel]) * pixel[3];
        }
        // Averages the differences, weighted by alpha. White at alpha 128 over a red of 57, with
        // factor 1: 198 * 128 / 255 = 99, so 156.
        below[channel] += change / (255 * factor * factor);
      }
    }
  }
}

int FactorToFit(const Image& image, int cell) {
  // Rounds the division up, so the result fits and is never enlarged. With a cell of 128, a height
  // of 128 gives 1 + 127 / 128 = 1, and 300 gives 1 + 299 / 128 = 3, drawn 100 high.
  return 1 + std::max((image.height - 1) / cell, (image.width - 1) / (SheetWidth - 2 * Gap));
}

Image ContactSheet(const Options& options) {
  // Places all tiles first, because the page's height is known only after the last row.
  std::vector<Tile> tiles;
  int left = Gap;
  int top = Gap;
  for (const std::string& name : options.names) {
    Image image = Paint(name);
    // A narrow picture still gets up to 110 pixels, to leave room for its caption.
    const int width = std::max(image.width / FactorToFit(image, options.cell), std::min(options.cell, 110));
    // The first tile always fits: the widest is 1576, and 12 + 1576 + 12 is just SheetWidth.
    if (left + width + Gap > SheetWidth) {
      left = Gap;
      top += options.cell + CaptionHeight + Gap;
    }
    tiles.push_back({std::string(LastName(name)), std::move(image), left, top, width});
    left += width + Gap;
  }

  const int height = top + options.cell + CaptionHeight + Gap;
  Image page = Image::Blank(SheetWidth, height);
  for (size_t i = 0; i < page.rgba.size(); i++) page.rgba[i] = PageColor[i % 4];
  for (const Tile& tile : tiles) {
    const int factor = FactorToFit(tile.image, options.cell);
    const int inset = (tile.width - tile.image.width / factor) / 2;
    Lay(page, tile.image, tile.left + inset, tile.top + (options.cell - tile.image.height / factor) / 2, factor);
    Lay(page, Caption(tile.name, tile.width), tile.left, tile.top + options.cell, 1);
  }
  return page;
}

}  // namespace

int main(int count, char** arguments) try {
  const Options options = ReadOptions({arguments + 1, arguments + count});
  if (options.names.empty() || options.out.empty()) {
    std::fputs(Usage, stderr);
    return 2;
  }
  // A single name is written at its own size, without page or caption, and --cell has no effect on
  // it.
  const Image image = options.names.size() == 1 ? Paint(options.names.front()) : ContactSheet(options);
  Files::Write(std::filesystem::absolute(options.out), image.EncodePng());
} catch (const std::exception& error) {
  std::fprintf(stderr, "draw: %s\n", error.what());
  return 1;
}

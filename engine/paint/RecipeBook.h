// Every sheet of recipes, read together: the parts, tables and colours of one sheet serve all the others.
#pragma once

#include <list>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Xml.h"
#include "engine/paint/Image.h"
#include "engine/paint/Picture.h"
#include "engine/paint/Scope.h"
#include "engine/paint/Sitter.h"

namespace Painting {

// How one picture is made. Good for as long as its book.
struct Recipe {
  std::string name;
  const XmlNode* node = nullptr;
  Scope values;
  int width = 0;
  int height = 0;
  Picture::Border border;
  // The picture file of the distribution that it is cut from; empty for a painted one.
  std::string file;
};

class RecipeBook {
 public:
  RecipeBook() = default;
  RecipeBook(const RecipeBook&) = delete;

  // The sheets under content/.
  static const RecipeBook& Shipped();

  // Throws for a name that is taken.
  void AddSheet(XmlNode sheet);

  // The picture of that last name, whatever its folder; else the most specific family that has the whole path as a
  // member.
  std::optional<Recipe> Find(std::string_view name) const;
  // A part as a square picture, for a caller who has the values that it needs.
  Recipe OfPart(std::string_view name, int side) const;
  // Throws when the recipe is faulty.
  Image Paint(const Recipe& recipe) const { return Prepare(recipe)(); }
  // Looks up what the recipe needs among the assets, which only the main thread may do.
  Picture::Work Prepare(const Recipe& recipe) const;
  // The pictures of the sheets whose names contain `sheetName`, with a few members for each family.
  std::vector<std::string> Samples(std::string_view sheetName) const;

  const XmlNode& Part(std::string_view name) const;
  const std::vector<XmlNode>& Rows(std::string_view table) const;

 private:
  struct Entry {
    std::string name;
    const XmlNode* node;
    Scope values;
    std::vector<std::string> members;  // Of a family. One that is cut from files has those that are installed.
  };

  using Definitions = std::map<std::string, const XmlNode*, std::less<>>;

  void Define(Definitions& definitions, const XmlNode& node);
  void AddPicture(const XmlNode& node, const Scope& values, std::span<const std::string_view> each);
  std::optional<Recipe> RecipeOf(const Entry& entry, std::string_view name, std::string_view rest) const;
  Image PaintRound(const Sitter& sitter, const Recipe& recipe) const;

  std::list<XmlNode> sheets;
  Scope shared;
  Definitions parts;
  Definitions tables;
  std::vector<Entry> entries;
  std::map<std::string, size_t, std::less<>> entryByLastName;
  std::vector<size_t> families;
};

// Gives the scope a value for each column of a table's row.
void SetRow(Scope& scope, const XmlNode& row);

}  // namespace Painting

/*
 * Reads recipe sheets into a book, finds the recipe for a picture's name and turns it into an
 * image. AddSheet files the nodes as parts, tables and entries that point into the stored sheets,
 * so recipes and their work need the book to stay alive. Find picks an entry and RecipeOf works
 * out its size, border and file. Prepare does the look-ups on the calling thread and returns work
 * that cuts from a file or goes through PaintRound. Tables must be read before a picture that
 * names them in its each attribute, as their rows are gone through at once.
 */
#include "engine/paint/RecipeBook.h"

#include <algorithm>
#include <cstring>

#include "engine/base/Assets.h"
#include "engine/base/Failure.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/paint/Font.h"
#include "engine/paint/Installed.h"
#include "engine/paint/Members.h"
#include "engine/paint/Painter.h"
#include "engine/paint/Words.h"

namespace Painting {
namespace {

constexpr std::string_view Digits = "0123456789";

// What the star of a family's name stands for in `name`.
std::optional<std::string_view> Rest(std::string_view family, std::string_view name) {
  const std::string_view before = family.substr(0, family.find('*'));
  const std::string_view after = family.substr(before.size() + 1);
  // The star must stand for at least one character, which also keeps before and after from
  // overlapping: "Icon_*" refuses "Icon_" and gives "Hero" for "Icon_Hero".
  if (name.size() < family.size() || !name.starts_with(before) || !name.ends_with(after)) return std::nullopt;
  return name.substr(before.size(), name.size() - before.size() - after.size());
}

// The first few digits in a text; one without digits is given a number by its letters.
int NumberIn(std::string_view text) {
  const size_t start = text.find_first_of(Digits);
  if (start == text.npos) return static_cast<int>(Dice(text).Throw() * 1000);
  // Six characters at most keep stoi in range: "Lv12_3" gives 12 and "12345678" gives 123456.
  const std::string_view tail = text.substr(start, 6);
  return std::stoi(std::string(tail.substr(0, tail.find_first_not_of(Digits))));
}

// Fractions are cut off, so 2.5 becomes 2, and the fixed seed makes a random() here give the same
// result for the same values.
std::vector<int> WholeNumbers(const XmlNode& node, const char* attribute, const Scope& values) {
  Dice unused("");
  const std::vector<float> numbers = Numbers(values.Expand(node.Get<std::string>(attribute), unused));
  return {numbers.begin(), numbers.end()};
}

std::vector<std::string> MembersOf(const XmlNode& family, const Scope& values) {
  // No list means no limit in Find; RecipeOf checks later whether the member's file is installed.
  if (family.Find("file")) return {};
  Dice unused("");
  std::vector<std::string> members;
  try {
    members = Members(values.Expand(family.Get<std::string>("members"), unused));
  } catch (const std::exception& error) {
    family.Fail(error.what());
  }
  // An empty list would let Find accept whatever the star stands for.
  if (members.empty()) family.Fail("a family needs members");
  return members;
}

Picture::Border BorderOf(const std::vector<int>& n) {
  if (n.empty()) return {};
  if (n.size() == 4) return {n[0], n[1], n[2], n[3]};
  // One number serves the four sides; "8 12" gives 8 left and right, 12 above and below.
  return {n.front(), n.back(), n.front(), n.back()};
}

Image CutFromFile(const Recipe& recipe) {
  const std::optional<Image> whole = Image::Decode(Files::Read(recipe.file).value_or(Bytes()));
  const std::vector<int> from = WholeNumbers(*recipe.node, "from", recipe.values);
  const int left = from.empty() ? 0 : from.front();
  const int top = from.empty() ? 0 : from.back();
  // Checked before the copying, which has no bounds of its own: 64 by 32 from "10 20" needs a file
  // of at least 74 by 52.
  if (!whole || left < 0 || top < 0 || left + recipe.width > whole->width || top + recipe.height > whole->height) {
    Fail("cannot cut " + recipe.name + " from " + recipe.file);
  }
  Image image = Image::Blank(recipe.width, recipe.height);
  for (int y = 0; y < image.height; y++) std::memcpy(image.At(0, y), whole->At(left, top + y), image.width * 4);
  return image;
}

}  // namespace

const RecipeBook& RecipeBook::Shipped() {
  struct ShippedBook : RecipeBook {
    ShippedBook() {
      // Guard is round one sheet at a time, so a faulty one costs its own remaining nodes and not
      // the sheets after it.
      for (const Asset& sheet : Assets::All(AssetKind::Recipes))
        Guard([&] { AddSheet(XmlNode::Parse(AsText(sheet.Read()), sheet.File())); });
    }
  };
  static const ShippedBook book;
  return book;
}

void RecipeBook::AddSheet(XmlNode sheet) {
  // A list does not move its sheets when it grows, so the node pointers kept in parts, tables and
  // entries stay good.
  for (const XmlNode& node : sheets.emplace_back(std::move(sheet)).children) {
    if (node.tag == "let") {
      SetRow(shared, node);
    } else if (node.tag == "part" || node.tag == "table") {
      Define(node.tag == "part" ? parts : tables, node);
    } else if (node.tag == "picture") {
      AddPicture(node, Scope(&shared), Pieces(node.Get<std::string>("each"), ' '));
    } else {
      node.Fail("a sheet holds only let, part, table and picture");
    }
  }
}

void RecipeBook::Define(Definitions& definitions, const XmlNode& node) {
  const std::string name = node.Get<std::string>("name");
  if (!definitions.emplace(name, &node).second) node.Fail(name + " exists already");
}

void RecipeBook::AddPicture(const XmlNode& node, const Scope& values, std::span<const std::string_view> each) {
  if (!each.empty()) {
    // Goes through the tables one within another: two of 3 and 4 rows give 12 entries. Where both
    // have a column, the later table's value wins.
    for (const XmlNode& row : Rows(each.front())) {
      Scope withRow = values;
      SetRow(withRow, row);
      AddPicture(node, withRow, each.subspan(1));
    }
    return;
  }
  Dice unused("");
  const std::string names = values.Expand(node.Get<std::string>("name"), unused);
  for (std::string_view name : Pieces(names, '|')) {
    std::vector<std::string> members;
    if (Contains(name, "*")) {
      members = MembersOf(node, values);
      // The index of the entry pushed below. Pointers would not outlast the growth of the vector.
      families.push_back(entries.size());
    } else if (!entryByLastName.emplace(LastName(name), entries.size()).second) {
      node.Fail(std::string(LastName(name)) + " exists already");
    }
    entries.push_back({std::string(name), &node, values, std::move(members)});
  }
}

std::optional<Recipe> RecipeBook::Find(std::string_view name) const {
  if (const auto exact = entryByLastName.find(LastName(name)); exact != entryByLastName.end()) {
    const Entry& entry = entries[exact->second];
    return RecipeOf(entry, entry.name, LastName(name));
  }
  const Entry* best = nullptr;
  for (size_t index : families) {
    const Entry& family = entries[index];
    const std::optional<std::string_view> rest = Rest(family.name, name);
    if (!rest || (!family.members.empty() && std::ranges::count(family.members, *rest) == 0)) continue;
    // The longest pattern counts as the most specific, so "Icon_Hero_*" beats "Icon_*"; among
    // equals the first added stays.
    if (!best || family.name.size() > best->name.size()) best = &family;
  }
  if (!best) return std::nullopt;
  return RecipeOf(*best, name, *Rest(best->name, name));
}

std::optional<Recipe> RecipeBook::RecipeOf(const Entry& entry, std::string_view name, std::string_view rest) const {
  Recipe recipe{std::string(name), entry.node, entry.values, 0, 0, {}, {}};
  // These three are set before the size is worked out, so that size and border can use them: a
  // rest of "Level12" gives a number of 12.
  recipe.values.Set("name", std::string(LastName(name)));
  recipe.values.Set("rest", std::string(rest));
  recipe.values.Set("number", std::to_string(NumberIn(rest)));

  const std::vector<int> size = WholeNumbers(*entry.node, "size", recipe.values);
  if (size.empty() || std::ranges::min(size) < 1 || std::ranges::max(size) > Image::MaxSide) {
    entry.node->Fail(entry.name + " needs a size");
  }
  recipe.width = size.front();
  recipe.height = size.back();
  recipe.border = BorderOf(WholeNumbers(*entry.node, "border", recipe.values));

  if (const std::string* file = entry.node->Find("file")) {
    // A member's name may come from a server, so it must not be able to lead to another folder.
    if (rest.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_") != rest.npos)
      return {};
    recipe.file = FindInstalled(Replace(*file, "*", ToLower(rest)));
    // No picture rather than a failure. Find does not go on to a less specific family.
    if (recipe.file.empty()) return std::nullopt;
  }
  return recipe;
}

Recipe RecipeBook::OfPart(std::string_view name, int side) const {
  Recipe recipe{std::string(name), &Part(name), Scope(&shared), side, side, {}, {}};
  recipe.values.Set("name", recipe.name);
  return recipe;
}

Picture::Work RecipeBook::Prepare(const Recipe& recipe) const {
  if (!recipe.file.empty()) return [recipe] { return CutFromFile(recipe); };
  Font::Named({});  // Finds the fonts.
  const std::string* who = recipe.node->Find("sitter");
  if (!who) return [this, recipe] { return PaintRound(Sitter(), recipe); };

  if (!studio) recipe.node->Fail("this program has no figures");
  if (recipe.width != recipe.height) recipe.node->Fail("a picture with a sitter is square");
  Dice unused("");
  // The studio is called here, before the work is handed on; the function it returns runs inside
  // the work.
  const auto sitting = studio(recipe.values.Expand(*who, unused), recipe.width);
  return [this, recipe, sitting] { return PaintRound(sitting(), recipe); };
}

Image RecipeBook::PaintRound(const Sitter& sitter, const Recipe& recipe) const {
  // With a view, the recipe is drawn as if the picture's shorter side had that length.
  const float shorter = std::min(recipe.width, recipe.height);
  // A 200 by 100 picture with a view of 50 has a scale of 2, so w is 100, h is 50 and a length of
  // 1 covers 2 pixels.
  const float scale = shorter / recipe.node->Get("view", shorter);
  Scope values = recipe.values;
  // Later values win, so the sitter's override the recipe's, and w and h override both.
  values.SetAll(sitter.values);
  values.Set("w", std::to_string(recipe.width / scale));
  values.Set("h", std::to_string(recipe.height / scale));

  Dice unused("");
  const std::string seed = values.Expand(recipe.node->Get<std::string>("seed", "{name}"), unused);
  const Placement middle{{recipe.width / 2.f, recipe.height / 2.f}, {scale, 0}, {0, scale}};
  return Painter(*this, recipe.width, recipe.height, seed, sitter.image).Paint(*recipe.node, values, middle);
}

std::vector<std::string> RecipeBook::Samples(std::string_view sheetName) const {
  std::vector<std::string> names;
  for (const Entry& entry : entries) {
    if (!Contains(entry.node->place, sheetName)) continue;
    // Without a member list the star replaces itself, so a plain name comes out unchanged and a
    // family keeps its star unless samples names some.
    const std::string first = entry.members.empty() ? "*" : entry.members.front();
    const std::string samples = entry.node->Get<std::string>("samples", first);
    for (std::string_view sample : Pieces(samples, ' ')) names.push_back(Replace(entry.name, "*", sample));
  }
  return names;
}

const XmlNode& RecipeBook::Part(std::string_view name) const {
  const auto found = parts.find(name);
  if (found == parts.end()) Fail("no shape or part is called " + std::string(name));
  return *found->second;
}

const std::vector<XmlNode>& RecipeBook::Rows(std::string_view table) const {
  const auto found = tables.find(table);
  if (found == tables.end()) Fail("no table is called " + std::string(table));
  return found->second->children;
}

void SetRow(Scope& scope, const XmlNode& row) {
  for (const auto& [column, value] : row.attributes) scope.Set(column, value);
}

}  // namespace Painting

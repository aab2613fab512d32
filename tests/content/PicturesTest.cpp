/*
 * Paints the pictures of all skills, club grades and reward boxes at a small size and compares
 * their pixels, so that two names with the same image are caught even if their recipes differ.
 */
#include <map>

#include "engine/paint/RecipeBook.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "tables/economy/RewardBoxTables.h"
#include "tables/modes/ClubTables.h"
#include "tests/support/GameTest.h"

namespace {

using PicturesTest = GameTest;

TEST_F(PicturesTest, NoTwoSkillsClubGradesOrBoxesLookAlike) {
  std::vector<std::string> names;
  for (const auto& skill : Tables().skillBasicTable.All()) names.push_back(skill->SkillIcon);
  for (const auto& grade : Tables().clubGradeTable.All()) names.push_back("Texture/Club/" + grade->ClubGradeEmblem);
  for (const auto& box : Tables().rewardBoxBasicTable.All()) {
    std::string name = "Texture/Box/" + box->BoxResource + "_L";
    // Boxes may share a picture, so a repeated box name is left out. A repeated skill or grade
    // name stays in and fails as a clash with itself.
    if (std::ranges::count(names, name) == 0) names.push_back(name);
  }

  const Painting::RecipeBook& book = Painting::RecipeBook::Shipped();
  std::map<Bytes, std::string> seen;
  for (const std::string& name : names) {
    Painting::Recipe recipe = book.Find(name).value();
    recipe.width = recipe.height = 32;
    // emplace keeps the first name for the same pixels, so a failure can name both.
    auto [first, isNew] = seen.emplace(book.Paint(recipe).rgba, name);
    EXPECT_TRUE(isNew) << name << " looks like " << first->second;
  }
}

}  // namespace

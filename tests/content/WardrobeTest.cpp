/*
 * Compares the looks that the shipped wardrobe gives with the rows of the uniform and costume
 * tables, so that a row without matching artwork is noticed.
 */
#include "engine/world/Likeness.h"
#include "tables/cards/CardTables.h"
#include "tables/economy/UniformTables.h"
#include "tests/support/GameTest.h"

namespace {

using WardrobeTest = GameTest;

TEST_F(WardrobeTest, EveryUniformHasTheCrestAndTheThreadsOfItsRow) {
  for (const auto& row : Tables().uniformTable.All()) {
    for (bool away : {false, true}) {
      Look look = Wardrobe::Shipped()->LookOf({.uniform = row->UniformResource, .away = away});
      // Compared as numbers, so leading zeros in the table do not matter. The crest is the same at
      // home and away, but the thread has a column for each.
      EXPECT_EQ(look.Number("club"), std::stoi(row->LogoResource)) << row->UniformResource;
      EXPECT_EQ(away ? row->BackNumberAway : row->BackNumberHome, look.values.at("thread")) << row->UniformResource;
    }
  }
}

TEST_F(WardrobeTest, EveryCostumeHasALookOfItsOwn) {
  auto wardrobe = Wardrobe::Shipped();
  for (const auto& row : Tables().costumeBasicTable.All()) {
    Look without = wardrobe->LookOf({.body = row->CostumeResource});
    // The comparison is with the same body without a costume, not with other costumes. The
    // wardrobe takes the costume's id as text.
    Look with = wardrobe->LookOf({.body = row->CostumeResource, .costume = std::to_string(row->CostumeBasicId)});
    EXPECT_NE(with.values, without.values) << row->CostumeBasicId;
  }
}

}  // namespace

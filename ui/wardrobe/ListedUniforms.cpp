/*
 * Builds the sorted rows for a list of uniforms; ListedUniforms filters what AllUniforms has
 * sorted, and erasing keeps that order.
 */
#include "ui/wardrobe/ListedUniforms.h"

#include "model/account/UserData.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"

std::vector<Row<QuintaroTable::Uniform>> AllUniforms() {
  auto uniforms = Tables().uniformTable.All().ToVector();
  std::ranges::stable_sort(uniforms, {}, [user = UserData::Instance()](const auto& row) {
    // False sorts before true, so an owned 7 comes before a missing 3.
    return std::pair(!user->IsExistUniform(row->UniformBasicId), row->UniformBasicId);
  });
  return uniforms;
}

std::vector<Row<QuintaroTable::Uniform>> ListedUniforms() {
  auto uniforms = AllUniforms();
  std::erase_if(uniforms, [user = UserData::Instance()](const auto& row) { return !user->IsViewListUniform(*row); });
  return uniforms;
}

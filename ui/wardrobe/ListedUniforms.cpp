#include "ui/wardrobe/ListedUniforms.h"

#include "model/account/UserData.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"

std::vector<Row<QuintaroTable::Uniform>> ListedUniforms() {
  const UserData& user = *UserData::Instance();
  auto uniforms = Tables().uniformTable.All([&](const auto& row) { return user.IsViewListUniform(row); }).ToVector();
  std::ranges::stable_sort(uniforms, {}, [&](const auto& row) {
    return std::pair(!user.IsExistUniform(row->UniformBasicId), row->UniformBasicId);
  });
  return uniforms;
}

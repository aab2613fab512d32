// The kinds of ticket, and what a new team is offered.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

// Found by the number of its kind: itemManageListTable[+Zez::ItemType::POMTicket].
struct ItemManageList {
  ::Zez::ItemType ItemType{};
  int32_t BasicId{};  // under which the storage keeps this kind
  Text Resource;      // in Texture/CardThumbnail/
  int32_t NameId{};
  FIELDS(ItemType, BasicId, Resource, NameId)
};

struct StartingUniform {
  int32_t StartingUniformId{};  // from 1
  int32_t UniformBasicId{};
  FIELDS(StartingUniformId, UniformBasicId)
};

struct StartingItem {
  FIELDS()
};

}  // namespace QuintaroTable

class StartingUniformTable : public ListDataBase<QuintaroTable::StartingUniform> {
 public:
  Row<Record> GetData(int id) const { return First(&Record::StartingUniformId, id); }
};

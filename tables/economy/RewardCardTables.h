// Card packs, and the cards that let a player choose. What they yield comes from the server.
#pragma once

#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct RewardCardBasic {
  int32_t RewardCardBasicId{};
  Text CardResource;   // with "_Pack" in Texture/CardPack/
  Text CardThumbnail;  // in Texture/CardThumbnail/
  int32_t CardNameId{};
  ::Zez::Rarity Rarity{};  // None for a mixed pack
  FIELDS(RewardCardBasicId, CardResource, CardThumbnail, CardNameId, Rarity)
};

struct RewardCardClassRatio {
  FIELDS()
};

struct RewardCardItem {
  FIELDS()
};

struct RewardCardRarityRatio {
  FIELDS()
};

struct RewardCardSelectBasic {
  int32_t RewardCardSelectBasicId{};  // 1 chooses an All-Star, 2 a Legend
  Text CardResource;
  Text CardThumbnail;
  int32_t CardNameId{};
  FIELDS(RewardCardSelectBasicId, CardResource, CardThumbnail, CardNameId)
};

struct RewardStarPieceItem {
  FIELDS()
};

}  // namespace QuintaroTable

class RewardCardBasicTable : public ListDataBase<QuintaroTable::RewardCardBasic> {
 public:
  Row<Record> GetData(int basicId) const { return First(&Record::RewardCardBasicId, basicId); }
};

class RewardCardSelectBasicTable : public ListDataBase<QuintaroTable::RewardCardSelectBasic> {
 public:
  Row<Record> GetData(int basicId) const { return First(&Record::RewardCardSelectBasicId, basicId); }
};

/*
 * Checks the tables behind a card's growth: XP, upgrades, promotions, star pieces, unlock
 * conditions and resets. A lookup by rarity, step or grade finds rows that are missing or out of
 * order, and a walk over a table's own rows checks the values that they hold. Upgrades and
 * promotions share CheckAttempt, and the two ticket tables share CheckTicket.
 */
#include "core/CommonDefine.h"
#include "engine/base/Numbers.h"
#include "tables/ConstantTable.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/SkillTables.h"
#include "tables/cards/StatusTables.h"
#include "tables/check/Cards.h"

using QuintaroTable::ContentsOpen;
using QuintaroTable::StarPiece;

namespace {

// An upgrade or a promotion.
void CheckAttempt(Checker& check, const auto& row) {
  CheckGoldOrGems(check, row.ItemType, row.ItemCount);
  // The chances are fractions, not percent. The strict middle comparison keeps the clover count
  // below from coming out as zero.
  REQUIRE(0 < row.ProbabilityMin && row.ProbabilityMin < row.ProbabilityMax && row.ProbabilityMax <= 1);
  // As the screens count them, in single precision.
  const float clovers =
      (row.ProbabilityMax * 100 - row.ProbabilityMin * 100) / ConstantTable::Values().CloverProbability;
  // If a span that should take 3 clovers comes out as 2.9999998, it is cut to 2, while the sum
  // with 0.01 is cut to 3, and the row fails.
  check.That(Trunc(clovers) == Trunc(clovers + 0.01f), "rounding would cost the player a clover");
}

void CheckTicket(Checker& check, const auto& tickets) {
  // Tested apart, because the walk over the rows finds nothing to complain of in an empty table.
  check.That(tickets.Count() > 0, tickets.name + " has no rows");
  check.Each(tickets, [&](const auto& row) {
    REQUIRE(row.BasicId > 0);
    check.HasPicture("Texture/CardThumbnail/", row.Resource);
  });
}

}  // namespace

TABLE_CHECK(CardXp) {
  ForEachRarity(check, [&](Rarity rarity) {
    REQUIRE(tables.playerXpTable.GetMaxXP(+rarity) > 0);
    REQUIRE(tables.playerXpFillCostTable.GetCost(+rarity) > 0);
    // The upper bound is the gauge of the material, not of the card that it feeds: with a gauge of
    // 100, it may give 99 at most.
    for (Rarity material : Rarities) {
      // A card that gave its whole gauge or more could be fed to itself for ever.
      check.InRange(Format("the XP of a {0} card", material), tables.playerXpFillTable.FillXp(rarity, material), 1,
                    tables.playerXpTable.GetMaxXP(+material) - 1);
    }
  });
}

TABLE_CHECK(Upgrades) {
  check.Each(tables.upgradeTable, [&](const auto& row) { CheckAttempt(check, row); });
  ForEachRarity(check, [&](Rarity rarity) {
    // Raised before each lookup, so the first level in TrascendLv belongs to step 1.
    int step = 0;
    for (int level : CommonDefine::TrascendLv) {
      const auto row = tables.upgradeTable.GetUpgradeStep(+rarity, ++step);
      REQUIRE(row->UpgradeStep == step && row->CardLv == level);
    }
    // The loop ends with the last step that TrascendLv knows, so a table that goes on beyond it is
    // caught here.
    REQUIRE(tables.upgradeTable.GetLastUpgrade(+rarity)->UpgradeStep == step);
  });
}

TABLE_CHECK(Promotions) {
  check.Each(tables.promoteTable, [&](const auto& row) { CheckAttempt(check, row); });
  ForEachRarity(check, [&](Rarity rarity) {
    // Starting from 0 makes the first grade add something too. Bonuses of 2, 5 and 5 would fail at
    // the third grade.
    int bonus = 0;
    for (int grade = 1; grade <= HighestStarGrade; ++grade) {
      const auto row = tables.promoteTable.GetData(+rarity, grade);
      REQUIRE(row->PieceCount > 0 && row->BonusStatus > bonus);
      bonus = row->BonusStatus;
    }
  });
}

TABLE_CHECK(StarPieces) {
  using enum PositionType;
  int32_t id = 1101;  // Where every server's pieces begin.
  // The order of this list is part of the check, with B3 before B2: ids run on through the grades
  // of one position into the next. Sorting it would shift the expected ids.
  for (PositionType position : {C, B1, B3, B2, SS, LF, CF, RF, SP, RP}) {
    for (int grade = 1; grade <= HighestStarGrade; ++grade, ++id) {
      const auto piece = tables.starPieceTable.GetStarPiece(position, grade);
      check.That(piece && piece->BasicId == id, Format("piece {0} of {1} is not {2}", grade, position, id));
    }
  }
  check.Each(tables.starPieceTable, [&](const StarPiece& row) {
    check.HasText(row.NameId);
    check.HasPicture("Texture/puzzle/", row.Resource);
    // One screen draws the stars from the rarity.
    REQUIRE(row.Rarity == row.StarGrade);
  });
}

TABLE_CHECK(EverythingOfACardOpens) {
  ForEachRarity(check, [&](Rarity rarity) {
    for (int type = +E_CONTENTS_OPEN_TYPE::PROMOTE; type < +E_CONTENTS_OPEN_TYPE::MAX; ++type) {
      check.At(Format("{0}", E_CONTENTS_OPEN_TYPE(type)), [&] {
        const auto row =
            tables.contentsOpenTable.First(&ContentsOpen::ContentsOpenType, type, &ContentsOpen::Rarity, rarity);
        check.InRange("ConditionLevel", row->ConditionLevel, 1, CommonDefine::LEVELMAX);
        // 0 stands for no upgrade at all, and the size of TrascendLv for the last one.
        check.InRange("UpgradStep", row->UpgradStep, 0, CommonDefine::TrascendLv.size());
      });
    }
  });
}

TABLE_CHECK(Resets) {
  check.Each(tables.bonusStatusResetTable, [&](const auto& row) {
    CheckGoldOrGems(check, row.ItemType, row.Value);
    REQUIRE(row.StatusResetTicket > 0);
  });
  for (int type : {1, 2}) {
    const auto prices = tables.resetCostTable.GetResetList(type);
    check.That(!prices.empty(), Format("ResetType {0} has no price", type));
    for (int i = 0; i < prices.Count(); ++i) REQUIRE(prices[i]->ResetCount == i + 1);
  }
  CheckTicket(check, tables.statusResetTicketTable);
  CheckTicket(check, tables.skillChangeTicketTable);
}

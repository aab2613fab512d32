// What is sold, opened and used up.
#include "tables/AllTables.h"
#include "tables/check/Checker.h"

using QuintaroTable::ConsumableItemBasic;
using QuintaroTable::ConsumableItemEffect;
using QuintaroTable::ConsumableItemGoods;
using QuintaroTable::Emoticon;
using QuintaroTable::ItemManageList;
using QuintaroTable::RewardBoxBasic;
using QuintaroTable::RewardCardBasic;
using QuintaroTable::RewardCardSelectBasic;
using QuintaroTable::ShopBoxBasic;
using QuintaroTable::ShopEmoticonBasic;
using QuintaroTable::ShopGameMoney;
using QuintaroTable::ShopUniformBasic;
using QuintaroTable::Uniform;
using Zez::ItemType;

namespace {

// Shared by the packs, choices, tickets and consumables below, whose rows hold the bare name of
// the picture.
constexpr const char* Thumbnails = "Texture/CardThumbnail/";
// There must be at least this many counted consumables, one for each slot.
constexpr int ConsumableSlots = 4;

// One name stands for two pictures: "Box_Normal" needs Box_Normal_L in the first folder and plain
// Box_Normal in the second.
void CheckBoxPictures(Checker& check, std::string_view resource) {
  check.HasPicture("Texture/Box/", resource, "_L");
  check.HasPicture("Texture/3DBox/", resource);
}

// Rows hold the bare name of a sound, and the folder is added here.
void CheckSound(Checker& check, const std::string& name) { check.HasAsset(AssetKind::Sound, "Sound/FX/" + name); }

}  // namespace

TABLE_CHECK(ShopGoods) {
  check.Unique(tables.shopBoxBasicTable, &ShopBoxBasic::ShopBoxBasicId);
  check.Each(tables.shopBoxBasicTable, [&](const ShopBoxBasic& box) {
    CheckBoxPictures(check, box.BoxResource);
    // A range over the enum's values: the kinds sold in the shop must stay together between these
    // two members, and a kind inserted among them is accepted without a change here.
    REQUIRE(box.BoxType >= Zez::BoxType::ShopNormal && box.BoxType <= Zez::BoxType::ShopClass);
  });
  check.Unique(tables.shopGameMoneyTable, &ShopGameMoney::ShopGameMoneyId);
  check.Each(tables.shopGameMoneyTable, [&](const ShopGameMoney& pack) {
    check.HasPicture("Texture/Shop/", pack.ShopGameMoneyResource);
    check.HasText(pack.GameMoneyNameId);
  });
  check.Unique(tables.shopUniformBasicTable, &ShopUniformBasic::ShopUniformBasicId);
  check.Each(tables.shopUniformBasicTable, [&](const ShopUniformBasic& goods) {
    const Row<Uniform> uniform = tables.uniformTable.Get(goods.UniformBasicId);
    // The shop's row repeats the name and icon of the uniform that it sells, so a change to one
    // table has to be made in the other.
    REQUIRE(goods.UniformNameId == uniform->UniformNameId && goods.UniformIcon == uniform->UniformIcon);
  });
  check.Each(tables.shopEmoticonBasicTable,
             [&](const ShopEmoticonBasic& goods) { REQUIRE(tables.emoticonTable[goods.EmoticonId]); });
}

TABLE_CHECK(Emoticons) {
  REQUIRE(tables.emoticonTable.Count() > 0);
  check.Each(tables.emoticonTable, [&](const Emoticon& emoticon) {
    check.HasText(emoticon.EmoticonName);
    REQUIRE(emoticon.PrefabName != emoticon.BtnName);
    check.HasAsset(AssetKind::Layout, "UI/Prefabs/Emoticon/" + emoticon.PrefabName);
    check.HasPicture("", emoticon.BtnName);
    CheckSound(check, emoticon.Sound);
  });
}

TABLE_CHECK(RewardBoxes) {
  const auto& boxes = tables.rewardBoxBasicTable;
  // Exactly one box of this type may exist. For the next type, one or more will do.
  REQUIRE(boxes.All(&RewardBoxBasic::BoxType, Zez::BoxType::CrestmarkStar).Count() == 1);
  REQUIRE(boxes.First(&RewardBoxBasic::BoxType, Zez::BoxType::RewardCoolTime));
  // Shown for a box without a row.
  CheckBoxPictures(check, "Box_Normal");
  check.Unique(boxes, &RewardBoxBasic::RewardBoxBasicId);
  check.Each(boxes, [&](const RewardBoxBasic& box) {
    check.HasText(box.BoxNameId);
    CheckBoxPictures(check, box.BoxResource);
    // The nameplate is optional, and an empty name means that the box has none.
    if (!box.Nameplate.empty()) check.HasPicture("", box.Nameplate);
    // The price of opening at once divides by the time.
    REQUIRE(box.OpenCoolTime > 0 && box.OpenGem > 0);
    // Both ends are left out, because None and End are no kinds of box.
    REQUIRE(box.BoxType > Zez::BoxType::None && box.BoxType < Zez::BoxType::End);
  });
}

TABLE_CHECK(RewardCards) {
  check.Unique(tables.rewardCardBasicTable, &RewardCardBasic::RewardCardBasicId);
  check.Each(tables.rewardCardBasicTable, [&](const RewardCardBasic& pack) {
    check.HasText(pack.CardNameId);
    check.HasPicture("Texture/CardPack/", pack.CardResource, "_Pack");
    check.HasPicture(Thumbnails, pack.CardThumbnail);
    check.InRange("the rarity", +pack.Rarity, 0, +Zez::Rarity::Legend);
  });
  const auto& choices = tables.rewardCardSelectBasicTable;
  // These two rows are asked for by id, because the walk below sees just the rows that exist.
  REQUIRE(choices.GetData(1) && choices.GetData(2));
  check.Each(choices, [&](const RewardCardSelectBasic& choice) {
    check.HasText(choice.CardNameId);
    check.HasPicture(Thumbnails, choice.CardThumbnail);
  });
}

TABLE_CHECK(Tickets) {
  // The kinds that need a row whatever else the table holds. A new kind of ticket has to be added
  // here, or its missing row would go unnoticed.
  for (ItemType kind : {ItemType::QuickDeliveryTicket, ItemType::POMTicket, ItemType::SituationTrainingTicket,
                        ItemType::SpecialLessonTicket}) {
    check.That(bool(tables.itemManageListTable[+kind]), Format("{0} has no row in ItemManageList", kind));
  }
  check.Each(tables.itemManageListTable, [&](const ItemManageList& ticket) {
    check.HasText(ticket.NameId);
    check.HasPicture(Thumbnails, ticket.Resource);
  });
}

TABLE_CHECK(Consumables) {
  const auto& items = tables.consumableItemBasicTable;
  check.Unique(items, &ConsumableItemBasic::BasicId);
  // Counted items alone fill the slots. The unlimited ones do not help to reach the number.
  REQUIRE(items.All(&ConsumableItemBasic::ConsumableType, ConsumableType::Counted).Count() >= ConsumableSlots);
  check.Each(items, [&](const ConsumableItemBasic& item) {
    for (int text : {item.NameId, item.InfoId, item.Desc}) check.HasTextTaking(text, 0);
    check.HasPicture(Thumbnails, item.ResourceBasic);
    check.HasPicture(Thumbnails, item.Resource);
    CheckSound(check, item.UseSfx);
    REQUIRE(item.PositionType == Zez::PositionType::P || item.PositionType == Zez::PositionType::Batter);
    // Together with the lookup of BasicId in the effects below, this ties the two tables both
    // ways: no item without an effect, and no effect without its item.
    REQUIRE(!tables.consumableItemEffectTable.GetConsumeEffects(item.BasicId).empty());
    // Leaves the check of this row, not the walk. What follows is for items that last for a time.
    if (item.ConsumableType == ConsumableType::Counted) return;

    const Row<ConsumableItemBasic> linked = items.Get(item.LinkId);
    // Counted items are gone by now, so asking for Unlimited also turns down any other type that
    // the enum may gain.
    REQUIRE(item.ConsumableType == ConsumableType::Unlimited && item.DurationMin > 0);
    // The link must lead to a counted item, so it goes one step and never on to another unlimited
    // one. An item for pitchers cannot stand in for one for batters.
    REQUIRE(linked->ConsumableType == ConsumableType::Counted && linked->PositionType == item.PositionType);
  });

  const auto& effects = tables.consumableItemEffectTable;
  // An item may have several effects, but each type once, so strengths of the same type are not
  // split over rows.
  check.Unique(effects, &ConsumableItemEffect::BasicId, &ConsumableItemEffect::ConsumableItemEffectType);
  check.Each(effects, [&](const ConsumableItemEffect& effect) {
    REQUIRE(items.Get(effect.BasicId));
    // End itself is no effect, hence the 1 taken off: InRange accepts its upper bound.
    check.InRange("the effect", effect.ConsumableItemEffectType, 1, +ConsumableItemEffectType::End - 1);
    check.InRange("the value", effect.EffectValue, 1, 50);
    // The text is optional, and an id of 0 or below means that there is none.
    if (effect.InfoIdEffect > 0) check.HasTextTaking(effect.InfoIdEffect, 1);
  });

  check.Unique(tables.consumableItemGoodsTable, &ConsumableItemGoods::GoodsId);
  check.Each(tables.consumableItemGoodsTable, [&](const ConsumableItemGoods& goods) {
    // Goods are a way to sell an item, so several rows may share a BasicId, while GoodsId stays
    // unique.
    REQUIRE(items.Get(goods.BasicId));
    check.HasPicture(Thumbnails, goods.Resource);
  });
}

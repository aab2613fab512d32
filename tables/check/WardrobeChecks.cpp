// Uniforms, costumes and profile pictures.
#include "tables/AllTables.h"
#include "tables/check/Items.h"

using QuintaroTable::BatterBasic;
using QuintaroTable::CostumeBasic;
using QuintaroTable::CostumeStatus;
using QuintaroTable::PitcherBasic;
using QuintaroTable::ProfilePicture;
using QuintaroTable::StartingUniform;
using QuintaroTable::Uniform;
using QuintaroTable::UniformStatus;

namespace {

// A uniform with a fifth stat row fails the Uniforms check.
constexpr int MostBonusesShown = 4;
constexpr int StartingUniformCount = 6;

// The side whose players have this stat.
Zez::PositionType SideOf(int stat) {
  // This relies on the order of StatusType: Control and everything after it belong to pitchers,
  // everything before it to batters. A new stat placed on the wrong side of Control would be given
  // to the wrong players.
  return stat >= +StatusType::Control ? Zez::PositionType::P : Zez::PositionType::Batter;
}

// Uniforms and costumes share these limits. SideOf gives an answer for any number, so it is this
// range check that shows the stat to be a real one.
void CheckBonus(Checker& check, int stat, int value) {
  check.InRange("the stat", stat, +StatusType::Power, +StatusType::PitcherDefence);
  check.InRange("the bonus", value, 1, 10);
}

}  // namespace

TABLE_CHECK(Uniforms) {
  // The tutorial and the test screens wear these.
  for (int id : {1, 2, 3}) REQUIRE(tables.uniformTable.Get(id));
  check.Unique(tables.uniformTable, &Uniform::UniformBasicId);
  check.Each(tables.uniformTable, [&](const Uniform& uniform) {
    check.InRange("the grade", uniform.UniformGrade, 1, 3);
    check.HasText(uniform.UniformNameId);
    REQUIRE(!uniform.UniformResource.empty());
    check.HasPicture("Texture/TeamLogo/", uniform.UniformIcon);
    check.HasPicture("icon_runner", uniform.UniformResource);
    // Each logo needs two pictures, one under its plain name and one ending in _S.
    for (const char* size : {"", "_S"}) check.HasPicture("Texture/TeamLogo/Icon_Club", uniform.LogoResource, size);
    // Shirt numbers are put together from single digits, so each uniform needs ten pictures for
    // home and ten for away; digit 7 looks for the name ending in _7.
    for (int digit = 0; digit <= 9; ++digit) {
      check.HasPicture("Player/BackNumber/", uniform.BackNumberHome, Format("_{0}", digit));
      check.HasPicture("Player/BackNumber/", uniform.BackNumberAway, Format("_{0}", digit));
    }
    REQUIRE(tables.uniformStatusTable.GetUniformStatList(uniform.UniformBasicId).Count() <= MostBonusesShown);
  });

  // Both rows of one stat would be shown, and only the later one counted.
  check.Unique(tables.uniformStatusTable, &UniformStatus::UniformBasicId, &UniformStatus::StatusType);
  check.Each(tables.uniformStatusTable, [&](const UniformStatus& bonus) {
    // A bonus row must belong to a uniform that exists.
    REQUIRE(tables.uniformTable.Get(bonus.UniformBasicId));
    CheckBonus(check, bonus.StatusType, bonus.UpStatusValue);
    // The row stores its side as well as its stat, and the two have to agree: a Control bonus
    // marked Batter fails.
    REQUIRE(bonus.PositionType == SideOf(bonus.StatusType));
  });
}

TABLE_CHECK(StartingUniforms) {
  REQUIRE(tables.startingUniformTable.Count() == StartingUniformCount);
  check.Numbered(tables.startingUniformTable, &StartingUniform::StartingUniformId);
  check.Each(tables.startingUniformTable, [&](const StartingUniform& offer) {
    // Only uniforms with ViewType None may be offered here.
    REQUIRE(tables.uniformTable.Get(offer.UniformBasicId)->ViewType == Zez::ViewType::None);
  });
}

TABLE_CHECK(Costumes) {
  check.Unique(tables.costumeBasicTable, &CostumeBasic::CostumeBasicId);
  check.Each(tables.costumeBasicTable, [&](const CostumeBasic& costume) {
    REQUIRE(costume.CostumeBasicId > 0 && !costume.CostumeResource.empty());
    check.HasText(costume.CostumeNameId);
    check.HasPicture("Texture/Costume/", costume.IconResource);
    CheckItem(check, costume.ItemType, costume.BasicId);
    // Zero means a costume without bonuses. The return leaves only this costume's turn, and any
    // other id must find at least one row below.
    if (costume.CostumeStatusId == 0) return;

    const List<Row<CostumeStatus>> bonuses = tables.costumeStatusTable.GetData(costume.CostumeStatusId);
    REQUIRE(!bonuses.empty());
    const bool isPitchers = costume.ItemType == Zez::ItemType::Pitcher;
    for (const Row<CostumeStatus>& bonus : bonuses) {
      CheckBonus(check, bonus->StatusType, bonus->Value);
      // Both sides are yes-or-no answers, so a mismatch fails either way: Power on a pitcher's
      // costume, or Control on any other.
      REQUIRE((SideOf(bonus->StatusType) == Zez::PositionType::P) == isPitchers);
    }
  });
}

TABLE_CHECK(ProfilePictures) {
  const auto& pictures = tables.profilePictureTable;
  // Picture 1 must exist among the default profiles.
  REQUIRE(pictures.GetDefaultProfiles().Contains(pictures.Get(1)));
  check.Unique(pictures, &ProfilePicture::ProfilePictureId);
  check.Each(pictures, [&](const ProfilePicture& picture) {
    check.HasPicture("Texture/Face/", picture.ProfilePictureResource);
    if (picture.ProfilePictureOpenType == ProfilePictureOpenType::CardOwners) REQUIRE(IsCard(picture.BasicId));
  });

  // The chooser looks one up for every All-Star and Legend that a player owns.
  check.Each(tables.batterBasicTable, [&](const BatterBasic& card) {
    // The equality works in both directions: a card from AllStar upwards must have a picture, and
    // a card below it must have none.
    REQUIRE((card.Rarity >= +Rarity::AllStar) == bool(pictures.FindPlayerData(card.BatterBasicId)));
  });
  check.Each(tables.pitcherBasicTable, [&](const PitcherBasic& card) {
    REQUIRE((card.Rarity >= +Rarity::AllStar) == bool(pictures.FindPlayerData(card.PitcherBasicId)));
  });
}

TABLE_CHECK(CardsComeInTheirOwnCostumes) {
  const auto& costumes = tables.costumeBasicTable;
  check.Each(tables.batterBasicTable, [&](const BatterBasic& card) {
    // Zero means no costume, and testing it first skips the lookup. Otherwise the costume must
    // name this same card as its owner, so two cards with different ids can't share one.
    REQUIRE(card.CostumeBasicId == 0 || costumes.GetData(card.CostumeBasicId)->BasicId == card.BatterBasicId);
  });
  check.Each(tables.pitcherBasicTable, [&](const PitcherBasic& card) {
    REQUIRE(card.CostumeBasicId == 0 || costumes.GetData(card.CostumeBasicId)->BasicId == card.PitcherBasicId);
  });
}

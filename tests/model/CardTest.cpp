/*
 * Checks what a player card makes of its table rows and its own state: stats, clones, levels,
 * promotions, looks and pitches. The tests mostly put small tables with round numbers in place of
 * the real ones, so that the expected sums can be worked out by hand. A card is then taken by its
 * id, as a batter or a pitcher where the kind matters, its fields are set directly, and its
 * answers are compared. A table has to be given before the question that reads it.
 */
#include "engine/base/Format.h"
#include "model/progress/UserStorageData.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/PitchTables.h"
#include "tables/cards/SkillTables.h"
#include "tables/match/GameModifierTables.h"
#include "tests/model/Records.h"

namespace {

class CardTest : public LoadedAccountTest {
 protected:
  // A skill with those effects, as "type,value" lines.
  void Apply(UserPlayerData& card, std::initializer_list<const char*> effects) {
    std::string rows = "SkillEffectId,SkillEffectTypeEnumId,Value\n";
    for (const char* effect : effects) rows += Format("1,{0}\n", effect);
    GivenTable("SkillEffect", rows);
    // The effects all carry the id 1, and the one skill made here points to that id. The call
    // replaces the skills that the card had.
    card.applySkill = {NewRecord<InGameSkill>({.skill = NewRecord<QuintaroTable::Skill>({.SkillEffectId = 1})})};
  }
};

TEST_F(CardTest, AStatIsTheSumOfItsSources) {
  // Both rows are for the same uniform and the same stat. The later one takes the place of the
  // earlier, so the uniform gives 5 and not 8.
  GivenTable("UniformStatus", "UniformBasicId,StatusType,UpStatusValue\n1,Power,3\n1,Power,5\n");
  GivenTable("CostumeBasic", "CostumeBasicId,CostumeStatusId\n9,4\n");
  GivenTable("CostumeStatus", "CostumeStatusId,StatusType,Value\n4,Power,20\n4,Contact,1\n");
  user->SetCurrentUniform(1);
  const auto card = Card(100002).As<UserBatterData>();
  card->equippedCostume = 9;
  card->bonusStats->Power = 100;
  card->ShiftStat.Set(StatusType::Power, 7);
  Apply(*card, {"SkEfBatter_StatusPlus_Power_Num,2.7", "SkEfBatter_StatusMinus_Power_Num,0.5"});

  using enum E_STATFLAG;
  const int row = card->batter->Power;
  // Skills give 2.7 - 0.5 = 2.2, which counts as 2. Equipment is 5 from the uniform and 20 from
  // the costume, so 25. RATED adds the bonus of 100 to that, giving 125 above the row, and ALL
  // adds the skills, giving 127. The shift of 7 set above appears in none of the sums.
  for (auto [flag, sum] : {std::pair{DEFAULT, row},
                           {SKILL, 2},
                           {EQUIP, 25},
                           {BONUS, 100},
                           {SHIFT, 0},
                           {RATED, row + 125},
                           {ALL, row + 127}}) {
    EXPECT_EQ(card->GetStat(StatusType::Power, flag), sum) << ToText(flag);
  }

  card->botStatID = 1;
  GivenTable("BotStatus", "BotStatusId,Status16,Status27,Status38,Status49,Status510\n1,61,62,63,64,65\n");
  // Power is read from the first column, 61, and the skills add 2. Uniform, costume and bonus no
  // longer count once the card has a bot's row.
  EXPECT_EQ(card->GetStat(StatusType::Power), 63) << "a bot has its row and its skills";
  EXPECT_EQ(card->GetStat(StatusType::Defence), 63);
  EXPECT_EQ(card->GetStat(StatusType::Agility), 65);
  // Control has no column to answer for it here, and the stat falls back to 50.
  EXPECT_EQ(card->GetStat(StatusType::Control), 50);
}

TEST_F(CardTest, DefenceIsTheCardsOwnKindAndTakesBothKindsOfEffect) {
  const auto pitcher = Card(200001).As<UserPitcherData>();
  pitcher->bonusStats->Defence = 4;
  Apply(*pitcher, {"SkEfBatter_StatusPlus_Defence_Num,1", "SkEfPitcher_StatusMinus_Defence_Num,3.7"});
  // The effects of both kinds are added up: 1 - 3.7 = -2.7. The fraction is dropped towards zero,
  // so 2 points are lost and not 3.
  EXPECT_EQ(pitcher->GetStat(StatusType::Defence), pitcher->pitcher->Defence + 4 - 2);
  EXPECT_EQ(pitcher->GetStat(StatusType::Throwing), pitcher->pitcher->Throwing);
  ExpectError("Invalid Pitcher Stat Type Power");
  // A batter's stat asked of a pitcher is logged as an error and answered with 50, so the caller
  // still gets a usable number.
  EXPECT_EQ(pitcher->GetStat(StatusType::Power), 50);
}

TEST_F(CardTest, ACloneSharesOnlyTheOpenedSlots) {
  const auto card = Card(100001).As<UserBatterData>();
  card->nickName = "Ace";
  ++card->record[HITTER_RECORD::HR];
  Apply(*card, {});
  const auto copy = card->Clone().As<UserBatterData>();
  // Both values are changed after the clone was made, so a copy that shared them with the card
  // would show the 9.
  card->bonusStats->Power = card->playerSkillList[0] = 9;
  // This too is added after cloning, but the copy sees it, because the two cards hold the same
  // list of opened slots.
  card->PlayerOpenSkills.Add(NewRecord<Zez::PlayerSkillOpen>({1, 2}));

  EXPECT_EQ(copy->name(), "Ace");
  // The home run was recorded before the clone was made, so a zero here also means that a copy
  // starts with a blank record.
  EXPECT_EQ(copy->bonusStats->Power + copy->playerSkillList[0] + copy->record[HITTER_RECORD::HR], 0);
  EXPECT_THAT(copy->applySkill, IsEmpty());
  EXPECT_TRUE(copy->IsSkillDirectOpen(1, 2));
}

TEST_F(CardTest, ALevelNeedsCopiesAndWaitsForItsUpgrade) {
  const struct {
    int level, upgrade, count;
    // The cases go through the limits: no copies at all, level 0, level 5 without and with its
    // first upgrade, and level 20, which is the top however many copies there are.
    bool able;
  } cases[] = {{1, 0, 0, false},  {1, 0, 999, true},    {0, 0, 999, false},   {5, 0, 999, false},
               {5, 1, 999, true}, {19, 3, 99999, true}, {20, 3, 99999, false}};
  const Ref<UserPlayerData> card = Card(100001);
  for (auto [level, upgrade, count, able] : cases) {
    card->SetLevel(level);
    card->upgrade = upgrade;
    card->count = count;
    EXPECT_EQ(card->NextLevelUpCardAble(), able) << level << " " << upgrade << " " << count;
  }
  card->SetLevel(1);
  // The need is asked for at level 1 and met to the card, since the comparison must include
  // equality.
  card->count = card->NextLevelUpNeedCard();
  EXPECT_TRUE(card->NextLevelUpCardAble()) << "with exactly enough";
  --card->count;
  EXPECT_FALSE(card->NextLevelUpCardAble()) << "with one too few";
}

TEST_F(CardTest, APromotionNeedsItsUpgradeAndThePiecesOfThePosition) {
  // Promotion opens for this rarity at upgrade 1, which is why the card is refused before its
  // upgrade is raised.
  GivenTable("ContentsOpen", "ContentsOpenType,Rarity,UpgradStep\n1,Normal,1\n");
  const Ref<UserPlayerData> card = Card(200004);
  EXPECT_FALSE(card->PromoteAbleCheck(false));
  card->upgrade = 1;
  EXPECT_TRUE(card->PromoteAbleCheck(false));
  // The argument decides whether pieces are asked for. The user has none yet, so the same card
  // passes without that check and fails with it.
  EXPECT_FALSE(card->PromoteAbleCheck(true));
  const int piece = Tables().starPieceTable.GetStarPiece(PositionType::RP, 1)->BasicId;
  // The pieces are those for the card's position, and the count is exactly the price, which must
  // be enough.
  user->userStorageData->SetCount(Zez::ItemType::StarPiece, piece, Tables().promoteTable.GetData(1, 1)->PieceCount);
  EXPECT_TRUE(card->PromoteAbleCheck(true));
  card->star = 5;
  EXPECT_FALSE(card->PromoteAbleCheck(false));
}

TEST_F(CardTest, AOnePiecePlayerHasAPlainBodyWithoutACostume) {
  GivenTable("CostumeBasic", "CostumeBasicId,CostumeResource\n9,Knight\n");
  const Ref<UserPlayerData> card = Card(100066);
  card->equippedCostume = 0;
  // Without a costume the head has a model of its own for the uniform. With costume 9 it is the
  // plain id, and the body comes from the costume's resource.
  EXPECT_EQ(card->head(), "100066_Uniform");
  EXPECT_FALSE(card->oneBody());
  card->equippedCostume = 9;
  EXPECT_EQ(card->head(), "100066");
  EXPECT_EQ(card->bodyModel(), "Knight");
}

TEST_F(CardTest, TuningGoesByRarity) {
  GivenTable("GameModifierHit", "Gmhit,SingleValue\nPowHBallV1_Normal,1\nPowHBallV1_Legend,5\n");
  EXPECT_EQ(Card(100001).As<UserBatterData>()->Tuning(GMHit::PowHBallV1_Normal), 1);
  // The key names the common rarity, but the card looks up the row for its own, so the legend gets
  // 5. Callers pass the same key for every card.
  EXPECT_EQ(Card(100066).As<UserBatterData>()->Tuning(GMHit::PowHBallV1_Normal), 5);
}

TEST_F(CardTest, PitchesAreFoundBySlotOrOrderAndRatedByTheirKind) {
  GivenTable("PitchingBall",
             "PitchingBallId,PitchingBallGroupType,PitchingBallType,PitchingBallBasicStatus\n12,1,1,10\n13,1,1,30\n15,"
             "2,7,0\n");
  GivenTable("GameModifierPitching",
             "Gmpitching,SingleValue\nPitchingBallStatusMuchRatio,0.75\nPitchingBallStatusSmalllRatio,0.25\n"
             "PitchingBallStatusCon,2\nPitchingBallStatusRev,5\nPitchingBallTimingBar_BadStepCon1,1\n"
             "PitchingBallTimingBar_BadStepCon2,1\nPitchingBallTimingBar_BadStepCon3,0.5\n");
  const auto card = Card(200001).As<UserPitcherData>();
  // The second slot is left empty on purpose. Index 1 means that slot and gives 0, while order 1
  // means the second pitch that exists and gives 15. Order 2 is past the end and gives 0.
  card->basic = NewRecord<QuintaroTable::PitcherBasic>({.PitchingBallId1 = 12, .PitchingBallId3 = 15});
  card->pitcher = NewRecord<QuintaroTable::Pitcher>({.BallVelocity = 40, .BallAngle = 20});

  EXPECT_EQ(card->GetPitchingBallTypeCount(), 2);
  EXPECT_EQ(card->GetBallTypeIDFromIndex(1, true), 0);
  EXPECT_EQ(card->GetBallTypeIDFromOrder(1, true), 15);
  EXPECT_EQ(card->GetBallTypeIDFromOrder(2, true), 0);
  EXPECT_EQ(card->GetBallStatFromID(15, E_STATFLAG::ALL), 45);
  // Pitch 13 is in no slot of this card, but it has the group and type of pitch 12, which is in
  // the first.
  EXPECT_EQ(card->GetBallStatFromID(13, E_STATFLAG::ALL), 75) << "by the slot that it comes from";
  EXPECT_EQ(card->GetBallStatFromIDInGame(13), 95);
  EXPECT_NEAR(card->GetBadStepFromID(15), 0.207f, 1e-5f);
}

}  // namespace

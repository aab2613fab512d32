// Items, photos and ranks, and the look-ups behind them.
#include "app/common/Cards.h"
#include "app/common/Emblems.h"
#include "app/common/Grades.h"
#include "app/common/Items.h"
#include "core/settings/LanguageSettings.h"
#include "engine/transport/Network.h"
#include "engine/widgets/Texture.h"
#include "tables/AllTables.h"
#include "tables/Items.h"
#include "tables/TableManager.h"
#include "tests/ui/common/PiecesTest.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/PhotoUI.h"
#include "ui/common/RankingUI.h"
#include "ui/common/StarGradeUI.h"

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

namespace {

class ShowingThingsTest : public PiecesTest {};

TEST_F(ShowingThingsTest, EveryItemOfTheTablesHasANameAndAPicture) {
  using enum Zez::ItemType;
  for (Zez::ItemType type :
       {Batter, Pitcher, Uniform, RewardBox, StatusResetTicket, StarPiece, RewardCard, Consumable, SkillChangeTicket,
        QuickDeliveryTicket, POMTicket, SituationTrainingTicket, SpecialLessonTicket, RewardCardSelection}) {
    // Batters and pitchers are numbered from their own bases, the other types from 1.
    const int first = type == Batter ? 100001 : type == Pitcher ? 200001 : 1;
    int found = 0;
    for (int id = first; id < first + 1500; ++id) {
      // Ids have gaps, so numbers without an item are passed over.
      if (!IsItem(type, id)) continue;
      ++found;
      EXPECT_TRUE(Common::GetItemTexture(type, id)) << ToText(type) << id;
      EXPECT_NE(Common::GetItemName(type, id), "") << ToText(type) << id;
    }
    // Without this a type whose ids lie outside the range would pass with nothing checked.
    EXPECT_GT(found, 0) << ToText(type);
  }
  // Id 0 stands for star pieces in general: it has a picture and a name, though it is no
  // particular item.
  EXPECT_TRUE(Common::GetItemTexture(StarPiece, 0));
  EXPECT_EQ(Common::GetItemName(StarPiece, 0), "Star Piece");
  // These have no picture for id 0, and asking must give an empty result.
  for (Zez::ItemType type : {ShopBox, StatusResetTicket, AdPass}) EXPECT_FALSE(Common::GetItemTexture(type, 0));
}

TEST_F(ShowingThingsTest, TheNamesOfIconsAndLogosHavePictures) {
  // Walks the enum by number, so a stat added between the two ends is checked as well.
  for (int stat = +StatusType::Power; stat <= +StatusType::Defence; ++stat) {
    EXPECT_TRUE(Picture::Named(Common::GetStatIcon(StatusType(stat)))) << stat;
  }
  for (int position = +PositionType::P; position <= +PositionType::BATTERALL; ++position) {
    EXPECT_TRUE(Picture::Named(Common::GetPositionIcon(PositionType(position)))) << position;
  }
  EXPECT_EQ(Common::GetPositionString(DefencePosition::B3), "3B");
  for (const auto& uniform : Tables().uniformTable.All()) {
    EXPECT_TRUE(Common::GetLogoTexture(uniform));
    EXPECT_TRUE(Common::GetLogoTextureSmall(uniform->UniformBasicId));
  }
  // No uniform has id 0; the look-up must come back empty and not fail.
  EXPECT_FALSE(Common::GetLogoTexture(0));
}

TEST_F(ShowingThingsTest, AThresholdBelongsToTheHigherGrade) {
  // Replaces the thresholds, so the cases don't depend on the shipped table. A rating drops the
  // fraction of its threshold, a stat does not: 60 reaches 60.9 for a rating and is grade 2, but
  // as a stat it stays grade 1 until 61.
  GivenTable("GameModifier",
             "Gmtype,SingleValue\nOVRColorGrade1,60.9\nOVRColorGrade2,80\nOVRColorGrade3,100\nOVRColorGrade4,120\n"
             "OVRColorGrade5,140\nOVRColorGrade6,999\n"
             "StatusSignStep2,60.9\nStatusSignStep3,80\nStatusSignStep4,100\nStatusSignStep5,120\nStatusSignStep6,130");
  // A number equal to a threshold is already in the higher grade: 120 gives 5. Ratings go up to 6,
  // while stats end at 5 even for 1000, in spite of the row for step 6.
  const std::array<int, 3> cases[] = {{59, 1, 1}, {60, 2, 1}, {61, 2, 2}, {119, 4, 4}, {120, 5, 5}, {1000, 6, 5}};
  for (auto [number, ofRating, ofStat] : cases) {
    EXPECT_EQ(Common::GetOvrGrade(number), ofRating) << number;
    EXPECT_EQ(Common::GetStatGrade(number), ofStat) << number;
  }
  for (int better : {60, 80, 100, 120, 140}) {
    EXPECT_NE(Common::GetOvrColor(better), Common::GetOvrColor(0)) << better;
    // The colour changes exactly at the threshold: 79 and 80 differ.
    EXPECT_NE(Common::GetOvrColor(better), Common::GetOvrColor(better - 1)) << better;
  }
}

TEST_F(ShowingThingsTest, ASlotShowsOnlyWhatItsLatestItemHas) {
  const auto slot = CommonItemUI::CreateItemUI(UI().defaultTrans);
  const auto stars = slot->object->GetBelow<StarGradeUI>();
  // Counts visible pictures alone, since parts the current item doesn't use stay in the slot,
  // hidden.
  auto pictures = [&] { return slot->object->GetAllBelow<Texture>(SceneObject::Hidden::Skip); };
  slot->SetItem(Zez::ItemType::Pitcher, 200001, 2);
  EXPECT_THAT(player.Texts(), ElementsAre("SP", "x2"));

  // The position text of the pitcher has to go. This piece has three stars, and the second at x 0
  // shows that the row is centred on those three and not on all the places it has.
  slot->SetItem(Zez::ItemType::StarPiece, 1103, 1500);
  EXPECT_THAT(player.Texts(), ElementsAre("x1500"));
  EXPECT_EQ(std::ranges::count_if(stars->starTransforms, [](auto& star) { return star->IsShown(); }), 3);
  EXPECT_EQ(stars->starTransforms[1]->position.x, 0) << "the row has closed up";

  // An amount of 0 is not written at all. The stars of the last item go too, which leaves the box
  // picture by itself.
  slot->SetItem(Zez::ItemType::RewardBox, 2, 0);
  EXPECT_THAT(player.Texts(), IsEmpty());
  EXPECT_FALSE(stars->object->IsShown());
  ASSERT_EQ(pictures().size(), 1u);
  EXPECT_THAT(pictures()[0]->picture->name, EndsWith("Box_Normal_L"));
}

TEST_F(ShowingThingsTest, ARankIsAMedalOrWords) {
  const auto rank = Put<RankingUI>("<RankingUI style='Rank'/>");
  // 0 means no rank and gives a dash, 2 has a medal in place of words, and 4 is past the medals.
  for (const auto& [place, words] : {std::pair{0, "-"}, {2, ""}, {4, "4th"}}) {
    rank->Setting(place);
    EXPECT_EQ(Join(player.Texts(), ""), words);
    EXPECT_EQ(player.Find("Rank2")->IsShown(), place == 2);
  }
  // The second argument goes between the number and its ending in English. The Spanish form below
  // has its own pattern and leaves it out.
  rank->Setting(45, " ");
  EXPECT_EQ(Join(player.Texts(), ""), "45 th");
  LanguageSettings::SetCurrent(Zez::Language::Spanish);
  // The words come from the tables, so these are loaded again once the language has changed.
  TableManager::Instance()->Load();
  rank->Setting(45, " ");
  EXPECT_EQ(Join(player.Texts(), ""), "45.º");
}

TEST_F(ShowingThingsTest, APhotoIsStockDownloadedOrTheDefaultFace) {
  const auto ui = Put<PhotoUI>("<PhotoUI style='Photo'/>");
  const std::string stock = Tables().profilePictureTable.Get(7)->ProfilePictureResource;
  for (const char* url : {"", "abc", "PicId:", "PicId:x", "PicId:99999"}) {
    // Puts a stock photo back before each bad address, so the default face has to replace
    // something and can't be left over from the round before.
    ui->SetPhoto("PicId:7");
    EXPECT_THAT(ui->photo->picture->name, EndsWith(stock));
    ui->SetPhoto(url);
    EXPECT_THAT(ui->photo->picture->name, EndsWith("Face_Default")) << url;
  }

  // A picture three pixels wide, so its width alone tells the downloaded photo from the others.
  auto serve = [](Ref<HttpCall> call) { call->Answer({.status = 200, .body = Image::Blank(3, 3).EncodePng()}); };
  const auto web = Network::Current().ServeHttp("127.0.0.1", 8500, {Nobody, serve});
  ui->SetPhoto("http://127.0.0.1:8500/a");
  // The default face fills in until the download arrives; the photo of the last person must not
  // stay meanwhile.
  EXPECT_THAT(ui->photo->picture->name, EndsWith("Face_Default"));
  RunSeconds(1);
  EXPECT_EQ(ui->photo->picture->Pixels().width, 3);

  ui->SetPhoto("http://127.0.0.1:8500/b");
  // Changes the photo while the download of b is still under way. Its late answer has to be
  // dropped, or the wrong face would appear.
  ui->SetPhoto("PicId:7");
  RunSeconds(1);
  EXPECT_THAT(ui->photo->picture->name, EndsWith(stock)) << "a late download is somebody else's";
}

}  // namespace

/*
 * Checks the content records the local server reads from XML, and the reader that fills them. One
 * test walks the shipped records and looks up the ids in them. The other two parse small ladders
 * into the sample records below: a sound one for defaults, nesting and unknown ids, and several
 * broken ones for the place named in the error.
 */
#include <set>

#include "engine/base/Format.h"
#include "engine/base/Xml.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Prize.h"
#include "tests/support/GameTest.h"

namespace LocalServer {
namespace {

using ServerContentTest = GameTest;

struct SampleStep {
  int32_t StepId{};
  int32_t NextStepId{};
  List<int32_t> UniformBasicIds;
  Ref<Prize> Gift;
  FIELDS(StepId, NextStepId, UniformBasicIds, Gift)
};

struct SampleLadder {
  int32_t Days = 15;
  std::optional<DateTime> Until;
  int32_t StepId{};
  Text Note;
  List<SampleStep> Steps;
  List<Prize> Boxes;
  FIELDS(Days, Until, StepId, Note, Steps, Boxes)
};

// The name given to Parse is what an error message quotes, so the last test can look for it there.
SampleLadder LadderIn(std::string_view text) {
  SampleLadder ladder;
  ReadRecord(XmlNode::Parse(text, "Ladder.xml"), TypeOf<SampleLadder>(), &ladder);
  return ladder;
}

TEST_F(ServerContentTest, EveryFileIsReadAndEveryIdInItExists) {
  std::set<std::string> read, shipped;
  for (const ContentFile& file : ContentFiles()) {
    EXPECT_THAT(UnknownIdsIn(file.type(), file.record()), testing::IsEmpty()) << file.name;
    read.insert(ContentAsset(file.name).Path());
  }
  for (const Asset& file : Assets::All(AssetKind::Layout)) {
    if (file.Path().starts_with("LocalServer/")) shipped.insert(file.Path());
  }
  // Without this, an empty list of assets and an empty list of records would compare equal, and
  // the test would pass having read nothing.
  EXPECT_FALSE(shipped.empty());
  EXPECT_EQ(read, shipped);
}

TEST_F(ServerContentTest, FillsNestedRecordsAndFindsTheIdsThatNameNothing) {
  const SampleLadder ladder = LadderIn(R"(<ladder until="2030-01-02" stepId="3">
      <step stepId="1" uniformBasicIds="1 999"><gift type="Batter" basicId="200001"/></step>
      <box type="RewardBox" basicId="11"/>
      <step stepId="2" nextStepId="7"/>
      <note>Two
            lines</note>
    </ladder>)");
  EXPECT_EQ(ladder.Days, 15);
  EXPECT_EQ(ladder.Until, DateTime::FromParts(2030, 1, 2));
  // The line break and the indentation inside the element shrink to one space.
  EXPECT_EQ(ladder.Note, "Two lines");
  // The box states no count, so the default of Prize stays.
  EXPECT_EQ(ladder.Boxes[0].Count, 1);
  EXPECT_FALSE(ladder.Steps[1].Gift);
  // The steps define StepId 1 and 2, so the ladder's 3 and the second step's 7 lead nowhere.
  // UniformBasicId 1 is known and not reported, though it shares a list with 999.
  EXPECT_THAT(UnknownIdsIn(TypeOf<SampleLadder>(), &ladder),
              testing::UnorderedElementsAre("there is no item Batter 200001", "there is no UniformBasicId 999",
                                            "there is no StepId 3", "there is no NextStepId 7"));
}

TEST_F(ServerContentTest, ASlipInAFileIsToldWithItsLine) {
  for (const char* slip : {"<step dais='1'/>", "<stair/>", "<step stepId='one'/>", "<step uniformBasicIds='1 x'/>",
                           "<box type='Silver'/>", "<note/><note/>", "<step gift='1'/>"}) {
    EXPECT_THAT([&] { LadderIn(Format("<ladder>\n{0}</ladder>", slip)); },
                testing::ThrowsMessage<Failure>(testing::HasSubstr("Ladder.xml:2")))
        << slip;
  }
}

}  // namespace
}  // namespace LocalServer

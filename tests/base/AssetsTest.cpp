/*
 * Checks how assets are looked up by path, name and wildcard, what XML errors report, and how file
 * writes behave when one is cut short or fails. Assets::Temporary objects supply the entries for a
 * test, and ScratchFolder gives the file tests a place of their own.
 */
#include "engine/base/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Xml.h"
#include "tests/support/Test.h"

using testing::ThrowsMessage;

namespace {

TEST(Assets, BuiltInOnesAreFoundByPathAndPackedOnesByLastName) {
  Assets::Temporary builtIn("Manager/Probe.xml", "<a/>"), packed("UI/Deep/Probe.xml", "<b/>");
  EXPECT_EQ(Assets::BuiltIn(AssetKind::Layout, "Manager/Probe").Xml().tag, "a");
  EXPECT_EQ(Assets::InPack("bundlefile", AssetKind::Layout, "Probe").Xml().tag, "b");
  EXPECT_FALSE(Assets::BuiltIn(AssetKind::Layout, "Probe"));
  EXPECT_FALSE(Assets::BuiltIn(AssetKind::Layout, "UI/Deep/Probe"));
  EXPECT_FALSE(Assets::InPack("scene", AssetKind::Layout, "Probe"));
  EXPECT_FALSE(Assets::Find(AssetKind::Picture, "Manager/Probe.xml"));

  // Packed assets go by their last name alone, so two called Probe in different folders compete
  // and have to be reported.
  Assets::Temporary twin("UI/Other/Probe.xml", "<c/>");
  EXPECT_THAT(Assets::Clashes(), testing::Contains(HasSubstr("UI/Other/Probe.xml")));
}

// Probe_m2 fits both Probe* and Probe_m*, and the longer pattern wins; an exact name beats both.
// The asset keeps the name that was asked for, not the pattern.
TEST(Assets, TheClosestFamilyAnswersForANameThatNoEntryHas) {
  Assets::Temporary sheet("Sound/Probe.sounds",
                          R"(<sounds><a name="Probe*"/><b name="Probe_m*"/><c name="Probe_m1"/></sounds>)");
  for (auto [name, tag] : {std::pair{"Probe_f1", "a"}, {"Probe_m2", "b"}, {"Probe_m1", "c"}}) {
    Asset asset = Assets::Find(AssetKind::Sound, std::string("Sound/") + name);
    EXPECT_EQ(asset.Xml().tag, tag);
    EXPECT_EQ(asset.name, name);
  }
}

TEST(Xml, ErrorsNameFileAndLine) {
  XmlNode root = XmlNode::Parse("<a>\n<b at='1 2' color='#ff000080' size='wide'/></a>", "Some.xml");
  const XmlNode& b = root.children.at(0);
  // Two numbers for a Vec3 leave the third to the default, here 9.
  EXPECT_EQ(b.Get<Vec3>("at", {0, 0, 9}), (Vec3{1, 2, 9}));
  EXPECT_NEAR(b.Get<Color>("color").a, 0.5, 0.01);
  EXPECT_THAT([&] { b.Get<Vec2>("size"); }, ThrowsMessage<Failure>(HasSubstr("Some.xml:2")));
  EXPECT_THAT([] { XmlNode::Parse("<a>\n\n<b></a>", "Bad.xml"); }, ThrowsMessage<Failure>(HasSubstr("Bad.xml:3")));
}

// Write uses the name with .draft for its unfinished work, so a longer leftover there must neither
// mix into the new content nor remain.
TEST(Files, TheDraftOfAKilledWriteGoesWithTheNext) {
  ScratchFolder folder;
  Files::Write(folder.path + "/file.draft", AsBytes("half of something long"));
  Files::Write(folder.path + "/file", AsBytes("new"));
  EXPECT_EQ(Files::Read(folder.path + "/file"), ToBytes("new"));
  EXPECT_FALSE(Files::Read(folder.path + "/file.draft"));
}

TEST(Files, AFailedWriteSaysSoAndLeavesWhatWasThere) {
  ScratchFolder folder;
  std::string file = folder.path + "/new/file";
  Files::Write(file, AsBytes("old"));
  // A file cannot serve as a folder, which makes this write fail.
  EXPECT_THROW(Files::Write(file + "/below", AsBytes("new")), Failure);
  EXPECT_EQ(Files::Read(file), ToBytes("old"));
  EXPECT_FALSE(Files::Read(folder.path + "/new"));
}

}  // namespace

/*
 * Checks that records survive being saved as enciphered XML and that damaged files are refused.
 * FileObjectManager does the saving and loading, while the fixture reaches past it to LocalFiles
 * to plant or inspect raw bytes. Saving reports failure through the log, and loading reports it
 * through an empty result. The last test covers CustomBinaryReader, which works on plain bytes and
 * throws instead.
 */
#include "core/FileObjectManager.h"
#include "core/settings/Settings.h"
#include "core/toolbox/CustomBinaryReader.h"
#include "engine/base/Des.h"
#include "engine/base/Files.h"
#include "engine/base/Records.h"
#include "engine/device/LocalFiles.h"
#include "model/account/LocalPushOnOff.h"
#include "protocol/records/Item.h"
#include "tests/support/AppTest.h"

namespace {

// Holds many kinds of field in one record, so that a single round trip covers them. A new field
// must also be named in FIELDS. The struct has to stay an aggregate, because the tests fill it
// with designated initialisers.
struct Everything {
  int32_t number = 5;
  uint64_t large{};
  Zez::ItemType kind{};
  List<float> reals;
  Decimal price;
  DateTime when;
  TimeSpan span;
  Gap<2> unused;
  List<Text> texts;
  List<uint8_t> bytes;
  // The default of one element differs from the saved absent list, so a load that merely left the
  // field alone would be noticed.
  List<int32_t> absent = {1}, empty;
  Map<Text, List<int16_t>> byName;
  std::optional<bool> maybe;
  List<Ref<Zez::Item>> items;
  Ref<Zez::IItem> anyItem;
  FIELDS(number, large, kind, reals, price, when, span, unused, texts, bytes, absent, empty, byName, maybe, items,
         anyItem)
};

class FileObjectManagerTest : public AppTest {
 protected:
  static FileObjectManager& Objects() { return *FileObjectManager::Instance(); }
  static bool Exists(const char* name) { return LocalFiles::Current().Exists(FileObjectManager::GetFilePath(name)); }
  static void Give(const char* name, ByteView file) {
    LocalFiles::Current().Write(FileObjectManager::GetFilePath(name), file);
  }
  // The key goes in for both parameters, as in the Decrypt call below. Planted text must decipher
  // properly, or the tests would stop at the cipher and not reach the XML fault that they mean to
  // try.
  Bytes Enciphered(std::string_view xml) const { return Des::Encrypt(AsBytes(xml), key, key); }

  // Initialised after the AppTest base has been constructed, and anew for each test.
  const Bytes key = ToBytes(Settings::Get("objectFileKey"));
};

TEST_F(FileObjectManagerTest, GivesBackWhatWasSaved) {
  // The values sit at the edges: the largest unsigned number, infinities, texts that are absent,
  // empty or only blank, markup characters, a carriage return that XML parsing would normalise,
  // and bytes that XML cannot hold directly.
  const Everything saved{.number = -7,
                         .large = UINT64_MAX,
                         .kind = Zez::ItemType::Gem,
                         .reals = {0.1f, -INFINITY, NAN},
                         .price = Decimal::FromUnits(499, 2),
                         .when = DateTime::Max(),
                         .span = {-1'234'567'890'123},
                         .texts = {Text(), "", " ", " <a> & \"é\"\n", "\r\n", std::string("\0\xFF", 2)},
                         .bytes = {0, 255},
                         .absent = {},
                         .empty = List<int32_t>::Empty(),
                         .byName = {{"b", {1, 2}}, {"a", {}}},
                         .maybe = false,
                         .items = {New<Zez::Item>(Zez::ItemType(999), 1, 2), nullptr},
                         .anyItem = New<Zez::Shift>()};
  Objects().SaveData("all", saved);
  // NAN is unequal to itself, so comparing the field directly could not succeed; the printed forms
  // can match.
  EXPECT_EQ(Print(*Objects().LoadData<Everything>("all")), Print(saved));
  EXPECT_THAT(*Objects().LoadData<Everything>("all"), SameAs(saved));
}

TEST_F(FileObjectManagerTest, TheSwitchesHaveTheirFormAndAShortListIsCompleted) {
  LocalPushOnOff switches;
  switches.Load();
  switches.onoff[1] = false;
  switches.Save();
  // Read straight from storage and deciphered here, which pins the path, the byte order mark and
  // the indentation, none of which a round trip would show.
  const Bytes plain = Des::Decrypt(*LocalFiles::Current().Read("files/localPush"), key, key).value();
  EXPECT_THAT(std::string(AsText(plain)),
              testing::StartsWith("\xEF\xBB\xBF<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<LocalPushOnOff>\n"
                                  "  <onoff>\n    <boolean>true</boolean>\n    <boolean>false</boolean>\n"));

  // One stored value and an unknown element: the value is taken, the element is ignored, and the
  // missing switches are filled with true, 69 of them.
  Give("localPush", Enciphered("<LocalPushOnOff><onoff><boolean>false</boolean></onoff><x/></LocalPushOnOff>"));
  switches.Load();
  EXPECT_FALSE(switches.onoff[0]);
  EXPECT_EQ(std::ranges::count(switches.onoff, true), 69);
}

TEST_F(FileObjectManagerTest, AFileThatHoldsNoSuchRecordIsDeleted) {
  EXPECT_FALSE(Objects().LoadData<Everything>("bad"));
  EXPECT_FALSE(Exists("bad"));
  // Each entry fails at a later stage: no bytes, 13 bytes that are no whole number of 8-byte DES
  // blocks, whole blocks of junk, unclosed XML, a wrong root, a number above the 32-bit limit of
  // 2147483647, and a case that loading refuses.
  for (const Bytes& file : {Bytes(), Bytes(13, 7), Bytes(64, 7), Enciphered("<Everything>"), Enciphered("<Other/>"),
                            Enciphered("<Everything><number>5000000000</number></Everything>"),
                            Enciphered("<Everything><anyItem case='77'/></Everything>")}) {
    Give("bad", file);
    EXPECT_FALSE(Objects().LoadData<Everything>("bad"));
    EXPECT_FALSE(Exists("bad"));
  }
}

TEST_F(FileObjectManagerTest, ASaveThatFailsLeavesTheGoodFile) {
  // Derives from the interface without belonging to the known cases, so writing it must fail.
  struct InNoUnion : Zez::IItem {};
  Objects().SaveData("kept", Everything{.number = 1});
  // number precedes anyItem in FIELDS, so the failure comes when 2 could already have been
  // written. Reading back 1 shows that no part of it reached the file.
  Objects().SaveData("kept", Everything{.number = 2, .anyItem = New<InNoUnion>()});
  EXPECT_TRUE(WasLogged("was not saved"));
  EXPECT_EQ(Objects().LoadData<Everything>("kept")->number, 1);
}

TEST(CustomBinaryReaderTest, ReadsFixedFieldsAndRefusesWhatIsNotThere) {
  // Reading starts at offset 1, past the 9. The bytes 3, 0 are a little-endian length; "abc" and
  // seven zeros fill the field of 10, so the next read begins at 0xFE and gives -2. The final
  // length of 5 has one byte behind it.
  CustomBinaryReader reader({9, 3, 0, 'a', 'b', 'c', 0, 0, 0, 0, 0, 0, 0, 0xFE, 0xFF, 0xFF, 0xFF, 5, 0, 'x'}, 1);
  EXPECT_EQ(reader.ReadString(10), "abc");
  int32_t number = 0;
  reader.Read(number);
  EXPECT_EQ(number, -2);
  EXPECT_THROW(reader.ReadString(), Failure);
  EXPECT_THROW(CustomBinaryReader(Bytes{0xFF, 0xFF}).ReadString(), Failure);

  ScratchFolder folder;
  // Opening a path that does not exist creates an empty file, so it is the read that throws.
  EXPECT_THROW(CustomBinaryReader(folder.path + "/new").ReadVector3(), Failure);
  EXPECT_TRUE(Files::Read(folder.path + "/new"));
}

}  // namespace

/*
 * Runs the patcher against a served map of files and an in-memory disk. A test fills `served`,
 * publishes a list with List and calls Pass, which starts the patcher and runs frames until an
 * ending arrives. The patcher's events and the server's requests are collected in `arrived`,
 * `endings` and `fetched`, which Pass clears first. The patcher carries over from one pass to the
 * next whether the last one failed, so tests that loop call ChooseTheWay before each round.
 */
#include "core/util/Crc.h"
#include "core/util/XXTea.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Zip.h"
#include "engine/base/Zlib.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/phone/AssetPacks.h"
#include "engine/transport/Network.h"
#include "net/native/NativeModule.h"
#include "net/patch/PatcherAsyncBG.h"
#include "tests/support/AppTest.h"

namespace {

using G::Network::PatcherAsyncBG;
using testing::Bool, testing::MatchesRegex, testing::Pair, testing::WithParamInterface;

constexpr PatcherAsyncBG::Key ListKey = {1, 2, 3, 4};
constexpr char SomeHash[] = "0123456789abcdef0123456789abcdef";

Bytes Enciphered(std::string_view list, PatcherAsyncBG::Key key = ListKey) {
  // The order mirrors the patcher's reading, which deciphers first and then unpacks.
  return G::Util::XXTea(key).Encrypt(Zlib::Compress(AsBytes(list))).value();
}

Bytes Archive(std::string name, std::string_view contents) { return Zip::Pack({{std::move(name), ToBytes(contents)}}); }

uint32_t CrcOf(std::string_view contents) { return G::Util::Crc::GetCRC(AsBytes(contents)); }

// Every test runs on both ways of downloading: the background service, and the patcher's own after an error.
struct PatcherTest : AppTest, WithParamInterface<bool> {
  PatcherTest() {
    patcher->FileCompleted.Add({Nobody, [this](std::string name, int count, int total) {
                                  arrived.push_back(Format("{0} {1}/{2}", name, count, total));
                                }});
    patcher->AllCompleted.Add({Nobody, [this](int count) { endings.push_back(Format("done {0}", count)); }});
    patcher->ErrorOccurred.Add(
        {Nobody, [this](std::string name, std::string why) { endings.push_back(name + ": " + why); }});
    ChooseTheWay();
  }

  // A pass that fails makes the next a fallback, and one that succeeds a background pass.
  void ChooseTheWay() {
    // An empty list gives a pass that succeeds with nothing to do. Without Patch.bin the server
    // answers 404 and the pass fails, which makes the next one a fallback.
    List("");
    if (GetParam()) served.erase("Patch.bin");
    Pass();
  }

  void Serve(const Ref<HttpCall>& call) {
    // Only addresses under the "main" folder are shortened. Others keep their full text, match
    // nothing in `served` and get a 404.
    std::string name = Replace(call->request.url, "/cdn/Android/main/", "");
    fetched.push_back(name);
    // A held call stays open until the test answers it or the patcher loses patience. The list
    // itself is still answered when `slow` is set, as no file would be asked for without it.
    if (name == silentAbout || (slow && name != "Patch.bin")) return unanswered.push_back(call);
    call->Answer(served.contains(name) ? HttpResponse{.body = served[name]} : HttpResponse{.status = 404});
  }

  void List(std::string_view lines) { served["Patch.bin"] = Enciphered(lines); }

  // How it ends, which must be in exactly one way.
  std::string Pass(PatcherAsyncBG::OnOpenConfirmDialog confirm = {}) {
    endings = arrived = fetched = {};
    patcher->Patch("main", "bundles", ListKey, confirm);
    return Ending();
  }

  std::string Ending() {
    EXPECT_TRUE(RunUntil([this] { return !endings.empty(); }));
    // The extra frames give a wrong second ending time to show up; joined with " and ", it would
    // spoil the comparison.
    RunFrames(10);
    return Join(endings, " and ");
  }

  static std::map<std::string, std::string> Files() {
    std::map<std::string, std::string> texts;
    for (const auto& [name, contents] : *LocalFiles::Current().memory) texts[name] = AsText(contents);
    return texts;
  }

  // These come before `server` and `patcher` because the handlers use them, and members are
  // destroyed in reverse order.
  std::map<std::string, Bytes> served;
  std::string silentAbout;
  bool slow = false;  // The test answers for every file.
  std::vector<Ref<HttpCall>> unanswered;
  std::vector<std::string> fetched, arrived, endings;
  Ref<Listener> server =
      Network::Current().ServeHttp("files", 80, {Nobody, [this](Ref<HttpCall> call) { Serve(call); }});
  Ref<PatcherAsyncBG> patcher = PatcherAsyncBG::Make("http://files/cdn/");
};

INSTANTIATE_TEST_SUITE_P(Either, PatcherTest, Bool(),
                         [](const auto& info) { return info.param ? "Fallback" : "Background"; });

TEST_P(PatcherTest, DownloadsAndUnpacksOnceConfirmedAndThenFindsNothingToDo) {
  served["v1/x/a%20b.txt"] = ToBytes("plain");
  served["b.zip"] = Archive("deep\\b.txt", "unpacked");
  // The list has a byte order mark, a backslash in a folder, mixed line ends and a space in a
  // name, which must be fetched as %20. The second line has no folder, so its archive lies at the
  // root.
  List("\xEF\xBB\xBFv1\\x,a b.txt,a b.txt,5,5,0,\r\n,deep/b.txt,b.zip,8,130,0,\r");
  std::string lastTotal;
  patcher->TotalProgressed.Add({Nobody, [&](int64_t received, int64_t length, int, int total) {
                                  lastTotal = Format("{0} of {1} in {2}", received, length, total);
                                }});
  int64_t size = 0;
  PatcherAsyncBG::OnConfirm confirm;
  endings = fetched = {};
  patcher->Patch("main", "bundles", ListKey,
                 {Nobody, [&](int64_t bytes, auto go) { std::tie(size, confirm) = std::pair(bytes, go); }});
  RunSeconds(1);
  // The size to confirm is the sum of the listed download sizes, 5 + 130, and until then nothing
  // but the list is fetched.
  EXPECT_EQ(size, 135);
  EXPECT_THAT(fetched, ElementsAre("Patch.bin"));

  confirm();
  // A second confirmation must not start the downloads again: the list and two files make three
  // requests.
  confirm();
  EXPECT_EQ(Ending(), "done 2");
  EXPECT_THAT(fetched, SizeIs(3));
  EXPECT_THAT(arrived, ElementsAre("a b.txt 1/2", "deep/b.txt 2/2"));
  // The amount received counts real bytes, so it need not reach the listed total when an archive's
  // true size differs from its 130.
  EXPECT_EQ(lastTotal, Format("{0} of 135 in 2", 5 + served["b.zip"].size()));
  EXPECT_THAT(Files(), ElementsAre(Pair("bundles/a b.txt", "plain"), Pair("bundles/deep/b.txt", "unpacked")));

  size_t backgroundDownloads = Phone::Asked(Vastel::NativeModule::DownloadPlugin + std::string(".downloads")).size();
  EXPECT_EQ(Pass(), "done 0");
  // Whichever way the first pass went, its success makes this one a background pass, and the list
  // is its single download.
  EXPECT_THAT(Phone::Asked(Vastel::NativeModule::DownloadPlugin + std::string(".downloads")),
              SizeIs(backgroundDownloads + 1));
}

TEST_P(PatcherTest, FetchesOnlyWhatIsMissingOrDifferent) {
  for (const char* name : {"sized", "sound", "spoilt", "short"}) {
    LocalFiles::Current().Write(std::string("bundles/") + name, AsBytes("old"));
  }
  served["spoilt"] = served["otherHash"] = ToBytes("new");
  served["short"] = ToBytes("long");
  Phone::AssetPacks::Current().cached = {{"cached", SomeHash}, {"otherHash", SomeHash}};
  // With no checksum the length decides, so "sized" is kept and "short" is not; with one, "spoilt"
  // is fetched despite its fitting length. Manifests are left out. A hash is looked up in the
  // asset packs' cache regardless of case, so "cached" is present and "otherHash" is not. The
  // empty line ends the list, so what follows it is ignored.
  List(Join({",sized,sized,3,3,0,", Format(",sound,sound,3,3,0,{0},", CrcOf("old")),
             Format(",spoilt,spoilt,3,3,0,{0},", CrcOf("new")), ",short,short,4,4,0,",
             ",all.manifest,all.manifest,3,3,0,", Format(",cached,cached,3,3,0,{0}", ToUpper(SomeHash)),
             ",otherHash,otherHash,3,3,0,ff23456789abcdef0123456789abcdef", "", ",afterTheEnd,afterTheEnd,3,3,0,"},
            "\n"));
  EXPECT_EQ(Pass(), "done 3");
  EXPECT_THAT(fetched, ElementsAre("Patch.bin", "spoilt", "short", "otherHash"));
}

TEST_P(PatcherTest, TwoFilesMayComeInOneArchive) {
  served["both.zip"] = Zip::Pack({{"a", ToBytes("1")}, {"b", ToBytes("2")}});
  List(",a,both.zip,1,9,0,\n,b,both.zip,1,9,0,");
  // The count is of files in the list, not of archives.
  EXPECT_EQ(Pass(), "done 2");
  EXPECT_THAT(Files(), ElementsAre(Pair("bundles/a", "1"), Pair("bundles/b", "2")));
}

TEST_P(PatcherTest, AHostileOrBrokenListIsRefusedWhole) {
  LocalFiles::Current().Write("account", AsBytes("mine"));
  served["good"] = ToBytes("1");
  // Four lists fail before a line is read: no bytes, plain text, another key, and enciphered text
  // that was never compressed.
  std::vector<Bytes> lists = {{},
                              ToBytes("<html>"),
                              Enciphered("", {9, 9, 9, 9}),
                              G::Util::XXTea(ListKey).Encrypt(AsBytes("not packed")).value()};
  // Each line breaks one rule: names must stay inside the folder and not be empty, the folder must
  // not be an address, and numbers must be whole and in range. The largest 64-bit size would
  // overflow once the good line's 1 is added, and 4294967296 is one more than a 32-bit checksum
  // can hold.
  for (const char* line :
       {",../account,good,1,1,0,", ",a,../account,1,1,0,", ",a,..\\account,1,1,0,", ",/account,/account,1,1,0,",
        ",x/../../account,good,1,1,0,", ",,,1,1,0,", "file:///etc,a,a,1,1,0,", ",a,a,many,1,0,", ",a,a,1,-1,0,",
        ",a,a,1,9223372036854775807,0,", ",a,a,1,1,0,4294967296,"}) {
    // A good line comes first to show that nothing of the list is carried out once any line is
    // refused.
    lists.push_back(Enciphered(std::string(",good,good,1,1,0,\n") + line));
  }
  for (size_t i = 0; i < lists.size(); ++i) {
    ChooseTheWay();
    served["Patch.bin"] = lists[i];
    EXPECT_THAT(Pass(), MatchesRegex("Patch.bin: Invalid Patch Info \\([^)]+\\)")) << i;
    EXPECT_THAT(Files(), ElementsAre(Pair("account", "mine"))) << i;
  }
}

TEST_P(PatcherTest, AHostileOrBrokenArchiveEndsThePassAndLeavesNothing) {
  Bytes whole = Archive("a", std::string(500, 'a'));
  Bytes flipped = whole;
  // A ZIP entry's header takes 30 bytes and the name "a" one more, so the contents begin at byte
  // 31.
  flipped[33] ^= 0x55;  // In the entry's packed contents.
  // The archive that holds a proper "a" next to "../account" must leave neither, so entries are
  // not kept one by one.
  const Bytes archives[] = {{},
                            ToBytes("<html>"),
                            Bytes(whole.begin(), whole.end() - 10),
                            flipped,
                            Zip::Pack({{"a", ToBytes("1")}, {"../account", ToBytes("theirs")}}),
                            Archive("..\\account", "theirs"),
                            Archive("/account", "theirs")};
  for (const Bytes& archive : archives) {
    ChooseTheWay();
    served["a.zip"] = archive;
    List(",a,a.zip,1,1,0,");
    EXPECT_THAT(Pass(), MatchesRegex("a: Invalid Archive \\([^)]+\\)"));
    EXPECT_THAT(Files(), IsEmpty());
  }
}

TEST_P(PatcherTest, AMissingOrSilentFileEndsThePassOnceAndTheNextMendsIt) {
  List(",a,a,1,1,0,\n,b,b,1,1,0,");
  // The patcher's own download knows the HTTP status, while the background service reports no more
  // than an error. Both files are missing, yet the pass ends once.
  EXPECT_EQ(Pass(), GetParam() ? "a: HTTP status 404" : "a: Error");

  ChooseTheWay();
  served["a"] = served["b"] = ToBytes("1");
  silentAbout = "b";
  List(",a,a,1,1,0,\n,b,b,1,1,0,");
  EXPECT_EQ(Pass(), GetParam() ? "b: TimedOut" : "b: Error");

  silentAbout.clear();
  // File a arrived before the pass failed and is kept, so only b is left to fetch.
  EXPECT_EQ(Pass(), "done 1");
  EXPECT_THAT(Files(), SizeIs(2));
}

TEST_P(PatcherTest, APassThatLeavesAFileUnlikeTheListFailsAndRemovesIt) {
  served["a"] = ToBytes("<html>");
  served["other.zip"] = Archive("b", "1");
  served["both.zip"] = Zip::Pack({{"a", ToBytes("stale")}, {"b", ToBytes("1")}});
  // In turn: a wrong length, the right length with a wrong checksum, an archive without the file,
  // and a sound "a" that the archive fetched for b overwrites. The last shows that files which
  // needed no download are checked at the end too.
  const std::string lists[] = {",a,a,3,3,0,", Format(",a,a,6,6,0,{0},", CrcOf("bundle")), ",a,other.zip,3,9,0,",
                               ",a,a,3,3,0,\n,b,both.zip,1,9,0,"};
  for (const std::string& list : lists) {
    ChooseTheWay();
    LocalFiles::Current().memory->clear();
    if (Contains(list, "both.zip")) LocalFiles::Current().Write("bundles/a", AsBytes("old"));
    List(list);
    EXPECT_EQ(Pass(), "a: Invalid File (It differs from the list)") << list;
    EXPECT_FALSE(LocalFiles::Current().Exists("bundles/a")) << list;
  }
}

TEST_P(PatcherTest, DownloadsThatWaitForAConnectionAreNotTakenForSilent) {
  List(",a,a,1,1,0,\n,b,b,1,1,0,\n,c,c,1,1,0,");
  slow = true;
  endings = {};
  patcher->Patch("main", "bundles", ListKey);
  // One file is answered every 20 seconds, so the last is finished a minute after the start.
  // Silence must therefore be counted from a file's own request and not from the start of the
  // pass.
  for (size_t turn = 0; turn < 3; ++turn) {
    RunSeconds(20);
    unanswered.at(turn)->Answer({.body = ToBytes("1")});
  }
  EXPECT_EQ(Ending(), "done 3");
}

TEST_P(PatcherTest, APassKnowsItsOwnListWhateverItIsCalled) {
  served["a"] = ToBytes("1");
  served["lists/Patch.bin"] = Enciphered(",a,a,1,1,0,");
  endings = {};
  // This pass is replaced before a frame has run. Its list would give a 404, and neither that nor
  // its different list name may reach the pass that follows.
  patcher->Patch("abandoned", "bundles", ListKey);
  patcher->Patch("main", "bundles", ListKey, {}, "lists/Patch.bin");
  EXPECT_EQ(Ending(), "done 1");
}

TEST_P(PatcherTest, WhatAnAbandonedPassStillSaysLeavesTheNewOneAlone) {
  served["a"] = ToBytes("1");
  silentAbout = "a";
  List(",a,a,1,1,0,");
  patcher->Patch("main", "bundles", ListKey);
  RunSeconds(1);
  List("");
  EXPECT_EQ(Pass(), "done 0");
  // The held call belongs to the abandoned pass. Its late answer must neither report a file nor
  // add an ending to the new one.
  unanswered.at(0)->Answer({.body = served["a"]});
  RunSeconds(1);
  EXPECT_THAT(endings, SizeIs(1));
  EXPECT_THAT(arrived, IsEmpty());
}

TEST_P(PatcherTest, AServerAddressThatIsNoneIsAnErrorToo) {
  patcher = PatcherAsyncBG::Make("");
  // The handlers from the constructor hang on the patcher that was just replaced, so the new one
  // needs its own.
  patcher->ErrorOccurred.Add({Nobody, [this](std::string, std::string why) { endings.push_back(why); }});
  EXPECT_EQ(Pass(), "Invalid Patch Url");
}

}  // namespace

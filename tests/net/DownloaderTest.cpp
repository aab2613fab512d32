// The background downloader, and the expansion file that it knows of.
#include "engine/base/Zip.h"
#include "engine/device/LocalFiles.h"
#include "engine/transport/MemoryCarrier.h"
#include "net/native/NativeModule.h"
#include "net/patch/PatcherAsyncBG.h"
#include "tests/net/SessionTest.h"

namespace {

using namespace Vastel;
using G::Network::PatcherAsyncBG;

// Turns the downloader's two events into lines of `told`: "ended" with the file and its outcome,
// "at" with the file and its progress numbers.
struct DownloaderTest : SessionTest {
  DownloaderTest() {
    downloader->DownloadFileCompleted.Add({Nobody, Teller("ended")});
    downloader->DownloadProgressChanged.Add({Nobody, Teller("at")});
  }

  Ref<BGWebClient> downloader = BGWebClient::GetInstance();
};

TEST_F(DownloaderTest, ErrorsAreCountedOnceAnHourWithoutTheirDetails) {
  server.always[ZezGame::ProtocolId::KeyCount] = AnswerWith<ZezGame::KeyCountRes>();
  // A message is the file, a state and optional details, where state 2 is an error. Only the first
  // word of the details goes into the counted key, so the path after CopyFailed stays on the
  // device. File a has no details and is not counted; c falls within the hour that b has used up,
  // and d comes an hour later.
  for (const char* message : {"a,2", "b,2,CopyFailed /data/b", "c,2,Full"}) downloader->NativeAsyncCompleted(message);
  app.clock.utc += TimeSpan::FromHours(1);
  downloader->NativeAsyncCompleted("d,2,Full");
  Settle();

  EXPECT_THAT(told, ElementsAre("ended a Error", "ended b Error", "ended c Error", "ended d Error"));
  std::vector<std::string> keys;
  for (const auto& request : server.All<ZezGame::KeyCountReq>()) keys.push_back(request->Key);
  EXPECT_THAT(keys, ElementsAre("BGD_E_CopyFailed", "BGD_E_Full"));
}

TEST_F(DownloaderTest, OnlyMessagesThatMakeSenseAreTold) {
  // State 1 means cancelled. The unknown states 7 and -1 are dropped silently, whereas a message
  // without a comma throws.
  for (const char* message : {"a,1", "b,7", "c,-1"}) downloader->NativeAsyncCompleted(message);
  EXPECT_THROW(downloader->NativeAsyncCompleted("d"), Failure);
  // Progress needs a file and two numbers: e has one number too few and f has a word in place of
  // one.
  for (const char* message : {"e,1", "f,x,2", "g,1,2"}) downloader->NativeDownloadProgressChanged(message);
  EXPECT_THAT(told, ElementsAre("ended a Cancelled", "at g 1 2"));
}

TEST_F(DownloaderTest, OnAPcItDownloadsByItselfWithoutProgress) {
  // This feature check is what makes the device pass for a PC.
  Phone::Native::Current().Define("android.content.pm.PackageManager", "hasSystemFeature", [](auto&) { return true; });
  auto answer = [](Ref<HttpCall> call) { call->Answer({.body = ToBytes("new")}); };
  Ref<Listener> files = Network::Current().ServeHttp("files", 80, {Nobody, answer});
  downloader->DownloadFileAsync("http://files/a", "a");
  Settle();
  // The server would answer this call just as it did the first, so the error comes from the target
  // name, which climbs out of the folder.
  downloader->DownloadFileAsync("http://files/b", "../b");
  Settle();
  EXPECT_THAT(told, ElementsAre("ended http://files/a Completed", "ended http://files/b Error"));
  EXPECT_EQ(LocalFiles::Current().Read("a"), ToBytes("new"));
}

using DownloaderHoldersTest = AppTest;

TEST_F(DownloaderHoldersTest, TheNewestPatcherHearsOfTheNetworkAndTheLastTakesTheDownloaderAlong) {
  auto carrier = std::make_shared<MemoryCarrier>();
  Network::Current().Use(carrier);
  std::string told;
  Ref<PatcherAsyncBG> older = PatcherAsyncBG::Make(""), newer = PatcherAsyncBG::Make("");
  older->ReachabilityChanged.Add({Nobody, [&] { told += "older"; }});
  newer->ReachabilityChanged.Add({Nobody, [&](bool reachable) { told += ToText(reachable); }});
  // The first `true` tells nobody anything, because only a change is reported. The older patcher
  // hears of none of them, since the newer one has taken its place.
  for (bool reachable : {true, false, true}) {
    carrier->reachable = reachable;
    RunFrames(2);
  }
  EXPECT_EQ(told, "FalseTrue");

  Ref<BGWebClient> first = BGWebClient::GetInstance();
  older = nullptr;
  EXPECT_TRUE(BGWebClient::GetInstance() == first);
  newer = nullptr;
  // Asked for before the next frame, the instance must already be a new one. That frame finishes
  // off `first`, whose Ref then tests false, and must leave `second` alive.
  Ref<BGWebClient> second = BGWebClient::GetInstance();
  RunFrames();
  EXPECT_FALSE(first);
  EXPECT_TRUE(second);
}

using ExpansionFileTest = AppTest;

TEST_F(ExpansionFileTest, OnlyAFileKnownToBeAnotherBuildsIsDeleted) {
  // Only the first line of obb_guid is compared, so "ours" matches despite the text after the line
  // break. The variants below use names and texts of equal length, so that their size still fits
  // and the GUID alone decides.
  Bytes ours = Zip::Pack({{"obb_guid", ToBytes("ours\r\nmore")}});
  std::string size = std::to_string(ours.size());
  // `usable` and `stays` are separate answers. Another build's file is deleted and its place still
  // counts as usable, while a file that is no archive cannot be told to be another build's, so it
  // is kept and the place is not usable. With no file there, the place is usable only if it was
  // tried.
  const struct {
    const char* what;
    std::optional<Bytes> file;
    std::string expectedSize;
    bool tryThePlace, usable, stays;
  } cases[] = {
      {"right", ours, size, false, true, true},
      {"other length", ours, "7", false, true, false},
      {"other GUID", Zip::Pack({{"obb_guid", ToBytes("them\r\nmore")}}), size, false, true, false},
      {"no GUID", Zip::Pack({{"obb_data", ToBytes("ours\r\nmore")}}), size, false, true, false},
      {"no archive", ToBytes("<html>"), size, true, false, true},
      {"size unknown", ours, "?", true, true, true},
      {"missing, tried", {}, size, true, true, false},
      {"missing", {}, size, false, false, false},
  };
  Ref<PatcherAsyncBG> patcher = PatcherAsyncBG::Make("");
  std::string path = BGWebClient::GetInstance()->GetOBBFilePath(-1);
  LocalFiles& files = LocalFiles::Current();
  NativeModule::Bridge().Define(NativeModule::DownloadPlugin, "getAppObbGuid", [](auto&) { return "ours"; });

  for (const auto& one : cases) {
    SCOPED_TRACE(one.what);
    NativeModule::Bridge().Define(NativeModule::DownloadPlugin, "getAppSplitBinarySize",
                                  [&](auto&) { return one.expectedSize; });
    if (one.file) {
      files.Write(path, *one.file);
    } else {
      files.Delete(path);
    }
    PatcherAsyncBG::ObbCheck check = patcher->CheckOBBFilePermission(-1, one.tryThePlace);
    EXPECT_EQ(check.usable, one.usable);
    EXPECT_EQ(check.obbsize, ParseInt(one.expectedSize));
    EXPECT_EQ(files.Exists(path), one.stays);
    // Trying the place must not leave a trial file behind, so the expansion file is the only one
    // that may be in memory.
    EXPECT_EQ(files.memory->size(), one.stays ? 1u : 0u);
  }
}

}  // namespace

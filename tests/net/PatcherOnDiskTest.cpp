// The patcher as a player's machine runs it: over real HTTP, from the local server, into a real folder.
#include <filesystem>
#include <thread>

#include "core/settings/Settings.h"
#include "core/util/Crc.h"
#include "core/util/XXTea.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Zip.h"
#include "engine/base/Zlib.h"
#include "engine/transport/Network.h"
#include "engine/transport/RealCarrier.h"
#include "localserver/Server.h"
#include "net/native/AssetBundleUtility.h"
#include "net/patch/PatcherAsyncBG.h"
#include "tests/support/Test.h"

namespace {

using G::Network::PatcherAsyncBG;

// The members are built in the order of their declaration, and the order matters: the folder must
// exist before the App that stores into it, and that App must be current before the settings are
// read and the patcher is made. The constructor's body then has what it needs to connect them.
struct PatcherOnDiskTest : testing::Test {
  PatcherOnDiskTest() {
    Network::Current().Use(std::make_shared<RealCarrier>());
    server = LocalServer::Server::Start();
    patcher = PatcherAsyncBG::Make(server->FilesUrl());
    patcher->AllCompleted.Add({Nobody, [this](int count) { ending = Format("done {0}", count); }});
    patcher->ErrorOccurred.Add({Nobody, [this](std::string name, std::string why) { ending = name + ": " + why; }});
  }

  // Lists a file, and serves `download` for it.
  void Offer(const std::string& name, ByteView contents, const std::string& downloadName, const Bytes& download) {
    // The line gives the folder, the name, the download's name, both sizes and the CRC of the
    // unpacked contents. For an archive the two sizes differ.
    list += Format("v1,{0},{1},{2},{3},0,{4},\n", name, downloadName, contents.size(), download.size(),
                   G::Util::Crc::GetCRC(contents));
    server->files["Android/v1/" + downloadName] = download;
    // The whole list is packed and enciphered again for each file, compression first, as the
    // patcher deciphers before it unpacks.
    server->files["Android/Patch.bin"] = cipher.Encrypt(Zlib::Compress(AsBytes(list))).value();
  }

  // Runs one pass to its end and returns how it ended. It gives up after 3000 frames of at least 5
  // ms each, some 15 seconds, and then returns an empty text, which matches none of the expected
  // endings.
  std::string Pass() {
    ending.clear();
    patcher->Patch("", Vastel::AssetBundleUtility::GetAssetBundlesPath(), cipher.Key().value());
    for (int frame = 0; ending.empty() && frame < 3000; ++frame) {
      app.Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(5));  // Or the virtual clock would run far ahead.
    }
    return ending;
  }

  ScratchFolder folder;
  const std::string bundles = folder.path + "/AssetBundles/Android/";
  App app{{folder.path}};
  App::Enter current{app};
  G::Util::XXTea cipher{Settings::Get("downloadKey")};
  Ref<LocalServer::Server> server;
  Ref<PatcherAsyncBG> patcher;
  std::string list, ending;
};

TEST_F(PatcherOnDiskTest, FillsTheFolderAndMendsItWithMoreFilesThanConnections) {
  EXPECT_EQ(Pass(), "done 0") << "the server's own list is empty";

  Bytes large(1 << 20, 'x');
  Offer("deep/large", large, "large.zip", Zip::Pack({{"deep/large", large}}));
  Offer("empty", {}, "empty", {});
  for (int i = 0; i < 20; ++i) Offer(ToText(i), AsBytes(ToText(i)), ToText(i), ToBytes(ToText(i)));
  EXPECT_EQ(Pass(), "done 22");
  EXPECT_TRUE(Files::Read(bundles + "deep/large") == large);
  // The iterator does not descend, so "deep" counts once: with "empty" and the twenty numbered
  // files that makes 22, and anything left over would show as one more.
  EXPECT_EQ(std::ranges::distance(std::filesystem::directory_iterator(bundles)), 22) << "no list, archive or draft";

  // The new contents have the listed length, so only the CRC gives the change away.
  Files::Write(bundles + "7", AsBytes("8"));
  EXPECT_EQ(Pass(), "done 1");
  EXPECT_EQ(Pass(), "done 0");
}

TEST_F(PatcherOnDiskTest, AFolderInTheWayOfAFileEndsBothKindsOfPass) {
  Offer("a", AsBytes("1"), "a", ToBytes("1"));
  // Writing a/inner turns "a" into a folder, so the file of that name cannot be put in place.
  Files::Write(bundles + "a/inner", AsBytes("1"));
  EXPECT_THAT(Pass(), testing::StartsWith("a: "));
  // A failed pass makes the next one use the patcher's own downloads, so this second try covers
  // the other way.
  EXPECT_THAT(Pass(), testing::StartsWith("a: "));
  std::filesystem::remove_all(bundles + "a");
  EXPECT_EQ(Pass(), "done 1");
}

}  // namespace

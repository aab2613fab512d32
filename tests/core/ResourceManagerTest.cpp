/*
 * Resources are loaded from the packs, from what is built in and from single bundles, both at once
 * and later, and scenes and shipped settings are read. Two small files, one packed and one built
 * in, show which source answered. The tests keep apart a bundle that hasn't arrived, which throws,
 * and one that is present but null, which yields nothing. What is loaded later answers only after
 * frames have run.
 */
#include "core/settings/GameConfig.h"
#include "core/settings/ResourceManager.h"
#include "core/settings/Settings.h"
#include "tests/support/GameTest.h"

using testing::ThrowsMessage;

class ResourceManagerTest : public AppTest {
 protected:
  Assets::Temporary packed{"Data/Notes/Lineup.bytes", "packed"};
  Assets::Temporary builtIn{"Manager/Motto.bytes", "built in"};
};

TEST_F(ResourceManagerTest, ThePackGoesByLastNamesOnceItHasArrived) {
  EXPECT_THAT([] { ResourceManager::LoadResource<TextAsset>("Lineup"); },
              ThrowsMessage<Failure>(HasSubstr("bundlefile")));
  RetrievePacks();
  // Only the last part of the path counts in the pack, so a folder that doesn't exist there does
  // no harm. The built-in file isn't looked for as a substitute.
  EXPECT_EQ(AsText(ResourceManager::LoadResource<TextAsset>("Any/Folder/Lineup")->bytes), "packed");
  EXPECT_FALSE(ResourceManager::LoadResource<TextAsset>("Manager/Motto"));
  // A null entry counts as arrived, so loading gives an empty reference here instead of throwing
  // as it did above.
  ResourceManager::Instance()->aabBundles.Set(ResourceManager::MainPack, nullptr);
  EXPECT_FALSE(ResourceManager::LoadResource<TextAsset>("Lineup"));
}

TEST_F(ResourceManagerTest, WhatIsBuiltInGoesByWholePaths) {
  // The extension is dropped, but the folder is needed: the file's last name alone finds nothing.
  EXPECT_TRUE(ResourceManager::LoadInternalResource<TextAsset>("Manager/Motto.txt"));
  EXPECT_FALSE(ResourceManager::LoadInternalResource<TextAsset>("Motto"));
  EXPECT_FALSE(ResourceManager::LoadInternalResource<TextAsset>("Data/Notes/Lineup"));
}

TEST_F(ResourceManagerTest, LoadingLaterCallsBackUnlessThePackIsGone) {
  std::vector<std::string> heard;
  auto load = [&](std::string path, bool loadInternal) {
    auto hear = [&](Ref<TextAsset> file) { heard.emplace_back(file ? AsText(file->bytes) : "nothing"); };
    ResourceManager::Instance()->LoadAtPathAsync<TextAsset>(path, {Nobody, hear}, loadInternal);
  };
  ResourceManager::Instance()->aabBundles.Set(ResourceManager::MainPack, nullptr);
  // The main pack is null at this moment, so this request is never answered. That is why four
  // requests lead to three answers.
  load("Lineup", false);
  RetrievePacks();
  load("Lineup", false);
  load("Manager/Motto", true);
  // Loading later doesn't drop the extension of a built-in path, so this one isn't found. Its
  // callback still runs, with an empty reference.
  load("Manager/Motto.txt", true);
  EXPECT_TRUE(heard.empty());
  RunFrames();
  EXPECT_THAT(heard, testing::ElementsAre("packed", "built in", "nothing"));
}

TEST_F(ResourceManagerTest, AnObjectMadeBelowAParentStandsAtItsOrigin) {
  Assets::Temporary layout("Manager/Mascot.xml", R"(<object at="1 2 3" scale="2"/>)");
  EXPECT_EQ(ResourceManager::CreateSceneObject("Manager/Mascot", true)->position, (Vec3{1, 2, 3}));

  Ref<SceneObject> parent = SceneObject::Make();
  parent->position = {5, 5, 5};
  // Below a parent, the layout's own place and scale are replaced by zero and one, while without a
  // parent the object keeps 1 2 3.
  Ref<SceneObject> child = ResourceManager::CreateSceneObject("Manager/Mascot", parent, true);
  EXPECT_EQ(child->Parent(), parent);
  EXPECT_EQ(child->position, Vec3());
  EXPECT_EQ(child->scale, Vec3::One);
  EXPECT_THROW(ResourceManager::CreateSceneObject("Manager/Nobody", true), Failure);
}

TEST_F(ResourceManagerTest, AStadiumBecomesActiveAFrameLater) {
  Assets::Temporary scene("Scenes/Sandlot.scene", R"(<scene><object name="Mound"/></scene>)");
  ResourceManager::Instance()->Start(ResourceManager::LoadStadiumScene("Sandlot", LoadSceneMode::Additive));
  // Starting the load isn't enough: the scene becomes active only once frames have run.
  EXPECT_NE(Scenes::Current().active, "Sandlot");
  RunFrames();
  EXPECT_EQ(Scenes::Current().active, "Sandlot");
  EXPECT_TRUE(Scenes::Current().Find("Mound"));
}

TEST_F(ResourceManagerTest, InBundleModeCharactersComeFromTheBundleOnceItIsFetched) {
  EXPECT_TRUE(ResourceManager::LoadAtPathCharacter<TextAsset>("Manager/Motto.txt"));

  GameConfig::Current().resourcesMode = ResourceMode::AssetBundle;
  EXPECT_THAT([] { ResourceManager::LoadAtPathCharacter<TextAsset>("Lineup"); },
              ThrowsMessage<Failure>(HasSubstr("textdata")));
  Ref<ResourceManager> resources = ResourceManager::Instance();
  int answers = 0;
  auto loadLater = [&] {
    // The file is used without a check, so this callback relies on not being called when the
    // bundle is null. Only the packed text raises the count.
    auto hear = [&](Ref<TextAsset> file) { answers += AsText(file->bytes) == "packed"; };
    resources->Start(ResourceManager::LoadBundleAsync<TextAsset>("Lineup.txt", Action<Ref<TextAsset>>{Nobody, hear}));
    RunFrames();
  };

  // A null bundle gives nothing at once and no answer later, unlike a missing one, which throws
  // with the bundle's name.
  resources->assetbundles.Set("textdata", nullptr);
  EXPECT_FALSE(ResourceManager::LoadAtPathCharacter<TextAsset>("Lineup"));
  loadLater();
  EXPECT_EQ(answers, 0);

  // The bundle is backed by the main pack, so the packed file is found by its last name, with or
  // without a folder and extension, and the built-in one isn't.
  resources->assetbundles.Set("textdata", New<AssetBundle>(AssetBundle{ResourceManager::MainPack}));
  EXPECT_TRUE(ResourceManager::LoadAtPathCharacter<TextAsset>("Any/Folder/Lineup.txt"));
  EXPECT_FALSE(ResourceManager::LoadAtPathCharacter<TextAsset>("Manager/Motto.txt"));
  loadLater();
  EXPECT_EQ(answers, 1);
}

TEST_F(ResourceManagerTest, ACutSceneIsAddedWithoutBecomingActive) {
  Assets::Temporary scene("Scenes/Parade.scene", R"(<scene><object name="Float"/></scene>)");
  ResourceManager::LoadCutScene("Parade", LoadSceneMode::Additive);
  RunFrames(2);
  EXPECT_TRUE(Scenes::Current().Find("Float"));
  EXPECT_NE(Scenes::Current().active, "Parade");

  // In this mode the cut scene has to come from its bundle, so the scene file that was just loaded
  // no longer helps.
  GameConfig::Current().resourcesMode = ResourceMode::AssetBundle;
  EXPECT_THAT([] { ResourceManager::LoadCutScene("Parade", LoadSceneMode::Additive); },
              ThrowsMessage<Failure>(HasSubstr("cutscene")));
}

TEST_F(ResourceManagerTest, TheBuildReadsItsShippedSettings) {
  Assets::Temporary settings("Settings.xml", R"(<Settings>
    <GameConfig clientVersion="1.4.2" buildType="QA"/>
    <setting name="gate" value="https://gate.example/"/>
  </Settings>)");
  // A version of three parts is filled up with a zero. The mode isn't in the settings and falls
  // back to Resources, whereas a setting that is absent throws with its name.
  EXPECT_THAT(GameConfig::Current().clientVersion, testing::ElementsAre(1, 4, 2, 0));
  EXPECT_EQ(GameConfig::Current().buildType, BuildType::QA);
  EXPECT_EQ(GameConfig::Current().resourcesMode, ResourceMode::Resources);
  EXPECT_EQ(Settings::Get("gate"), "https://gate.example/");
  EXPECT_THAT([] { Settings::Get("tableKey"); }, ThrowsMessage<Failure>(HasSubstr("tableKey")));
}

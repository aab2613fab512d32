/*
 * Stored settings are read, written and put into effect at the start, and the scene's resolution
 * is worked out from the window and the chosen quality. The tests compare the raw store with what
 * the getters, the audio and the display report, so a default can be told from a stored value.
 */
#include "app/common/Graphics.h"
#include "app/start/AppStarter.h"
#include "core/AudioManager.h"
#include "core/settings/SaveData.h"
#include "engine/device/Display.h"
#include "engine/device/Store.h"
#include "tests/support/AppTest.h"

namespace {

class SaveDataTest : public AppTest {
 protected:
  Store& store = Store::Current();
};

TEST_F(SaveDataTest, AFirstStartWritesOnlyTheBoxHint) {
  Ref<SaveData> data = SaveData::Instance();
  EXPECT_TRUE(data->BGMVolume());
  EXPECT_TRUE(data->SFXVolume());
  EXPECT_TRUE(data->Vibration());
  EXPECT_TRUE(data->Push());
  EXPECT_EQ(data->Graphic(), GraphicsOption::None);
  EXPECT_EQ(data->ConfrontationScheduleId(), -1);
  EXPECT_EQ(store.GetText("Tutorial_BoxQuick"), "True");
  for (SaveData::Key key : MembersOf<SaveData::Key>()) {
    // The getters above have already been called, so this also shows that reading a default
    // doesn't store it.
    EXPECT_EQ(store.HasKey(ToText(key)), key == SaveData::Key::Tutorial_BoxQuick) << ToText(key);
  }

  data->SetSFXVolume(false);
  data->SetOperation(E_OPERATIONTYPE::TWOHAND);
  EXPECT_EQ(store.GetText("SFXVolumeB"), "False");
  EXPECT_EQ(store.GetInt("Operation"), 1);
  EXPECT_TRUE(AudioManager::Instance()->MuteSFX());
}

TEST_F(SaveDataTest, TheStartPutsStoredSettingsIntoEffectAndForgivesOddOnes) {
  // Lower case is understood although "False" is what gets written. A text that is neither true
  // nor false gives the default, which is on.
  store.SetText("BGMVolumeB", "false");
  store.SetText("Vibration", "perhaps");
  store.SetInt("Graphics", 4);
  store.SetInt("FrameOption", 2);
  AppStarter::AppStart();

  EXPECT_TRUE(AudioManager::Instance()->MuteBGM());
  EXPECT_TRUE(SaveData::Instance()->Vibration());
  EXPECT_EQ(Display::Current().quality, 0);
  EXPECT_EQ(Display::Current().frameRate, 120);
  // The quality in effect is 0, but the stored 4 is left as it was.
  EXPECT_EQ(store.GetInt("Graphics"), 4);
}

TEST(GraphicsTest, LowerQualitiesShrinkOnlyTheWorldAndFollowAWindowThatIsResized) {
  App app;
  App::Enter in(app);
  Display& display = Display::Current();
  const struct {
    Vec2 window, high, medium, low;
  } cases[] = {
      {{2400, 1080}, {2000, 900}, {1600, 720}, {1200, 540}},
      {{1600, 900}, {1600, 900}, {1280, 720}, {960, 540}},
      {{1280, 720}, {1278, 718}, {1022, 574}, {766, 430}},
      {{2048, 1536}, {1200, 900}, {960, 720}, {720, 540}},
  };
  for (const auto& [window, high, medium, low] : cases) {
    display.nativeSize = window;
    const std::pair<GraphicsOption, Vec2> sizes[] = {
        {GraphicsOption::High, high}, {GraphicsOption::Medium, medium}, {GraphicsOption::Low, low}};
    for (const auto& [option, size] : sizes) {
      Common::SetResolution(option);
      EXPECT_EQ(display.SceneSize(), size) << ToText(option);
      // Only the scene shrinks: the display's own size stays that of the window at every quality.
      EXPECT_EQ(display.Size(), window);
    }
  }
}

}  // namespace

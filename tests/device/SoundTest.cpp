#include <filesystem>
#include <ranges>
#include <thread>

#include "engine/base/Files.h"
#include "engine/device/AudioSource.h"
#include "engine/device/SoundClip.h"
#include "engine/device/Speaker.h"
#include "engine/device/sound/Synthesizer.h"
#include "tests/support/AppTest.h"

namespace {

using namespace Sound;

std::shared_ptr<const Recipe> RecipeOf(const std::string& entry) {
  Assets::Temporary sheet("Sound/Trial.sounds",
                          "<sounds><instrument name='Tone'><sine release='.01'/></instrument>" + entry + "</sounds>");
  return Recipe::Read(Assets::Find(AssetKind::Sound, "Trial"));
}

float PitchBetween(const Samples& samples, float from, float to) {
  int rises = 0;
  for (int index = from * SampleRate; index < to * SampleRate; ++index) {
    rises += samples[index].left < 0 && samples[index + 1].left >= 0;
  }
  return rises / (to - from);
}

TEST(Recipe, PatternsFollowTheBarsAndTheChords) {
  auto recipe = RecipeOf(R"(<music name="Trial" tempo="120" chords="Am F" room="0">
                              <notes with="Tone" per="4">1 - . 5</notes>
                            </music>)");
  Samples samples = Render(*recipe);
  ASSERT_EQ(samples.size(), 4u * SampleRate);
  EXPECT_NEAR(PitchBetween(samples, 0.1, 0.9), 220, 2);
  EXPECT_NEAR(samples[1.25 * SampleRate].left, 0, 1e-4);
  EXPECT_NEAR(PitchBetween(samples, 1.55, 1.9), 330, 4);
  EXPECT_NEAR(PitchBetween(samples, 2.1, 2.9), 349, 2);
}

TEST(Recipe, WhatRingsPastTheEndOfALoopIsHeardAtItsStart) {
  Samples samples = Render(*RecipeOf(R"(<sound name="Trial" loop="1"><sine at=".8" pitch="500" hold=".4"/></sound>)"));
  EXPECT_NEAR(PitchBetween(samples, 0, 0.2), 500, 6);
}

TEST(Recipe, MistakesAreNamed) {
  const std::pair<const char*, const char*> cases[] = {
      {"<sine pich='1'/>", "pich"},
      {"<sine pitch='0'/>", "pitch"},
      {"<wobble/>", "wobble"},
      {"<play with='Nothing'/>", "with"},
      {"<play with='Trial'/>", "plays itself"},
      {"<notes with='Tone'>H4</notes>", "H4"},
      {"<notes with='Tone' per='2'>C4 | C4</notes>", "wrong length"},
      {"<notes with='Tone' bars='0 5'>C4</notes>", "no such bars"},
  };
  for (auto [part, complaint] : cases) {
    std::string entry = std::string("<music name='Trial'>") + part + "</music>";
    EXPECT_THAT([&] { RecipeOf(entry); }, testing::ThrowsMessage<Failure>(testing::HasSubstr(complaint))) << part;
  }
}

void ExpectClean(const Recipe& recipe, int rate) {
  Samples samples = Render(recipe, rate);
  ASSERT_NEAR(samples.size(), recipe.Length() * rate, 1);
  float peak = 0, steepest = 0;
  for (size_t index = 1; index < samples.size(); ++index) {
    ASSERT_TRUE(std::isfinite(samples[index].left));
    peak = std::max(peak, std::abs(samples[index].left));
    steepest = std::max(steepest, std::abs(samples[index].left - samples[index - 1].left));
  }
  EXPECT_GT(peak, 0.05);
  EXPECT_LT(peak, 0.75);
  EXPECT_LT(std::abs(samples.front().left - samples.back().left), steepest / 2) << "a click at the ends";
}

// Rendering everything takes a minute under the sanitizers.
TEST(Recipe, ShippedSoundsAreReadableAndClean) {
  const std::vector<Asset> sounds = Assets::All(AssetKind::Sound);
  for (int number : Runs(sounds.size(), sounds.size())) {
    const Asset& asset = sounds[number % sounds.size()];
    SCOPED_TRACE(asset.name);
    auto recipe = Recipe::Read(asset);
    EXPECT_GT(recipe->Length(), 0);
    if (LongRun() || recipe->Length() < 0.5) ExpectClean(*recipe, SampleRate);
  }
}

class Audio : public AppTest {
 protected:
  Assets::Temporary sheet{"Sound/Trial.sounds",
                          "<sounds><sound name='Trial'><sine pitch='440' hold='.9' release='.1'/></sound></sounds>"};
  Ref<SoundClip> Load() { return SoundClip::Load(Assets::Find(AssetKind::Sound, "Trial")); }

  // Of real time, from now.
  float SecondsUntilSilent() {
    TimeSpan start = app.clock.realTime;
    return RunUntil([&] { return !source->IsPlaying(); }, 5) ? (app.clock.realTime - start).TotalSeconds() : INFINITY;
  }

  Ref<AudioSource> source = SceneObject::Make()->Add<AudioSource>();
};

TEST_F(Audio, AClipLastsItsLengthInRealTimeLessItsPauses) {
  app.clock.timeScale = 0;
  source->clip = Load();
  source->Play();
  RunSeconds(0.4);
  source->Pause();
  EXPECT_FALSE(source->IsPlaying());
  RunSeconds(2);
  source->Pause();
  source->Resume();
  EXPECT_FLOAT_EQ(SecondsUntilSilent(), 0.6);
  source->Resume();
  EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Audio, ALoopFinishesItsRoundAndOneShotsNeverLoop) {
  source->loop = true;
  source->PlayOneShot(Load());
  EXPECT_FLOAT_EQ(SecondsUntilSilent(), 1);
  source->clip = Load();
  source->Play();
  RunSeconds(3.2);
  source->loop = false;
  EXPECT_FLOAT_EQ(SecondsUntilSilent(), 0.8);
}

TEST_F(Audio, StoppingHidingAndLosingTheClipEndASound) {
  const std::function<void()> endings[] = {[&] { source->Stop(); }, [&] { source->object->Reshow(); },
                                           [&] { source->clip = nullptr; }};
  for (const auto& end : endings) {
    source->clip = Load();
    source->Play();
    ASSERT_TRUE(source->IsPlaying());
    end();
    EXPECT_FALSE(source->IsPlaying());
  }
}

TEST_F(Audio, WithoutASoundCardTheGameGoesOn) {
  setenv("SDL_AUDIODRIVER", "none-such", true);
  EXPECT_FALSE(Speaker::Current().Open());
  source->PlayOneShot(Load());
  EXPECT_FLOAT_EQ(SecondsUntilSilent(), 1);
}

// The sound card is a file, which it fills several times as fast as one would hear it.
class SoundCard : public Audio {
 protected:
  SoundCard() {
    setenv("SDL_AUDIODRIVER", "disk", true);
    setenv("SDL_DISKAUDIODELAY", "5", true);
    setenv("SDL_DISKAUDIOFILE", (folder.path + "/heard.raw").c_str(), true);
    EXPECT_TRUE(Speaker::Current().Open());
  }

  // Of one ear; full scale is 1.
  std::vector<float> Played() const {
    const Bytes bytes = Files::Read(getenv("SDL_DISKAUDIOFILE")).value_or(Bytes());
    std::vector<float> samples;
    for (size_t place = 0; place + 4 <= bytes.size(); place += 4) {
      samples.push_back(int16_t(bytes[place] | bytes[place + 1] << 8) / 32768.f);
    }
    return samples;
  }

  // The loudest of what is played a few frames from now.
  float Loudness() {
    constexpr size_t Buffer = 1024;
    auto written = [] { return std::filesystem::file_size(getenv("SDL_DISKAUDIOFILE")) / 4; };
    RunFrames(10);
    const size_t start = written() + 2 * Buffer;
    EXPECT_TRUE(RunUntil([&] {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      return written() >= start + Buffer;
    }));
    return std::ranges::max(Played() | std::views::drop(start));
  }

  ScratchFolder folder;
};

TEST_F(SoundCard, ALoopPausesAndGoesOnWithoutAClick) {
  source->clip = Load();
  source->loop = true;
  source->Play();
  EXPECT_TRUE(RunUntil([&] { return Loudness() > 0; }));
  source->Pause();
  EXPECT_EQ(Loudness(), 0);
  source->Resume();
  EXPECT_GT(Loudness(), 0);
  const std::vector<float> played = Played();
  float steepest = 0;
  for (size_t i = 1; i < played.size(); ++i) steepest = std::max(steepest, std::abs(played[i] - played[i - 1]));
  EXPECT_LT(steepest, 0.01);
}

TEST_F(SoundCard, ALoopOutlastsTheLossOfTheSoundCard) {
  source->clip = Load();
  source->loop = true;
  source->Play();
  ASSERT_TRUE(RunUntil([&] { return Loudness() > 0; }));
  const std::string other = folder.path + "/other";
  setenv("SDL_DISKAUDIOFILE", (other + "/heard.raw").c_str(), true);
  Speaker::Current().Reopen();
  RunSeconds(3);
  std::filesystem::create_directory(other);
  RunSeconds(3);
  EXPECT_GT(Loudness(), 0);
}

TEST_F(SoundCard, TheSameSoundTwiceInAMomentIsNoLouder) {
  const Ref<SoundClip> clip = Load();
  source->PlayOneShot(clip);
  source->PlayOneShot(clip);
  float loudest = 0;  // Of all, as the sound may be over before this thread has its turn.
  EXPECT_TRUE(RunUntil([&] {
    Loudness();
    return (loudest = std::ranges::max(Played())) > 0;
  }));
  EXPECT_NEAR(loudest, 0.125, 0.02);
}

}  // namespace

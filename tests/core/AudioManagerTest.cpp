/*
 * Drives the audio manager through simulated time and checks what can be heard at chosen moments.
 * Each test starts with the first track at full volume and an empty list of heard sounds. Playing
 * gives the volumes of the moment, while heard tells which sounds have begun, so a restart shows
 * even when the volume looks right. The expected volumes rest on a fade of one second out and one
 * second in.
 */
#include "core/AudioManager.h"
#include "core/settings/SaveData.h"
#include "engine/device/AudioSource.h"
#include "engine/device/SoundClip.h"
#include "tests/support/ClientTest.h"

namespace {

using testing::FloatNear;
using testing::Pair;

constexpr char First[] = "Sound/BGM/KX_BGM_02";
constexpr char Second[] = "Sound/BGM/KX_BGM_06";
constexpr char Third[] = "Sound/BGM/KX_BGM_10";

// 0.06 leaves room for a fade to be a few frames off.
auto At(const char* name, float volume) { return Pair(name, FloatNear(volume, 0.06f)); }

class AudioManagerTest : public ClientTest {
 protected:
  AudioManagerTest() {
    audio->PlayBGM(First);
    // Longer than a whole change of track, so no test starts in the middle of a fade.
    RunSeconds(2.5f);
    heard.clear();
  }

  // What can be heard of music and loops, with its volume.
  std::map<std::string, float> Playing() {
    std::map<std::string, float> playing;
    for (const Ref<AudioSource>& source : audio->object->GetAllBelow<AudioSource>()) {
      // Keyed by clip name, so two sources with one clip count once, and the map's order is that
      // of the names. A source at volume 0 is left out even if it runs.
      if (source->clip && source->IsPlaying() && source->volume > 0) playing[source->clip->name] = source->volume;
    }
    return playing;
  }
  size_t SourceCount() { return audio->object->GetAllBelow<AudioSource>().size(); }

  Ref<AudioManager> audio = AudioManager::Instance();
};

TEST_F(AudioManagerTest, OneTrackFadesOutAndThenTheNextInEvenInAPausedGame) {
  app.clock.timeScale = 0;
  // Asking for the track that already plays must not start it again.
  audio->PlayBGM(First);
  audio->PlayBGM(Second);
  RunSeconds(0.5f);
  // Half a second into the fade-out the next track is still silent. At 1.5 seconds it is halfway
  // in.
  EXPECT_THAT(Playing(), ElementsAre(At("KX_BGM_02", 0.5f)));
  RunSeconds(1);
  EXPECT_THAT(Playing(), ElementsAre(At("KX_BGM_06", 0.5f)));
  // Asked for again during its own fade-in, the track goes on to full volume and is heard to begin
  // only once.
  audio->PlayBGM(Second);
  RunSeconds(1);
  EXPECT_THAT(Playing(), ElementsAre(At("KX_BGM_06", 1)));
  EXPECT_THAT(heard, ElementsAre("KX_BGM_06"));
}

TEST_F(AudioManagerTest, AnOverlapPlaysBoth) {
  audio->PlayBGM(Second, 1, AudioManager::BGMType::Main, AudioManager::FadeType::Overlap);
  RunSeconds(0.3f);
  EXPECT_THAT(Playing(), ElementsAre(At("KX_BGM_02", 0.7f), At("KX_BGM_06", 0.3f)));
}

TEST_F(AudioManagerTest, AChangeDuringAFadeGoesOnFromWhatIsHeard) {
  audio->PlayBGM(Second);
  RunSeconds(0.4f);
  audio->PlayBGM(Third);
  RunSeconds(0.3f);
  // The first track had sunk to 0.6 when the third was asked for, and 0.3 seconds later it is at
  // 0.3. A fade begun anew from full volume would be at 0.7. The second track never begins.
  EXPECT_THAT(Playing(), ElementsAre(At("KX_BGM_02", 0.3f)));
  RunSeconds(2);
  EXPECT_THAT(Playing(), ElementsAre(At("KX_BGM_10", 1)));
  EXPECT_THAT(heard, ElementsAre("KX_BGM_10"));
}

TEST_F(AudioManagerTest, MusicComesBackWheneverItWasPaused) {
  // The pauses fall into the fade-out, the fade-in and steady play. In the first case the new
  // track has not begun yet, but it is still the one that comes back.
  const std::tuple<const char*, float, const char*> cases[] = {
      {Second, 0.5f, "KX_BGM_06"}, {Third, 1.5f, "KX_BGM_10"}, {First, 3, "KX_BGM_02"}};
  for (auto [track, pauseAfter, name] : cases) {
    audio->PlayBGM(track);
    RunSeconds(pauseAfter);
    audio->PauseBGM();
    RunSeconds(3);
    EXPECT_THAT(Playing(), IsEmpty());
    audio->ResumeBGM();
    RunSeconds(3);
    EXPECT_THAT(Playing(), ElementsAre(At(name, 1)));
  }
}

TEST_F(AudioManagerTest, ATrackAskedForWhileMutedPlaysOnceTheMusicIsOnAgain) {
  SaveData::Instance()->SetBGMVolume(false);
  audio->PlayBGM(Second);
  // Resuming must not get round the setting. The track is only remembered, for LastBGMPlay to
  // start later.
  audio->ResumeBGM();
  RunSeconds(3);
  EXPECT_THAT(Playing(), IsEmpty());

  SaveData::Instance()->SetBGMVolume(true);
  audio->LastBGMPlay();
  RunSeconds(3);
  EXPECT_THAT(Playing(), ElementsAre(At("KX_BGM_06", 1)));
}

TEST_F(AudioManagerTest, AMissingTrackLeavesTheOldOnePlaying) {
  ExpectError("BGM load failed: Elsewhere/Nothing.");
  audio->PlayBGM("Elsewhere/Nothing");
  RunSeconds(3);
  EXPECT_THAT(Playing(), ElementsAre(At("KX_BGM_02", 1)));
}

TEST_F(AudioManagerTest, EffectsShareSourcesAndMutingSparesLoops) {
  ExpectError("There is no sound \"Elsewhere/Nothing\"");
  size_t before = SourceCount();
  for (int round = 0; round < 2; ++round) {
    for (int i = 0; i < 4; ++i) audio->PlayUINormalClk();
    audio->PlaySFX("Elsewhere/Nothing");
    // Lets the clicks end before the next round, which can then use their source again.
    RunSeconds(2);
  }
  EXPECT_EQ(heard.size(), 8u);
  // Eight clicks in two rounds add a single source, and the sound that does not exist leaves none
  // behind.
  EXPECT_EQ(SourceCount(), before + 1);

  Ref<AudioSource> ticking = audio->PlayLoop("Sound/FX/07_SFX_Ball");
  audio->SetMuteSFX(true);
  audio->PlayUIConfirmClk();
  // The loop is still the last sound to have begun, so the click was not played.
  EXPECT_EQ(heard.back(), "07_SFX_Ball");
  EXPECT_TRUE(ticking->IsPlaying());
  audio->StopNDestroyLoop(ticking);
  RunFrames();
  audio->PlayLastLoopSound();
  // What is left is the music: a loop that was stopped and destroyed is not brought back as the
  // last one.
  EXPECT_EQ(Playing().size(), 1u);
}

TEST_F(AudioManagerTest, ATimedEffectLoopsForItsTimeUnlessMutedMeanwhile) {
  constexpr char Click[] = "Sound/FX/UI_Common_ButtonAll";
  // Pausing the music leaves only the effect in Playing.
  audio->PauseBGM();
  // Lasts 3 seconds after a delay of 1, at half volume: silent at 0.9, heard at 3.9 and over by
  // 4.2.
  audio->PlaySFXTime(Click, 3, 1, 0.5f);
  RunSeconds(0.9f);
  EXPECT_THAT(Playing(), IsEmpty());
  RunSeconds(3);
  EXPECT_THAT(Playing(), ElementsAre(At("UI_Common_ButtonAll", 0.5f)));
  RunSeconds(0.3f);
  EXPECT_THAT(Playing(), IsEmpty());

  audio->PlaySFXTime(Click, 3, 1);
  // Muted during the delay, the effect does not begin when its time comes.
  audio->SetMuteSFX(true);
  RunSeconds(2);
  EXPECT_THAT(Playing(), IsEmpty());
}

TEST_F(AudioManagerTest, AVoiceOutlastsMutingButNoneBeginsWhileMuted) {
  auto sounding = [&] {
    // Counts running sources whatever their volume, so a voice that was only turned down would
    // still count.
    return std::ranges::count_if(audio->object->GetAllBelow<AudioSource>(), [](auto& one) { return one->IsPlaying(); });
  };
  audio->PauseBGM();
  audio->PlayVoice("Sound/FX/07_SFX_Strike");
  audio->SetMuteSFX(true);
  audio->PlayVoice("Sound/FX/07_SFX_Ball");
  EXPECT_THAT(heard, ElementsAre("07_SFX_Strike"));
  EXPECT_EQ(sounding(), 1);
  audio->StopVoice();
  EXPECT_EQ(sounding(), 0);
}

TEST_F(AudioManagerTest, IndexesOutlastTheReleaseOfOtherClips) {
  audio->LoadSFX();
  int last = audio->GetCacheIndex("Sound/FX/07_effect_batted ball_critical");
  EXPECT_EQ(last, 27) << "every sound of a match has loaded";

  // Between these two calls the clips still needed are named again; the others are released.
  audio->PrepareDestroyClips();
  audio->AddClip("Sound/FX/07_effect_batted ball_critical");
  audio->DestroyUnnecessaryClips();
  // Index 0 now belongs to a released clip, and -1 and 99 are out of range: all three stay silent.
  // The last clip keeps its index instead of moving up.
  for (int index : {0, last, -1, 99}) audio->PlaySFX(index);
  EXPECT_THAT(heard, ElementsAre("07_effect_batted ball_critical"));
}

}  // namespace

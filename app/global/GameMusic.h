// The music of matches, and its pause around an advert.
#pragma once

struct GameMusic {
  static void PlayMatchBgm();   // On the way into a match.
  static void PlayInGameBgm();  // While it is played.
  static void PauseBGM();
  static void ResumeBGM();
};

// Not called by the game: FirstLogin, SetFirstLogin, ReviewCount, SetReviewCount.
// Small things that the phone's store keeps from one start to the next.
#pragma once

struct StoredSettings {
  static bool EmoticonMute();
  static void SetEmoticonMute(bool mute);
  static bool EmoticonOpen();
  static void SetEmoticonOpen(bool open);
  static int FirstLogin();  // -1 until it is set.
  static void SetFirstLogin(int firstLogin);
  static int ReviewCount();
  static void SetReviewCount(int reviewCount);
};

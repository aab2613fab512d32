/*
 * Keeps a few small values as integers in the device's store, each under a key that its getter and
 * setter share. A getter supplies the value for a key that is not set yet.
 */
#include "app/global/StoredSettings.h"

#include "engine/device/Store.h"

namespace {

// Saved values are found by these strings alone: after a change of key, the getter falls back to
// its default.
constexpr char EmoticonMuteKey[] = "emoticonMute";
constexpr char EmoticonOpenKey[] = "emoticonOpen";
constexpr char FirstLoginKey[] = "AccountId_firstLogin";
constexpr char ReviewCountKey[] = "reviewCount";

}  // namespace

bool StoredSettings::EmoticonMute() { return Store::Current().GetInt(EmoticonMuteKey, 0) == 1; }
void StoredSettings::SetEmoticonMute(bool mute) { Store::Current().SetInt(EmoticonMuteKey, mute); }
// Unset reads as 1, so this flag starts true, while the mute flag starts false.
bool StoredSettings::EmoticonOpen() { return Store::Current().GetInt(EmoticonOpenKey, 1) == 1; }
void StoredSettings::SetEmoticonOpen(bool open) { Store::Current().SetInt(EmoticonOpenKey, open); }
int StoredSettings::FirstLogin() { return Store::Current().GetInt(FirstLoginKey, -1); }
void StoredSettings::SetFirstLogin(int firstLogin) { Store::Current().SetInt(FirstLoginKey, firstLogin); }
int StoredSettings::ReviewCount() { return Store::Current().GetInt(ReviewCountKey, 0); }
void StoredSettings::SetReviewCount(int reviewCount) { Store::Current().SetInt(ReviewCountKey, reviewCount); }

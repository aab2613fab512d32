/*
 * Plays match sounds by their short names, and passes vibrations on only while the saved setting
 * allows.
 */
#include "match/control/Feel.h"

#include "core/AudioManager.h"
#include "core/settings/SaveData.h"

void PlayEffect(std::string_view name) { AudioManager::Instance()->PlaySFX("Sound/FX/" + std::string(name)); }

void Vibrate(Phone::Impact impact) {
  if (SaveData::Instance()->Vibration()) Phone::System::Current().Vibrate(impact);
}

/*
 * Holds the player's options in memory and writes each change through to the device store.
 * Initialize reads the stored values into the fields; after that the getters read fields alone,
 * and the setters go through Change, which compares, assigns and stores. The two volume setters
 * also use the result of Change to decide whether AudioManager must be told.
 */
#include "core/settings/SaveData.h"

#include "core/AudioManager.h"
#include "engine/base/Strings.h"
#include "engine/device/Store.h"

namespace {

using Key = SaveData::Key;

// Booleans are stored as words. A text that is neither word, such as "1", counts as absent.
bool Load(Key key, bool absent) {
  std::string text = Store::Current().GetText(ToText(key));
  if (EqualsIgnoringCase(text, "True")) return true;
  if (EqualsIgnoringCase(text, "False")) return false;
  return absent;
}

// Serves enums and plain integers. The stored number is not checked against the enum's range.
template <class T>
T Load(Key key, T absent) {
  return static_cast<T>(Store::Current().GetInt(ToText(key), static_cast<int32_t>(absent)));
}

// False if the field holds that value already.
template <class T>
bool Change(Key key, T& field, T value) {
  // Stopping here spares a store write and, through the result, a needless call to the audio
  // manager.
  if (field == value) return false;
  field = value;
  // Must write the form that the Load for the same type reads: words for bool, a number for the
  // rest.
  if constexpr (std::is_same_v<T, bool>) {
    Store::Current().SetText(ToText(key), value ? "True" : "False");
  } else {
    Store::Current().SetInt(ToText(key), static_cast<int32_t>(value));
  }
  return true;
}

}  // namespace

void SaveData::Initialize() {
  // Goes through the setter so that a stored "False" also mutes. The field starts as true, so a
  // stored or absent true changes nothing.
  SetBGMVolume(Load(Key::BGMVolumeB, true));
  SetSFXVolume(Load(Key::SFXVolumeB, true));
  vibration = Load(Key::Vibration, true);
  push = Load(Key::Push, true);
  languge = Load(Key::GameLanguge, GameLanguge::English);
  graphic = Load(Key::Graphics, GraphicsOption::None);
  frameOption = Load(Key::FrameOption, FrameOption::FPS30);
  OperatationType = Load(Key::Operation, E_OPERATIONTYPE::TOUCHDRAG);
  // The field starts as false, so on a first run the default of true counts as a change and is
  // written to the store.
  SetTutorialBoxQuick(Load(Key::Tutorial_BoxQuick, true));
  confrontationScheduleId = Load(Key::ConfrontationScheduleId, -1);
}

// Caps the number at the last option: a stored 5 reads as Low (2), while None (-1) passes
// unchanged.
GraphicsOption SaveData::Graphic() const { return std::min(graphic, GraphicsOption::Low); }

void SaveData::SetBGMVolume(bool on) {
  if (Change(Key::BGMVolumeB, bgmVolume, on)) AudioManager::Instance()->SetMuteBGM(!on);
}

void SaveData::SetSFXVolume(bool on) {
  if (Change(Key::SFXVolumeB, sfxVolume, on)) AudioManager::Instance()->SetMuteSFX(!on);
}

void SaveData::SetVibration(bool on) { Change(Key::Vibration, vibration, on); }
void SaveData::SetPush(bool on) { Change(Key::Push, push, on); }
void SaveData::SetLanguge(GameLanguge language) { Change(Key::GameLanguge, languge, language); }
void SaveData::SetGraphic(GraphicsOption option) { Change(Key::Graphics, graphic, option); }
void SaveData::SetGameFrame(FrameOption option) { Change(Key::FrameOption, frameOption, option); }
void SaveData::SetOperation(E_OPERATIONTYPE type) { Change(Key::Operation, OperatationType, type); }
void SaveData::SetTutorialBoxQuick(bool on) { Change(Key::Tutorial_BoxQuick, tutorialQuick, on); }
void SaveData::SetConfrontationScheduleId(int id) { Change(Key::ConfrontationScheduleId, confrontationScheduleId, id); }

// The player's settings on this device. Each is kept in the store under the name of its Key.
#pragma once

#include "core/Singleton.h"
#include "engine/base/Enum.h"

ENUM(GameLanguge, int32_t, Korea, English)
ENUM(GraphicsOption, int32_t, None = -1, High, Medium, Low)
ENUM(FrameOption, int32_t, FPS30, FPS60, FPS120)
ENUM(E_OPERATIONTYPE, int32_t, TOUCHDRAG, TWOHAND, MAX)

class SaveData : public BaseSingleton<SaveData> {
 public:
  ENUM_IN_CLASS(Key, int32_t, BGMVolumeB, SFXVolumeB, Vibration, Push, GameLanguge, Graphics, FrameOption, Audience,
                Operation, Push_Box, Push_MyLeague, Push_WorldLeague, Tutorial_BoxQuick, ConfrontationScheduleId)

  bool BGMVolume() const { return bgmVolume; }
  bool SFXVolume() const { return sfxVolume; }
  bool Vibration() const { return vibration; }
  bool Push() const { return push; }
  GameLanguge Languge() const { return languge; }
  GraphicsOption Graphic() const;  // None until one has been chosen.
  FrameOption GameFrame() const { return frameOption; }
  E_OPERATIONTYPE Operation() const { return OperatationType; }
  bool TutorialBoxQuick() const { return tutorialQuick; }
  int ConfrontationScheduleId() const { return confrontationScheduleId; }  // The last one that the player has seen.

  // Only a change is stored. The first two also mute or unmute.
  void SetBGMVolume(bool on);
  void SetSFXVolume(bool on);
  void SetVibration(bool on);
  void SetPush(bool on);
  void SetLanguge(GameLanguge language);
  void SetGraphic(GraphicsOption option);
  void SetGameFrame(FrameOption option);
  void SetOperation(E_OPERATIONTYPE type);
  void SetTutorialBoxQuick(bool on);
  void SetConfrontationScheduleId(int id);

 private:
  void Initialize() override;

  bool bgmVolume = true;
  bool sfxVolume = true;
  bool vibration = false;
  bool push = false;
  GameLanguge languge{};
  GraphicsOption graphic{};
  FrameOption frameOption{};
  E_OPERATIONTYPE OperatationType{};
  bool tutorialQuick = false;
  int confrontationScheduleId = 0;
};

// One side of a real-time match, before and after it: its figure, its owner's plate, and what it says. Its style is
// MatchCard; each part may be left out.
#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Animator;
class BattleMatchWinningStreakUI;
class BattleTeamData;
class Label;
class NumberUI;
class PhotoUI;
class Texture;
class UIModelView;
class UserPlayerData;

class BattleMatchUser : public Screen {
 public:
  // None is the search, and Out a player who has left.
  ENUM_IN_CLASS(State, int32_t, None, Idle, Ready, Win, Lose, Draw, Out)

  // Before a search and before a result.
  void Init();
  // Win, Lose and Draw read the match's result.
  void ChangeState(State newState, const Ref<BattleTeamData>& team, bool my);
  void SetSpeech(const std::string& text);
  void SetWinningStreak(int before, int current);

  // The stock photos spin until a side is chosen. Then they finish their round and stop on its photo, and `end` is
  // told.
  void PhotoScrollStart();
  void PhotoScrollStop();
  void SetPhotoList();
  void PhotoScrollSelectAni(const Ref<BattleTeamData>& team, Action<bool> end);

  // Asks for a rematch, or accepts one that the other side has asked for.
  void Rematch(bool oppRematch);
  bool GetRematch() const { return rematch; }

  // Where won gold flies to.
  Vec3 GetGoldPosition() const;

  State state = State::None;

 protected:
  void Fill(Layout& layout) override;

  // For a card that shows another kind of side.
  virtual Ref<UserPlayerData> FaceOf(const BattleTeamData& team) const;
  virtual void SettingInfo(const BattleTeamData& team);

  Ref<NumberUI> ovr;
  Ref<PhotoUI> photo;

 private:
  void OnHide() override { RemoveCharacter(); }

  void PhotoScrollEvent();
  void LoadCharacter();
  void Pose();
  void RemoveCharacter();
  void ShowResult(bool my);

  Ref<UIModelView> modelView;
  Ref<SceneObject> emptyCharacter, info, flagFrame, photoList, speech, boxFull, effWin, effDefeat;
  Ref<Label> nickname, clubname, speechLabel, Wait, starCount, Trophy;
  Ref<Animator> photoScroll, resultText;
  Ref<Texture> globalRankIcon, Logo;
  Ref<BattleMatchWinningStreakUI> winningStreak;
  int taunts = 15;  // It picks among the first so many.

  Ref<BattleTeamData> teamData;
  Ref<SceneObject> charObj;
  bool scrollSelect = false, scrollEndAni = false;
  Held<bool> scrollEnd{this};
  bool rematch = false;
};

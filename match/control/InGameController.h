// Not called by the game: HitByPitched.
// The controller of the match scene. It holds the mode's rule, the play states and everything around the plate, and
// leads each turn, which is one pitch, from the batter's stance to the count. See match/README.md.
#pragma once

#include <array>
#include <vector>

#include "app/scenes/ControllerBase.h"
#include "core/settings/SaveData.h"
#include "match/MatchEvents.h"
#include "match/character/CharacterLoader.h"
#include "match/control/CurrentPitch.h"
#include "model/match/PlayData.h"
#include "protocol/battle/BattleCommon.h"

class BallPointPool;
class BallPointZoom;
class Batter;
class BuntCursor;
class Catcher;
class DefenceManager;
class HitCursor;
class InGameAIManager;
class InGameGoPool;
class InGameRule;
class InGameStateBase;
class MainCamera;
class MissMark;
class PitchCursor;
class Pitcher;
class PitchingBallControl;
class Referee;
class StrikeZone;
class SwingModel;
class UIInGame;

namespace Zez {
struct Item;
}

class InGameController : public ControllerBase {
 public:
  ENUM_IN_CLASS(State, int32_t, TeamPreview, PitcherView, DefenseView, BatterView, GameResult, RunnerView,
                SimulationView, None)

  // Absent outside the match scene.
  static const Ref<InGameController>& Instance();
  // The tutorial teaches the one for one hand.
  static E_OPERATIONTYPE GetOperationType();

  // The play states. A mode may leave some out: then there is none, and nobody hears the events.
  void PutState(State slot, const Ref<InGameStateBase>& state) { states.at(+slot) = state; }
  Ref<InGameStateBase> InGameState() const { return m_state == State::None ? nullptr : states.at(+m_state); }
  void SetState(State next);
  bool IsAtThePlate() const { return m_state == State::PitcherView || m_state == State::BatterView; }
  // To the view of the user's side.
  void OnGameStart();
  void PitcherViewBaseCameraSet();
  void PlayResultBgm();

  // The players' figures. A runner is found by the base that he stands on.
  void CharacterSetting(CharacterLoadType type);
  void SetPlateCharacters();
  Ref<SceneObject> GetNowPitcherObject() const;
  Ref<SceneObject> GetBatterObject(int battingOrder) const;
  Ref<SceneObject> GetNowBatterObject() const;
  Ref<SceneObject> GetRunnerObject(int base) const;
  Ref<SceneObject> GetDefenderObject(DefencePosition position) const;
  void HidePlayers();
  // At the end. The picture cuts to the park, for nobody is left where the play was.
  void EmptyTheField();
  // After a cut: whoever is in the picture has stood there all along.
  void SettlePlayers();

  // Behind the loading screen, one a frame (InGameLoading.cpp).
  void LoadStadium();
  void LoadUI();
  void LoadObject();
  void LoadPlayer();
  void LoadDefence();
  void LoadEffect();
  void LoadReferee();
  // "Toota" is the duel of pitcher and batter.
  void TooTaInit();
  void TootaHide();

  // One turn, in its order (TurnFlow.cpp). The play states call these.
  void BatterBoxSet();
  void BattingReady();
  void TurnStart();
  void SetMissBall();
  void OnPitchingBallEnd();
  void SetPlayResult();
  void OnPlayResultEnd();
  // Once the battle server has closed the turn.
  void GoOnAfterTurn(bool isCorrected);
  void NextCoStart() { Start(NextSequence()); }
  void BaseOnBalls();
  void HitByPitched();
  // Those that the user has ticked, on the side that he has played in it.
  List<Ref<Zez::Item>> ItemsOfThisTurn() const;
  // Reports the items that were used on this pitch. The next one waits for the answer.
  void CheckSingleConsumableItemUse();

  // The computer's pitch.
  void AI_Pitching();
  void Bot_Pitching();  // Down the middle: a four-seam, unless the match bans it.

  // Pitcher changes.
  void ChangePitcher(int basicId);
  void ChangePitcherSelected(int basicId);
  void AIChangePitcher(bool isPvP) { Start(Co_AIChangePitcher(isPvP)); }

  // What a battle connection reports.
  void OnReadyAll();
  void OnOppornentReady();
  void OppornentDisconnect();
  // Sends once, and waits that long at most for `receive`.
  Running SendSyncProtocol(Action<> send, float seconds);

  State m_state = State::None;
  MatchEvents events;
  Ref<InGameRule> Rule;
  Ref<InGameAIManager> AIManager;
  bool UserAutoClk = false;  // The auto-play button. It takes effect between pitches.

  // This turn.
  CurrentPitch pitch;
  Ref<SwingModel> swing;
  std::vector<ZezBattleCommon::ApplySkill> sendSkillIds;
  bool stealFlag = false;  // A steal is being played out.
  bool receive = false;    // The battle server has answered.
  int turnEndCount = 0;    // Of its relays.

  // Around the plate.
  Ref<Pitcher> pitcher;
  Ref<Batter> batter;
  Ref<Catcher> catcher;
  Ref<Referee> m_referee;
  Ref<StrikeZone> strikeZone;
  Ref<PitchingBallControl> pitchingBall;
  Ref<PitchCursor> pitchCursor;
  Ref<HitCursor> hitCursor;
  Ref<BuntCursor> buntCursor;
  Ref<BallPointPool> ballPointPool;
  Ref<BallPointZoom> ballPointZoom;
  Ref<MissMark> missMark;

  Ref<DefenceManager> m_defenceMgr;
  Ref<UIInGame> uiInGame;
  Ref<InGameGoPool> inGameGoPool;
  Ref<MainCamera> mainCamera;
  Ref<SceneObject> runnerCamera;  // Films the bases between the halves.

  // How long the camera stays on a new batter who walks in, and on one who stands in the box already.
  float enterTime = 3, standingTime = 2.5f;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void ControlStart() override;
  void ControlEnd() override;

  Sequence NextSequence();
  Sequence StrikeOutSequence();
  void StrikeOut();
  bool StartSteal();
  Sequence Co_AIChangePitcher(bool isPvP);
  Sequence SendSequence(Pending<> send, float seconds);

  std::array<Ref<InGameStateBase>, static_cast<size_t>(State::None)> states;
  // By position from P to DH, then the three relievers.
  BySide<std::vector<Ref<SceneObject>>> playerObjects;
  bool chekConsumableItemUse = false;
};

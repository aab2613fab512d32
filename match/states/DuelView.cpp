#include "match/states/DuelView.h"

#include "core/FilePathDefines.h"
#include "core/common/Chance.h"
#include "core/settings/ResourceManager.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/actors/Catcher.h"
#include "match/actors/Referee.h"
#include "match/batting/HitCursor.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/BallPointPool.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/StrikeZone.h"
#include "match/skills/InGameSkillManager.h"
#include "model/cards/UserBatterData.h"

namespace {

struct EntranceShots {
  VirCamType firstOfWalking, standing, legendWalking, legendStanding;
};

constexpr int WalkingShots = 3;
constexpr EntranceShots OfRightHander{VirCamType::Effect_BatterEnter_L1, VirCamType::Effect_GameStartBatterL,
                                      VirCamType::Effect_Batter_Enter_Legend_Left,
                                      VirCamType::Effect_Batter_Start_Legend_Left};
constexpr EntranceShots OfLeftHander{VirCamType::Effect_BatterEnter_R1, VirCamType::Effect_GameStartBatterR,
                                     VirCamType::Effect_Batter_Enter_Legend_Right,
                                     VirCamType::Effect_Batter_Start_Legend_Right};

bool IsLegend(const Batter& batter) { return batter.batterData->rarity == Rarity::Legend; }

VirCamType EntranceShot(const Batter& batter, bool walksIn) {
  const EntranceShots& shots = batter.RightHand ? OfRightHander : OfLeftHander;
  if (IsLegend(batter)) return walksIn ? shots.legendWalking : shots.legendStanding;
  return walksIn ? VirCamType(+shots.firstOfWalking + Common::Rand(0, WalkingShots)) : shots.standing;
}

bool IsOfEntrance(VirCamType shot) {
  using enum VirCamType;
  return (shot >= Effect_BatterEnter_L1 && shot <= Effect_GameStartBatterR) ||
         (shot >= Effect_Batter_Enter_Legend_Left && shot <= Effect_Batter_Start_Legend_Right);
}

}  // namespace

void DuelView::SetScene() {
  InGameController& scene = InGame();
  const VirCamType lastShot = Cameras().CurrentVirtualCamId;
  const bool isNewBatter = Game().m_data.m_nextHitter, walksIn = Game().m_data.startInning[Game().GetHomeAwayAttack()];
  Hud().ScoreShow(!isNewBatter);
  scene.strikeZone->BackSetActive(false);
  scene.strikeZone->SetActive(true);
  scene.SetPlateCharacters();
  scene.pitcher->Stand();
  scene.catcher->Idle(true);
  scene.m_referee->Stand();
  // Although the next turn may be an answer away: nobody is to be seen going back to his place.
  if (isNewBatter) {
    Hud().JudgmentHide();
    if (walksIn) scene.batter->AwaitEntrance();
    scene.catcher->AwaitEntrance();
    Cameras().CameraSet(EntranceShot(*scene.batter, walksIn));
  } else {
    scene.batter->BattingReady();
    LookAtThePlate();
  }
  // Between two pitches of a drill the picture may stay.
  if (Cameras().CurrentVirtualCamId != lastShot) scene.SettlePlayers();
}

void DuelView::TakeAutoPlay() {
  Game().IsUserAutoPlay = InGame().UserAutoClk;
  DefenceHud().SetAutoEnable(true);
}

Sequence DuelView::Co_BatterEntrance() {
  InGameController& scene = InGame();
  scene.CharacterSetting(CharacterLoadType::Batter);
  Hud().InfoSetActive(true);
  scene.BatterBoxSet();
  scene.catcher->Show(true);
  scene.m_referee->Show(true);
  scene.m_referee->Stand();
  scene.hitCursor->EnterBatter();

  Ref<SceneObject> glamour;
  if (IsLegend(*scene.batter))
    glamour = ResourceManager::CreateSceneObject(std::string(FilePathDefines::EFFECT_PATH) + "Eff_LegendCamera", false);
  if (!IsOfEntrance(Cameras().CurrentVirtualCamId)) {
    Cameras().CameraSet(EntranceShot(*scene.batter, scene.batter->isEnter));
    scene.SettlePlayers();
  }
  Hud().StolenBaseShow(false);
  Hud().ScoreShow(false);
  Hud().InfoHide();
  Hud().InfoSetActive(false);
  Hud().BatterEnterShow(true);
  scene.catcher->CatcherStart();
  co_await Seconds(scene.batter->isEnter ? scene.enterTime : scene.standingTime);

  if (glamour) glamour->Destroy();
  Hud().ScoreShow(true);
  Hud().InfoSetActive(true);
  Hud().InfoShow();
  Hud().BatterEnterShow(false);
}

void DuelView::CheckOwnSkills(ApplyTimingType timing) {
  InGame().sendSkillIds = InGameSkillManager::CheckSkill(timing, !IsRealTime());
}

void DuelView::ApplyOtherSkills(ApplyTimingType timing) {
  InGameSkillManager::CheckSkill(timing, true);
  InGameSkillManager::SkillDisplay(AppearTimingType::Appear_Turn_Start);
}

Sequence DuelView::Co_OpenTurn() {
  InGame().BattingReady();
  InGame().TurnStart();
  co_await While([] { return !Game().IsTurnStart; });
}

void DuelView::CallPitch() {
  InGame().SetPlayResult();
  Hud().PlayResultShow(ThePitch().ResultType);
  Hud().SetInfo();
}

void DuelView::ShowPitch() {
  InGame().ballPointPool->ShowSpotMark();
  Hud().BallSpecShow(!InGame().stealFlag);  // The camera has left the plate for a steal.
}

void DuelView::HidePitch() {
  InGame().ballPointPool->HideBallPoint();
  Hud().BallSpecShow(false);
}

// A steal ends its turn itself.
void DuelView::EndTurn() {
  if (!InGame().stealFlag) InGame().OnPlayResultEnd();
}

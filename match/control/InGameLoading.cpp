// How the match scene is put together, behind the loading screen.
#include "app/scenes/LoadingManager.h"
#include "core/common/Chance.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/Open.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/actors/Catcher.h"
#include "match/actors/Referee.h"
#include "match/batting/BuntCursor.h"
#include "match/batting/HitCursor.h"
#include "match/control/InGameController.h"
#include "match/control/InGameRandom.h"
#include "match/control/InGameString.h"
#include "match/effects/InGameGoPool.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/BallPointPool.h"
#include "match/pitch/BallPointZoom.h"
#include "match/pitch/MissMark.h"
#include "match/pitch/PitchCursor.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "model/team/BattleTeamData.h"
#include "tables/economy/UniformTables.h"
#include "tables/match/StadiumTables.h"

namespace {

constexpr Vec3 UmpiresPlace{0, 0, -3.5f};
constexpr int MostSeeds = 100000;

template <class T>
Ref<T> Create(std::string_view path) {
  return ResourceManager::CreateSceneObject(path, false)->Get<T>();
}

Ref<SceneObject> HiddenFigure(HomeAway side, DefencePosition position, const UserPlayerData& card) {
  const int uniform = Game().GetTeam(side)->currentUniform->UniformBasicId;
  const Ref<SceneObject> model = CharacterLoader::LoadCharacter(position, card, side, uniform, true);
  // Stays out of sight until it is given something to do; at the plate TakeRole shows it.
  model->Hide();
  return model;
}

}  // namespace

void InGameController::LoadStadium() {
  // Additive keeps the match scene in place while the stadium is loaded beside it. Start only sets
  // the load going, so it may still be running when this returns.
  Start(
      ResourceManager::LoadStadiumScene(Game().m_data.m_currentStadium->StadiumResourceName, LoadSceneMode::Additive));
}

void InGameController::LoadUI() {
  uiInGame = Open<UIInGame>({.path = InGameString::UIInGame, .layer = UIPanelName::Default});
  uiInGame->BaseUILoad();
  m_defenceMgr->m_defenceUI = Open<DefenceUI>({.path = InGameString::DefenceUI, .layer = UIPanelName::Default});
}

void InGameController::LoadObject() {
  strikeZone = Create<StrikeZone>(InGameString::StrikeZone);
  hitCursor = Create<HitCursor>(InGameString::HitCursor);
  pitchingBall = Create<PitchingBallControl>(InGameString::PitchingBall);
  // The pool is not created from a layout: its object is made bare and gets the component here,
  // while the others bring theirs along.
  ballPointPool = SceneObject::Make(InGameString::BallPointPool)->Add<BallPointPool>();
  ballPointPool->Load();
  pitchCursor = Create<PitchCursor>(InGameString::PitchCursor);
  ballPointZoom = Create<BallPointZoom>(InGameString::BallPointZoom);
  missMark = Create<MissMark>(InGameString::MissMark);
  buntCursor = Create<BuntCursor>(InGameString::BuntCursor);
}

void InGameController::LoadPlayer() {
  // The order of the pushes is the index that the lookups use: the starter at 0, so P must be
  // number 0, then C to DH by number, then the relievers. Everything is appended, so a second run
  // would leave another set behind the first.
  for (HomeAway side : BothSides) {
    const BattleTeamData& team = *Game().GetTeam(side);
    std::vector<Ref<SceneObject>>& models = playerObjects[side];
    // The starter, also in a match that is rejoined with a reliever on the mound.
    models.push_back(HiddenFigure(side, DefencePosition::P, *team.GetCurrentStartPitcher()));
    // Counts through the enum's numbers, so a position added between C and DH gets a figure too,
    // and the relievers move up together with FirstRelieverModel.
    for (int number = +DefencePosition::C; number <= +DefencePosition::DH; ++number) {
      const auto position = DefencePosition(number);
      models.push_back(HiddenFigure(side, position, *team.CurrentHitterDefence(position)));
    }
    // A reliever is loaded for P as well, but his figure follows DH: order 0 lands on
    // FirstRelieverModel.
    for (int order = 0; order < CommonDefine::RELAYPITMAX; ++order)
      models.push_back(HiddenFigure(side, DefencePosition::P, *team.CurrentRelayPitcherFromOrder(order)));
  }
}

void InGameController::LoadDefence() { m_defenceMgr->Init(); }

void InGameController::LoadEffect() {
  LoadingManager::Instance()->waitingStep = true;
  inGameGoPool = Create<InGameGoPool>(InGameString::InGameGOPool);
  inGameGoPool->Load();
}

void InGameController::LoadReferee() {
  m_referee = Create<Referee>(InGameString::Referee);
  m_referee->SetPosition(UmpiresPlace);
}

void InGameController::TooTaInit() {
  // Comes before the members' Init, so that a draw made there already belongs to this match's
  // sequence. The seed is drawn from elsewhere, because the same seed would repeat the same match
  // of draws.
  InGameRandom::InitRandom(Common::Rand(1, MostSeeds));
  // Pitcher, batter and catcher are set by CharacterSetting, the rest by LoadUI and LoadObject.
  // All that must come first, for each entry is used without a check.
  const Ref<InGameMember> members[] = {uiInGame,      pitcher,     batter,  strikeZone,    hitCursor, pitchingBall,
                                       ballPointPool, pitchCursor, catcher, ballPointZoom, missMark,  buntCursor};
  for (const Ref<InGameMember>& member : members) member->Init();
}

void InGameController::TootaHide() {
  hitCursor->Show(false);
  pitchCursor->Hide();
  ballPointZoom->object->Hide();
  strikeZone->SetActive(false);
}

// When and how an applied skill is shown.
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/cameras/MainCamera.h"
#include "match/cameras/ShotScripts.h"
#include "match/character/CharacterManager.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/RunnerScreen.h"
#include "match/hud/UIInGame.h"
#include "match/hud/skills/InGameSkillAlert.h"
#include "match/hud/skills/InGameSkillIcon.h"
#include "match/hud/skills/UISkillTexts.h"
#include "match/pitch/Pitcher.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "match/skills/InGameSkillManager.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace InGameSkillManager {
namespace {

// An applied skill on the card that it lies on.
struct Showing {
  Ref<InGameSkill> skill;
  Row<QuintaroTable::SkillBasic> kind;
  Ref<UserPlayerData> card;
  PlayerType playerType;
};

const STRunner* RunnerWith(const Ref<UserPlayerData>& card) {
  for (const STRunner& runner : Runners().All()) {
    if (runner.batter.Get() == card.Get()) return &runner;
  }
  return nullptr;
}

bool IsMine(const InGameSkill& skill) { return skill.masterHomeAway == Game().m_data.m_myHomeAway; }
bool IsUp(const Ref<UserPlayerData>& card) { return card.Get() == Game().GetNowHitter().Get(); }

// Whether its owner has the role in which it shows.
bool AppearConditionCheck(const InGameSkill& skill, AppearConditionType role) {
  const Ref<UserPlayerData> owner = skill.master.Lock();
  const bool attacks = skill.masterHomeAway == Game().GetHomeAwayAttack();
  switch (role) {
    case AppearConditionType::AppearC_Batter: return attacks && IsUp(owner);
    case AppearConditionType::AppearC_Runner: return attacks && RunnerWith(owner);
    case AppearConditionType::AppearC_Defender: return !attacks;
    case AppearConditionType::AppearC_Pitcher: return !attacks && owner.Get() == Game().GetNowPitcher().Get();
    default: return false;
  }
}

bool DisplayCheck(const Showing& showing, AppearTimingType timing) {
  const QuintaroTable::SkillBasic& kind = *showing.kind;
  if (kind.AppearTimingEnumId != +timing) return false;
  // In those plays the batter is among the runners, but does not run.
  if (Defence().IsRunnerBeingPlayed() && kind.SkillType == +SkillType::ST_BaseRunning && IsUp(showing.card))
    return false;
  return AppearConditionCheck(*showing.skill, AppearConditionType(kind.AppearConditionEnumId)) &&
         (kind.OpponentVisible || IsMine(*showing.skill));
}

// A boost's icon stands over its owner, a penalty's over whom it weakens.
void ShowIcon(const Showing& showing) {
  const InGameSkill& skill = *showing.skill;
  const bool weakens = showing.kind->ApplyType;
  const Ref<SceneObject> model = weakens ? GetPlayerObject(showing.playerType, showing.card)
                                         : GetPlayerObject(skill.masterType, skill.master.Lock());
  if (!model) return;
  CharacterManager& figure = *model->Get<CharacterManager>();
  if (weakens) {
    figure.SetDebuffSkillIcon(skill.skill->SkillId);
  } else {
    figure.SetSkillIcon(skill.skill->SkillId);
  }
}

// The user's own abilities and penalties get the board. All else gets a banner, and an icon unless it is an ability.
void Announce(const Showing& showing) {
  const QuintaroTable::SkillBasic& kind = *showing.kind;
  const bool isPlain = kind.SkillGroup == 0;
  if (!isPlain && IsMine(*showing.skill)) return Hud().skillAlert->Add(showing.skill, kind.AppeardelayTime);
  Hud().skillTexts->SetSkillText(showing.skill, showing.playerType, kind.AppeardelayTime);
  if (isPlain || kind.ApplyType) ShowIcon(showing);
}

void ShowAura(const Ref<SceneObject>& model, const QuintaroTable::SkillBasic& kind) {
  const Ref<SceneObject> aura = InGame().inGameGoPool->ShowSkillEffect(model, +kind.SkillGraphicEffectEnumId);
  if (!aura) return;
  if (const auto icon = aura->Get<InGameSkillRcvEffect>()) icon->SetSkillIcon(kind.SkillIcon);
}

void InGameSkillEffectSet(const Showing& showing) {
  const QuintaroTable::SkillBasic& kind = *showing.kind;
  if (const Ref<SceneObject> model = GetPlayerObject(showing.playerType, showing.card)) {
    ShowAura(model, kind);
    for (int slot = 0; slot < Runners().Count(); ++slot) {
      if (Runners()[slot].model == model) DefenceHud().RunnerScreen->SetSkillIcon(slot, showing.kind);
    }
  }
  // It goes back to the shot before by itself, and so must not follow another that does.
  if (kind.CameraId != 0 && !Cameras().live->object->Get<CameraZoomEffect>()) {
    Cameras().CameraSet(VirCamType(kind.CameraId));
  }
}

}  // namespace

void SkillDisplay(AppearTimingType timing) {
  for (const SkillOwner& player : PlayersOnTheField()) {
    const bool runs = player.type == PlayerType::Runner;
    const auto type = runs ? PlayerType(+PlayerType::RunnerBatter + RunnerWith(player.card)->currentBase) : player.type;
    SkillDisplaySelf(player.card, timing, type);
  }
}

void SkillDisplaySelf(const Ref<UserPlayerData>& card, AppearTimingType timing, PlayerType playerType) {
  for (const Ref<InGameSkill>& skill : card->applySkill) {
    const Showing showing{skill, Tables().skillBasicTable[skill->skill->SkillBasicId], card, playerType};
    if (!DisplayCheck(showing, timing)) continue;
    Announce(showing);
    InGameSkillEffectSet(showing);
  }
}

Ref<SceneObject> GetPlayerObject(PlayerType playerType, const Ref<UserPlayerData>& card) {
  if (playerType >= PlayerType::C && playerType <= PlayerType::DH)
    return InGame().GetDefenderObject(DefencePosition(+playerType - +PlayerType::Fielder));
  if (playerType > PlayerType::RunnerBatter && playerType <= PlayerType::RunnerBNone)
    return InGame().GetRunnerObject(+playerType - +PlayerType::RunnerBatter);
  switch (playerType) {
    case PlayerType::Batter: return InGame().batter->object;
    case PlayerType::Pitcher: return InGame().pitcher->object;
    case PlayerType::RunnerBatter: return InGame().GetRunnerObject(BattersBox);
    case PlayerType::Runner: return RunnerWith(card) ? RunnerWith(card)->model : nullptr;
    default: return {};
  }
}

}  // namespace InGameSkillManager

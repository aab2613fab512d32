#include "match/character/CharacterManager.h"

#include "core/Collections.h"
#include "core/settings/ResourceManager.h"
#include "engine/base/Format.h"
#include "engine/scene/Layers.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/actors/Catcher.h"
#include "match/character/BetweenSteps.h"
#include "match/character/Mood.h"
#include "match/control/InGameController.h"
#include "match/control/InGameString.h"
#include "match/fielding/FielderAniManager.h"
#include "match/hud/UIInGame.h"
#include "match/hud/skills/InGameSkillIcon.h"
#include "match/pitch/Pitcher.h"
#include "match/running/RunnerAniManager.h"
#include "model/cards/UserPlayerData.h"

namespace {

constexpr int BaseLayer = 0;
constexpr char BaseLayerName[] = "BaseLayer";

bool Runs(CharacterLoadType role) {
  return role == CharacterLoadType::Runner || role == CharacterLoadType::BatterRunner;
}

std::string RenderLayerOf(CharacterLoadType role, DefencePosition position) {
  using enum DefencePosition;
  if (role == CharacterLoadType::Fielder) return position == LF || position == CF || position == RF ? "OF" : "IF";
  return ToText(Runs(role) ? CharacterLoadType::Runner : role);
}

// A figure gets a role's component when it first plays that role. Gives it if it plays now.
template <class Role>
Ref<Role> Cast(SceneObject& model, bool plays) {
  const Ref<Role> role = plays ? model.GetOrAdd<Role>() : model.Get<Role>();
  if (role) role->SetEnabled(plays);
  return plays ? role : nullptr;
}

template <class Actor>
void Begin(const Ref<Actor>& actor, int animLayer) {
  if (!actor) return;
  actor->animLayer = animLayer;
  actor->Init();
}

// As whenever he comes into the picture.
void BeginAnew(const Ref<Component>& part) {
  if (!part) return;
  part->SetEnabled(false);
  part->SetEnabled(true);
}

InGameSkillIcon& OnTheHud(Ref<InGameSkillIcon>& icon, std::string_view layout) {
  if (!icon) icon = ResourceManager::CreateSceneObject(layout, Hud().object, false)->Get<InGameSkillIcon>();
  return *icon;
}

}  // namespace

SCREEN(CharacterManager, Screen, WIDGETS(figure, anim, FaceAnim))

void CharacterManager::SetCharacter(const Ref<UserPlayerData>& card, CharacterLoadType loadType,
                                    CharacterLoadType componentType, DefencePosition position) {
  player = card;
  object->Show();
  if (m_loadType != loadType) {
    m_loadType = loadType;
    CharacterLoader::Setting(object, loadType, *card);
  }
  SetAnimatorLayer(componentType == CharacterLoadType::None ? BaseLayerName : ToText(componentType));
  if (m_componentType != componentType) {
    m_componentType = componentType;
    SetComponent(componentType, position);
  }
}

void CharacterManager::SetComponent(CharacterLoadType type, DefencePosition position) {
  if (type != CharacterLoadType::None) ChangeLayer(Layers::Named(RenderLayerOf(type, position)));
  if (Runs(type)) SetFaceState("Idle");
  if (InGameController::Instance()) TakeRole(type);
}

// Fielders and runners are set up by those who place them.
void CharacterManager::TakeRole(CharacterLoadType type) {
  anim->rootMotion = type != CharacterLoadType::None;
  figure->keepsFooting = type == CharacterLoadType::Fielder || Runs(type);
  Cast<FielderAniManager>(*object, type == CharacterLoadType::Fielder);
  Cast<RunnerAniManager>(*object, Runs(type));
  Begin(Cast<Batter>(*object, type == CharacterLoadType::Batter), m_layer);
  Begin(Cast<Pitcher>(*object, type == CharacterLoadType::Pitcher), m_layer);
  Begin(Cast<Catcher>(*object, type == CharacterLoadType::Catcher), m_layer);
}

Ref<SceneObject> CharacterManager::Head() const { return figure->Bone("Bip001 Head"); }

void CharacterManager::SetSkillIcon(int skillId) { OnTheHud(skillIcon, InGameString::SkillIcon).Add(skillId, Head()); }

void CharacterManager::SetDebuffSkillIcon(int skillId) {
  OnTheHud(debuffSkillIcon, InGameString::DebuffSkillIcon).Add(skillId, Head());
}

void CharacterManager::SetNoneComponent() {
  m_componentType = CharacterLoadType::None;
  SetAnimatorLayer(BaseLayerName);
}

void CharacterManager::SetAnimatorLayer(std::string_view layerName) {
  const int layer = std::max(anim->LayerIndex(layerName), BaseLayer);
  if (m_layer == layer) return;
  m_layer = layer;
  // Left empty, the base layer would show the bare rest pose.
  anim->Play(layer == BaseLayer ? "Idle" : "Empty", BaseLayer);
  for (int i = BaseLayer + 1; i < anim->LayerCount(); ++i) anim->SetLayerWeight(i, i == layer);
}

void CharacterManager::SetLayerOfRole() { SetAnimatorLayer(ToText(m_componentType)); }

void CharacterManager::Settle() {
  BeginAnew(object->Get<Mood>());
  BeginAnew(object->Get<BetweenSteps>());
  const Ref<FielderAniManager> fielder = object->Get<FielderAniManager>();
  if (fielder && fielder->IsEnabled()) fielder->Settle();
  anim->EndFades();
  FaceAnim->EndFades();
}

void CharacterManager::SetFaceState(std::string_view state, float fadeSeconds) {
  if (!FaceAnim->IsIn(state)) FaceAnim->CrossFade(state, fadeSeconds);  // Begun twice in a frame, it would not ease in.
}

void CharacterManager::SetParam(std::string_view name, float value) { anim->SetFloat(name, value); }

void CharacterManager::SetLobbyAni(std::string_view state) {
  anim->SetInt("RandomMotion", Common::Rand(0, 2));
  anim->Play(state, BaseLayer);
}

void CharacterManager::SuccessAniStart() { anim->Play("Lobby_Growup_Success_01", BaseLayer); }
void CharacterManager::FailAniStart() { anim->Play("Lobby_Growup_Fail_01", BaseLayer); }

void CharacterManager::MyPositionAniStart(const UserPlayerData& card) {
  if (card.IsPitcher()) SetParam("IdleType", Clamp01(static_cast<float>(card.pitchingStyle) / 3));
  anim->Play(card.IsPitcher() ? "Lobby_Team_Pitcher_01" : "Lobby_Team_Hitter_01", BaseLayer);
}

Sequence CharacterManager::Co_LobbyLoopAni() {
  std::vector<const char*> idles{"Idle", "ProvokeRight", "Win", "Lose"};
  ListExtensions::Shuffle(idles);
  for (size_t turn = 0;; ++turn) {
    anim->Play(idles[turn % idles.size()], BaseLayer);
    co_await While([this] { return !anim->HasEnded(BaseLayer); });
  }
}

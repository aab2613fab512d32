// Not called by the game: Co_LobbyLoopAni.
// On every figure of a card: whose it is, the role that it plays, and its poses in the lobby.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Screen.h"
#include "match/character/CharacterLoader.h"

class Animator;
class Figure;
class InGameSkillIcon;

class CharacterManager : public Screen {
 public:
  // Shows it with the gear of `loadType`, in the role `componentType`: None for one that is only on show. In a
  // match the role brings its component, and the clips then go by fixed steps and may move the figure.
  void SetCharacter(const Ref<UserPlayerData>& card, CharacterLoadType loadType, CharacterLoadType componentType,
                    DefencePosition position = DefencePosition::NONE);
  void SetNoneComponent();
  // Only that layer plays. For a name that none has, such as the empty one, only the base layer does.
  void SetAnimatorLayer(std::string_view layerName);
  void SetLayerOfRole();
  // The picture has cut to him: he is not seen to come to his place, nor into his pose.
  void Settle();
  void ChangeLayer(int renderLayer) { object->SetLayerBelow(renderLayer); }
  // It eases in as Face.states says, unless told how long.
  void SetFaceState(std::string_view state, float fadeSeconds = 0);
  void SetParam(std::string_view name, float value);
  Ref<SceneObject> Head() const;

  // Over its head, in a match.
  void SetSkillIcon(int skillId);
  void SetDebuffSkillIcon(int skillId);

  // On show. The states are those of the base layer: see content/Player/README.md.
  void SetLobbyAni(std::string_view state);
  void LobbyLoopAniStart() { Restart(AniSequence, Co_LobbyLoopAni()); }
  void SuccessAniStart();
  void FailAniStart();
  void MyPositionAniStart(const UserPlayerData& card);

  Ref<UserPlayerData> player;
  Ref<Figure> figure;
  Ref<Animator> anim;
  std::vector<std::string> gear;  // The parts that its roles choose from.

 private:
  void Fill(Layout& layout) override;

  void SetComponent(CharacterLoadType type, DefencePosition position);
  void TakeRole(CharacterLoadType type);
  Sequence Co_LobbyLoopAni();

  Ref<Animator> FaceAnim;
  Ref<InGameSkillIcon> skillIcon, debuffSkillIcon;  // Made when first needed.
  CharacterLoadType m_loadType = CharacterLoadType::None, m_componentType = CharacterLoadType::None;
  int m_layer = 0;
  Running AniSequence;
};

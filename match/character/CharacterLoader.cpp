#include "match/character/CharacterLoader.h"

#include <algorithm>

#include "core/settings/ResourceManager.h"
#include "engine/base/Format.h"
#include "engine/world/Figure.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserBatterData.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/economy/UniformTables.h"

namespace {

using Gear = std::vector<std::string>;

// What a role shows, if the player has brought it. Of two hats the later one is worn.
Gear GearOfRole(CharacterLoadType role) {
  switch (role) {
    case CharacterLoadType::Batter: return {"Cap", "Helmet", "BattingGlove", "ArmGuard", "FootGuard", "Bat"};
    case CharacterLoadType::BatterRunner: return {"Cap", "Helmet", "BattingGlove", "ArmGuard", "FootGuard"};
    case CharacterLoadType::Runner: return {"Cap", "Helmet", "BattingGlove"};
    case CharacterLoadType::Pitcher:
    case CharacterLoadType::Fielder: return {"Cap", "Glove", "GloveC"};
    case CharacterLoadType::Catcher: return {"Cap", "Mask", "Protect", "Glove", "GloveC"};
    default: return {"Cap"};
  }
}

Gear GearOfPosition(DefencePosition position, const UserPlayerData& player) {
  if (position == DefencePosition::P) return {"Cap", "Glove"};

  Gear gear{"Cap", "BattingGlove", "Bat"};
  if (!player.oneBody()) {  // Nothing is strapped over a one-piece costume.
    const auto& basic = dynamic_cast<const UserBatterData&>(player).basic;
    gear.push_back("Helmet");
    if (basic->ResourceArmGuard) gear.push_back("ArmGuard");
    if (basic->ResourceFootGuard) gear.push_back("FootGuard");
  }
  if (position == DefencePosition::C) {
    gear.insert(gear.end(), {"Mask", "Protect", "GloveC"});
  } else if (position != DefencePosition::DH) {
    gear.push_back("Glove");
  }
  return gear;
}

Dress InUniform(Dress dress, Zez::HomeAway homeAway, int uniformId) {
  dress.uniform = uniformId == 0 ? "" : std::string(Tables().uniformTable.Get(uniformId)->UniformResource);
  dress.away = homeAway == Zez::HomeAway::Away;
  return dress;
}

}  // namespace

Ref<SceneObject> CharacterLoader::LoadCharacter(DefencePosition position, const UserPlayerData& player,
                                                Zez::HomeAway homeAway, int uniformId, bool shadow) {
  const std::string head = player.head();
  const Dress dress{.player = head.substr(0, head.find('_')),  // One row of traits serves with and without a costume.
                    .body = player.bodyModel(),
                    .skin = player.skin,
                    .costume = player.equippedCostume == 0 ? "" : ToText(player.equippedCostume),
                    .number = player.backNumber,
                    .parts = GearOfRole(CharacterLoadType::None)};

  const Ref<SceneObject> model = ResourceManager::CreateSceneObject("Player/Character", false);
  const Ref<CharacterManager> character = model->Get<CharacterManager>();
  character->gear = GearOfPosition(position, player);
  character->figure->castsShadow = shadow;
  character->figure->Wear(InUniform(dress, homeAway, uniformId));
  return model;
}

void CharacterLoader::SetUniform(const Ref<SceneObject>& model, Zez::HomeAway homeAway, int uniformId) {
  const Ref<Figure> figure = model->Get<Figure>();
  figure->Wear(InUniform(figure->Worn(), homeAway, uniformId));
}

void CharacterLoader::Setting(const Ref<SceneObject>& model, CharacterLoadType loadType, const UserPlayerData& player) {
  using enum CharacterLoadType;
  const Ref<CharacterManager> character = model->Get<CharacterManager>();
  Dress dress = character->figure->Worn();
  dress.parts = GearOfRole(loadType);
  std::erase_if(dress.parts, [&](const std::string& part) { return std::ranges::count(character->gear, part) == 0; });
  const bool fields = loadType == Pitcher || loadType == Catcher || loadType == Fielder;
  dress.leftHanded = fields ? player.throwHand == ThrowHand::Left : BatsLeft(player);
  model->Show();
  character->figure->Wear(dress);
}

bool CharacterLoader::BatsLeft(const UserPlayerData& player) {
  const auto* batter = dynamic_cast<const UserBatterData*>(&player);
  return batter ? batter->hitterPos != HitterPosition::Left : player.throwHand == ThrowHand::Left;
}

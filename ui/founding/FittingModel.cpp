/*
 * Shows the tutorial player's model in a uniform and turns it when dragged. CharacterSet creates
 * the model if the view has none yet and otherwise only changes its uniform, then plays the equip
 * animation.
 */
#include "ui/founding/FittingModel.h"

#include "engine/widgets/TouchArea.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/TableManager.h"
#include "tables/economy/ItemTables.h"
#include "tables/economy/UniformTables.h"
#include "ui/cards/UIModelView.h"

namespace {

constexpr int TUTORIAL_PLAYER_BasicID = 100009;

}  // namespace

Ref<UserPlayerData> TutorialPlayer() { return UserData::Instance()->team->GetPlayerData(TUTORIAL_PLAYER_BasicID); }

Row<QuintaroTable::Uniform> StartingUniformAt(int idx) {
  // The starting table counts from 1, so idx 0 reads entry 1. That entry only names an id, and the
  // uniform itself comes from uniformTable.
  return Tables().uniformTable.Get(Tables().startingUniformTable.GetData(idx + 1)->UniformBasicId);
}

SCREEN(FittingModel, Screen, WIDGETS(modelView) SETTINGS(slot))

void FittingModel::OnCreate() { TouchArea::Of(object)->dragged.Add({modelView, &UIModelView::Turn}); }

void FittingModel::CharacterSet(const QuintaroTable::Uniform& uniform, Zez::HomeAway homeAway) {
  modelView->Init(slot);
  // Dressing the existing model, and not making a new one, is what keeps the angle to which it was
  // turned.
  if (const Ref<SceneObject> model = modelView->GetModelObj()) {
    CharacterLoader::SetUniform(model, homeAway, uniform.UniformBasicId);
  } else {
    modelView->ModelSet(TutorialPlayer(), uniform.UniformBasicId, homeAway);
  }
  modelView->GetCharacterManager()->SetLobbyAni("UniformEquip");
}

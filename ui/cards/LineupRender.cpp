/*
 * Builds a figure for each id that a subclass gives in Players, at the parent with the same index,
 * and offers the camera's target as the picture. The figures are not kept up to date; another
 * SetActiveModels(true) builds them anew.
 */
#include "ui/cards/LineupRender.h"

#include "app/common/LobbyModels.h"
#include "engine/render/Camera.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"

namespace {

constexpr float TurnToTheCamera = 180;  // Degrees.

Ref<SceneObject> MakeFigure(const Ref<UserPlayerData>& player, const Ref<SceneObject>& parent) {
  const int uniform = UserData::Instance()->EquippedUniformID;
  const Ref<SceneObject> model = Common::CreateLobbyPlayerModel(player, Zez::HomeAway::Home, uniform);
  model->SetLayerBelow(parent->layer);
  model->SetParent(parent, SceneObject::Placement::KeepLocal);
  model->rotation = Quat::About(Vec3::Up, TurnToTheCamera);
  Common::SetLobbyCharHand(*player, model);
  model->Get<CharacterManager>()->SetLobbyAni("Wait");
  return model;
}

}  // namespace

void LineupRender::Fill(Layout& layout) { WIDGETS(modelParents, viewObj, camera) }

void LineupRender::SetActiveModels(bool shown) {
  // This runs before hiding too, so no figure outlives the view, and the list is already empty
  // when the new ones are added.
  for (const Ref<SceneObject>& model : std::exchange(models, {})) model->Destroy();
  viewObj->SetActive(shown);
  if (!shown) return;
  const std::vector<int> players = Players();
  for (size_t place = 0; place < players.size(); ++place) {
    const auto player = UserData::Instance()->team->GetPlayerData(players[place]);
    // The layout needs a parent for every player, or at() throws.
    models.push_back(MakeFigure(player, modelParents.at(place)));
  }
}

Ref<Picture> LineupRender::GetTexture() const { return camera->target; }

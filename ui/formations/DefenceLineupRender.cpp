#include "ui/formations/DefenceLineupRender.h"

#include "app/common/LobbyModels.h"
#include "engine/render/Camera.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"

namespace {

constexpr float TurnToTheCamera = 180;  // Degrees.

}  // namespace

SCREEN(DefenceLineupRender, Screen, WIDGETS(modelParents, viewObj, camera))
SCREEN_PATH(DefenceLineupRender, "UI/Prefabs/formations/DefenceLineupRender")

void DefenceLineupRender::InitModels() {
  uniformID = UserData::Instance()->EquippedUniformID;
  LineupSet();
  viewObj->Hide();
}

void DefenceLineupRender::SetActiveModels(bool shown) {
  viewObj->SetActive(shown);
  if (!shown) return;
  // In another uniform everybody dresses anew.
  if (std::exchange(uniformID, UserData::Instance()->EquippedUniformID) != uniformID) defenceIDArr = {};
  LineupSet();
}

Ref<Picture> DefenceLineupRender::GetTexture() const { return camera->target; }

void DefenceLineupRender::LineupSet() {
  const Ref<UserTeamData> team = UserData::Instance()->team;
  const bool dressAnew = std::ranges::all_of(defenceIDArr, [](int id) { return id == 0; });
  if (dressAnew) {
    for (const auto& [id, model] : std::exchange(modelDic, {})) model->Destroy();
  }
  for (int i = 0; i < PositionCount; ++i) {
    const int id = team->GetCurrentDeck()->GetHitterIDFromDefence(DefencePosition(i + 1));
    if (std::exchange(defenceIDArr[i], id) == id) continue;
    Ref<SceneObject>& model = modelDic[id];
    if (model) {
      ModelTransformSet(model, modelParents[i]);
    } else {
      model = CharSet(team->GetPlayerData(id), modelParents[i]);
    }
  }
  std::erase_if(modelDic, [this](const auto& entry) {
    if (std::ranges::count(defenceIDArr, entry.first) > 0) return false;
    entry.second->Destroy();
    return true;
  });
}

Ref<SceneObject> DefenceLineupRender::CharSet(const Ref<UserPlayerData>& player, const Ref<SceneObject>& parent) const {
  const Ref<SceneObject> model = Common::CreateLobbyPlayerModel(player, Zez::HomeAway::Home, uniformID);
  model->SetLayerBelow(parent->layer);
  ModelTransformSet(model, parent);
  return model;
}

void DefenceLineupRender::ModelTransformSet(const Ref<SceneObject>& model, const Ref<SceneObject>& parent) const {
  model->SetParent(parent, SceneObject::Placement::KeepLocal);
  model->position = {};
  model->scale = {1, 1, 1};
  model->rotation = Quat::About(Vec3::Up, TurnToTheCamera);
}

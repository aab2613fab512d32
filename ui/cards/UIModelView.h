// Shows the figures of cards in a screen. They stand before a camera of their own, far out in the world, and a texture
// shows what that sees. Its style is ModelView.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"

class CharacterManager;
class Template;
class Texture;
class UserPlayerData;
struct Gesture;

class UIModelView : public Screen {
 public:
  // Places in the world. Views that are open together need different ones, or they see each other's figures.
  ENUM_IN_CLASS(E_DEPTH, int32_t, DEPTH1 = 1, DEPTH2 = 2, DEPTH3 = 3, DEPTH5 = 4, DEPTHM1 = -1, DEPTHM2 = -2,
                DEPTHM3 = -3, DEPTHM4 = -4)

  // Before anything else. A second call does nothing.
  void Init(E_DEPTH depth) { Init(static_cast<int>(depth)); }
  void Init(int slot);
  void SetWorldPositionDepth(E_DEPTH depth) { SetWorldPositionDepth(static_cast<int>(depth)); }
  void SetWorldPositionDepth(int slot);

  // Each replaces what it showed before. Uniform 0 is the team's. Several all stand in one spot, to be arranged.
  void ModelSet(const Ref<UserPlayerData>& player, int uniformBasicID = 0,
                Zez::HomeAway homeAway = Zez::HomeAway::Home);
  void ModelSet(const std::vector<Ref<UserPlayerData>>& players, int uniformBasicID = 0,
                Zez::HomeAway homeAway = Zez::HomeAway::Home);

  Ref<SceneObject> GetModelObj() const { return modelObj; }
  Ref<CharacterManager> GetCharacterManager() const;
  // Of the several; absent beyond the last.
  Ref<SceneObject> GetModelObj(int index) const;
  Ref<SceneObject> GetModelViewTrans() const { return modelViewTransCreated; }
  Ref<Texture> GetUITexture() const { return tx_Char; }

  // Turns the single figure, if there is one, as a drag over it asks.
  void Turn(const Gesture& drag);

  // The next ModelSet leaves the single figure standing.
  void RemoveModelRefernce() { modelObj = {}; }
  // The camera and the figures, which otherwise go with the view.
  void DestroyModelView(float seconds);

 private:
  void Fill(Layout& layout) override;
  void Release() override;

  Ref<SceneObject> MakeModel(const Ref<UserPlayerData>& player, int uniformBasicID, Zez::HomeAway homeAway);

  Ref<Template> modelViewTrans;  // Holds a camera with a target, and ModelParent.
  Ref<Texture> tx_Char;

  bool isInit = false;
  Ref<SceneObject> modelViewTransCreated, modelParent, modelObj;
  std::vector<Ref<SceneObject>> modelList;
};

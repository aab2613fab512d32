// The nine fielders of the current line-up as figures, in a picture that follows every change of who fields where.
#pragma once

#include <array>
#include <map>

#include "engine/scene/Screen.h"

class Camera;
class Picture;
class UserPlayerData;

class DefenceLineupRender : public Screen {
 public:
  // Once, before anything else. The figures stay hidden.
  void InitModels();
  // Shown, they take what has changed meanwhile.
  void SetActiveModels(bool shown);
  Ref<Picture> GetTexture() const;

 private:
  static constexpr int PositionCount = 9;

  void Fill(Layout& layout) override;

  Ref<SceneObject> CharSet(const Ref<UserPlayerData>& player, const Ref<SceneObject>& parent) const;
  void LineupSet();
  void ModelTransformSet(const Ref<SceneObject>& model, const Ref<SceneObject>& parent) const;

  std::array<Ref<SceneObject>, PositionCount> modelParents;  // From C to DH.
  Ref<SceneObject> viewObj;
  Ref<Camera> camera;

  std::map<int, Ref<SceneObject>> modelDic;       // By basic id.
  std::array<int, PositionCount> defenceIDArr{};  // Who stands where.
  int uniformID = 0;
};

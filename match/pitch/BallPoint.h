// The mark of one pitch in the zone: a ring that follows its break, then the spot where it crossed the plate.
#pragma once

#include "engine/scene/Screen.h"

class MeshRenderer;
class Picture;

class BallPoint : public Screen {
 public:
  void ShowImpactPoint();
  void HitImpactPoint();
  // It lies over the marks of a lower order.
  void ShowSpotMark(int order);
  void ShowOldMark(float alpha);
  void HideSpotMark();

  Ref<MeshRenderer> spotMarkRenderer;
  Ref<SceneObject> imppactPointObj;

 private:
  void Fill(Layout& layout) override;

  Sequence Co_FollowBreak();
  void ShowSpot(Color color, const Ref<Picture>& picture, float size);

  Color spotColor{1, 0.3607843f, 0.1098039f, 1}, oldColor{0.858f, 0.755f, 0.344f, 1};
  Ref<Picture> spotMark, oldMark;
  float spotSize = 0.12f, oldSize = 0.1f;
  Running following;
};

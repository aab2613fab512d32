// The batter's aim in front of the plate, and the kind of swing that he has chosen.
#pragma once

#include <vector>

#include "match/batting/Hitting.h"
#include "match/control/InGameMember.h"

class MeshRenderer;

class HitCursor : public InGameMember {
 public:
  void Init() override;
  // It stays hidden while the computer bats.
  void Show(bool show);
  void EnterBatter();
  void SetHittingType(HittingType type);

  // As near to that point as the bat reaches.
  void SetBatCurPos(Vec3 point);
  Vec3 GetBattingSpot() const { return onTrans->WorldPosition(); }
  // From it to the pitch's marker as the player sees the two, in metres at the plate.
  Vec2 OffsetOfBall() const;

  bool Bunt() const { return hittingType == HittingType::Bunt; }
  bool IsPowerSwingEff() const { return Hitting::IsAimed(hittingType); }

  HittingType hittingType = HittingType::Contact;
  bool isBuntLock = false;  // The pitch is too near to choose a bunt.

 private:
  void Fill(Layout& layout) override;

  void FitToBatter();
  Color StatColor() const;

  Ref<SceneObject> onObj, onTrans;
  Ref<SceneObject> powerBatting, superBatting;  // Each is a metre across, before it is scaled.
  Ref<SceneObject> powerObj;
  std::vector<Ref<SceneObject>> superObj;
  Ref<MeshRenderer> hollowBat, batRenderer;
  std::vector<Color> stepColors;  // Of either bat, by the batter's Power.
};

// The box in 3D: it lands, waits for its tape to be pulled, and bursts in the light of the best thing inside.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"
#include "tables/CardEnums.h"

class Animator;
class MeshRenderer;

class UnBoxEffect : public Screen {
 public:
  // It destroys itself after `finishCall`.
  void StartFlow(const Zez::Item& rootItem, Rarity best, Action<> finishCall);

  // To the right or down peels the tape. Both do nothing until the box has landed, or once it opens.
  void OnDrag(Vec2 pixels);
  // Whether that has opened it. Else the tape snaps back.
  bool OnDragEnd();

 private:
  void Fill(Layout& layout) override;

  std::string InBestRarity(std::string state) const;
  void UnLockAniPlay(float time);
  Sequence Co_Flow(Pending<> finishCall);
  Sequence Co_StateEnd();

  Ref<Animator> animator;
  Ref<MeshRenderer> boxRenderer;

  Rarity bestRarity = Rarity::Normal;
  bool peeling = false;
  float peeled = 0;  // 0 to 1.
};

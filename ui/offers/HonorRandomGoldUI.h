// The draw of a purse: amounts roll by, and stop at what was won.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Animator;
class Label;

namespace Zez {
struct HonorShopRandomGold;
}

class HonorRandomGoldUI : public Screen {
 public:
  // The action runs once: when the draw has played far enough, or when this closes before.
  void Init(const Zez::HonorShopRandomGold& result, const List<Ref<Zez::HonorShopRandomGold>>& goldList,
            const Action<>& endCall);

 private:
  void Fill(Layout& layout) override;
  void OnDestroy() override;

  Sequence Co_Animation();

  std::vector<Ref<Label>> lb_GoldArr;  // The second one is what was won.
  Ref<Animator> anim;
  Held<> EndCall{this};
};

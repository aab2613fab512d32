// The effects of a match, made behind the loading screen. Their layouts stand in content/Match/effects/.
#pragma once

#include <map>
#include <vector>

#include "core/pools/EffectPools.h"
#include "protocol/core/PlayerEnums.h"

class UserPlayerData;
enum class E_CONSUM_EFF : int8_t;

class InGameGoPool : public GOPool<VFXObject> {
 public:
  // Lets the loading go on once each has been shown.
  void Load();

  // At a point of the field. A good contact also jolts the camera.
  void ShowContact(Zez::HitSpot hitSpot, bool nearBound, Vec3 at);
  void ShowBounce(bool nearBound, Vec3 at);
  void ShowFenceHit(Vec3 at);
  void ShowDust(Vec3 at) { ShowScattered(playerSmoke->MakeEffect(at), at); }
  void ShowPickUp(Vec3 at) { ShowScattered(pickUpEffect->MakeEffect(at), at); }

  // On players. The first gives nothing for a skill that has no effect.
  Ref<SceneObject> ShowSkillEffect(const Ref<SceneObject>& parent, int effectId);
  void HideSkillEffectAll();
  void ShowPowerHitEff();
  void SetConsumItemEffect(E_CONSUM_EFF type, bool active);

 private:
  struct ActiveSkillEffectData {
    Ref<VFXObject> vfo;
    int cachID;
  };

  // Clay gives dust, and grass its chips.
  static void ShowScattered(const Ref<VFXObject>& effect, Vec3 at);

  using GOPool::Fill;
  void Fill(Layout& layout) override;

  int FillWith(const Ref<Template>& effect);
  void LoadSkillEffects(const UserPlayerData& player);
  Ref<SceneObject> MakeSingle(std::string_view effect);
  Sequence Co_WarmUp();

  Ref<BoundEffect> boundEffectGround, boundEffectGreen, playerSmoke, fenceEffect, pickUpEffect;
  int goodCacheId = -1, criCacheId = -1, perCasheId = -1, nBoundCacheId = -1;
  std::map<int, int> skillCacheIds;  // By SkillGraphicEffect.
  std::vector<ActiveSkillEffectData> activeSkill;

  // There is one of each. The swings go by the batter's box.
  Ref<SceneObject> powerHitEffL, powerHitEffR;
  Ref<SceneObject> consumeBallEff, consumePowderEff, consumeBatEff;
};

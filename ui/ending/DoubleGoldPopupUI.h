// The gold that a league match has paid, and the offer to double the win's share for an advert.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Animator;
class Grid;
class Label;
class Sprite;
class TextWidthPosition;
class Texture;

namespace Zez {
enum class ItemType : int16_t;
}
namespace ZezGame {
struct DoubleGoldCheckRes;
struct DoubleGoldGetRes;
}  // namespace ZezGame

class DoubleGoldPopupUI : public Screen {
 public:
  // Every way out runs `end`. Its buttons leave the popup standing, for the change of scene to take away.
  void Setting(const ZezGame::DoubleGoldCheckRes& res, Action<> end);

 private:
  // What came on top of the match's gold.
  struct Extra {
    void Fill(Layout& layout);
    // Hidden for a count of 0.
    void Set(Zez::ItemType type, int amount) const;

    Ref<SceneObject> block;
    Ref<Sprite> itemType;
    Ref<Label> itemCount;
  };

  void Fill(Layout& layout) override;

  void ShowLeagueBonus();
  void ShowExtras(const ZezGame::DoubleGoldCheckRes& res);
  void ShowWinGold(bool doubled);
  void OnClickDouble();
  void RequestDouble();
  void RcvDouble(Ref<ZezGame::DoubleGoldGetRes> answer);
  void OnClickLeave() { callback(); }

  Ref<Texture> classTex, leagueTex;
  Ref<Label> leagueBonus, winGold, defeatGold, totalGoldOrigin, totalGoldCf;
  Ref<TextWidthPosition> winGoldIcon;
  Ref<SceneObject> btnDouble, btnExit, btnOk;
  Ref<Animator> ani;

  Ref<Grid> rows;  // The gold, and below it the extras if there are any.
  Ref<SceneObject> extras;
  Ref<Grid> itemGrid;
  Extra superPassObj, hotTimeObj;
  Ref<SceneObject> eventObj, quickDeliveryObj;
  Ref<Label> quickDeliveryCount, quickDeliveryMaxCountDay;

  int64_t singleWinGold = 0;
  Held<> callback{this};
};

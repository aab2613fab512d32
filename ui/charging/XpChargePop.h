// Feeds spare copies of other cards to one, as XP.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Button;
class CardUI;
class CurrencyUI;
class CustomToggleTap;
class Label;
class NumberUI;
class ProgressBar;
class Sprite;
class Texture;
class UserPlayerData;

namespace CustomReuseScroll {
class ReuseScrollView;
}

namespace ZezGame {
struct PlayerXpFillRes;
}

// A card that can be fed, and how many of its copies are.
struct ChargeSelectData {
  Ref<UserPlayerData> playerData;
  int selectCount = 0;
};

class XpChargePop : public Screen {
 public:
  void Init(const Ref<UserPlayerData>& target, Action<> changed);
  void UpdateUI();

  // Of the present choice.
  int64_t TotalGetXp() const;
  int64_t TotalNeedGold() const;

 private:
  enum class E_ORDER { ASC, DESC };
  enum class E_SORT { CLASS, POSITION, RARITY };  // In the order of the tabs.
  using SortKey = std::array<int, 4>;

  void Fill(Layout& layout) override;
  void OnCreate() override;

  void SetCardList();
  void ShowFromTheStart();
  SortKey KeyOf(const UserPlayerData& card) const;
  void ShowList(bool list);
  void LeftInfoUpdate();
  void RightInfoUpdate();

  void TapSort(int tab);
  void OrderClk();
  void PlayerCardClk(int index);
  void RarityAllClk(int rarity);
  void MinClk() { Choose(0); }
  void MaxClk();
  void ApplyClk();
  void DetailCloseClk();
  void AddCard();
  void MinusCard();
  void Choose(int count);
  void ChargeClk();
  void RcvPlayerXpFill(Ref<ZezGame::PlayerXpFillRes> answer);

  Ref<Label> lb_Name, lb_AmountNum;
  Ref<NumberUI> ovrNum;
  Ref<CardUI> targetCardUI;
  Ref<Texture> tx_Card;
  Ref<ProgressBar> xpSlider;
  Ref<CurrencyUI> price;
  Ref<SceneObject> chargeMask;

  Ref<SceneObject> listObj, notExistListObj;
  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  Vec2 firstCard, cardStep;
  int cardsInARow = 4;
  Ref<CustomToggleTap> sortingToggle;
  Ref<Label> lb_Order;
  Ref<Sprite> sp_Order;
  std::vector<Ref<SceneObject>> checkRarityArr;  // From Normal.

  Ref<SceneObject> detailObj;
  Ref<CardUI> selectCardUI;
  Ref<Label> lb_ChargeNum;
  Ref<Button> btn_Min, btn_Max;

  std::vector<Ref<ChargeSelectData>> chargeList;  // As it is shown.
  E_ORDER orderType = E_ORDER::ASC;
  E_SORT sortType = E_SORT::CLASS;
  std::array<bool, 5> IscheckRarity{};
  Ref<UserPlayerData> targetPlayer;
  Ref<ChargeSelectData> chargePlayer;  // Whose copies are being counted.
  Held<> updatePopCall{this};
};

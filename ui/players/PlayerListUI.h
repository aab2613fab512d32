// A sorted list of cards, from which one is picked. The lobby has one to lend (LobbyController::GetPlayerListUI); other
// screens put one of their own into their layout. Its style is PlayerList:
//
//   <PlayerListUI name="playerList" style="PlayerList" title="@Management_Own"/>
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Label;
class TweenScale;
class UserPlayerData;

namespace CustomReuseScroll {
class ReuseScrollView;
}

namespace QuintaroTable {
struct StarPiece;
}

class PlayerListUI : public Screen {
 public:
  ENUM_IN_CLASS(E_SORTINGORDER, int32_t, RARITY_ASC, RARITY_DESC)

  // Sorts the caller's list, which it keeps. With `init`, or another number of cards, it begins at the top again.
  void SetCardList(const List<Ref<UserPlayerData>>& players, bool init);
  void SetCallBack(Action<Ref<UserPlayerData>> picked) { cardClk = std::move(picked); }
  void SetCloseBtn(bool enable, Action<> closed = {});
  // First those whom that piece can promote.
  void SetStarPiecePlayerListSort(const Ref<const QuintaroTable::StarPiece>& piece) { pieceData = piece; }
  // Lists cards that members offer to their club.
  void SetConfrontation(bool isClubs);
  // Lets it pop in, or stand still.
  void SetScaleAni(bool enable);
  // Forgets whose list it was.
  void ClearData();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void SetSortedData();
  // The cards have changed; their order stays.
  void UpdateList();
  void OnClickClose() { closeClk(); }

  Ref<SceneObject> btn_Close, noPlayer, confrontation;
  Ref<Label> lb_CardNum;
  std::vector<Ref<SceneObject>> titles;  // The usual one, and a club's.
  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  Ref<TweenScale> scaleAni;
  Vec2 firstCard, cardStep;
  int cardsPerRow = 3;
  E_SORTINGORDER orderType = E_SORTINGORDER::RARITY_DESC;

  List<Ref<UserPlayerData>> playerList;
  Ref<const QuintaroTable::StarPiece> pieceData;
  bool isConfrontation = false;
  Held<Ref<UserPlayerData>> cardClk{this};
  Held<> closeClk{this};
};

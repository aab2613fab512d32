// A sorted list of cards, from which one is picked.
#pragma once

#include "engine/scene/Screen.h"

class UserPlayerData;

namespace QuintaroTable {
struct StarPiece;
}

class PlayerListUI : public Screen {
 public:
  // Sorts the caller's list, which it keeps. With `init` it begins at the top again.
  void SetCardList(const List<Ref<UserPlayerData>>& players, bool init);
  void SetCallBack(Action<Ref<UserPlayerData>> picked);
  void SetCloseBtn(bool enable, Action<> closed = {});
  // First those whom that piece can promote.
  void SetStarPiecePlayerListSort(const Ref<const QuintaroTable::StarPiece>& piece);
};

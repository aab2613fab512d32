// The same for a piece that is at hand, beside the cards of its position: a tap on one promotes it.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/App.h"
#include "ui/inventory/PieceNeedPop.h"

class PlayerListUI;
class UserPlayerData;
enum class PositionType : int16_t;

class PieceDualPop : public PieceNeedPop {
 public:
  void SetPopup(const Ref<const QuintaroTable::StarPiece>& piece, int count) override;

  // All cards of that position, owned or not.
  static List<Ref<UserPlayerData>> GetChangeAblePlayers(PositionType positionType);

  // Of the popup that was filled last. The rows of its list read it.
  static inline PerApp<Ref<const QuintaroTable::StarPiece>> popUppiece;

 private:
  void Fill(Layout& layout) override;

  void OnPickCard(Ref<UserPlayerData> card);
  void OnClickClose();

  Ref<PlayerListUI> playerListUI;
};

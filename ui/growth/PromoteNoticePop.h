// Asks before a promotion, and names its price.
#pragma once

#include "engine/scene/Screen.h"

class CurrencyUI;
class Label;
class StarGradeUI;
class Texture;

namespace QuintaroTable {
struct Promote;
struct StarPiece;
}  // namespace QuintaroTable

class PromoteNoticePop : public Screen {
 public:
  // Neither row is kept after this call, only `call`.
  void SetPop(const QuintaroTable::Promote& promoteTable, const QuintaroTable::StarPiece& piece, Action<> call);

 private:
  void Fill(Layout& layout) override;
  void PromoteClk();

  Ref<Texture> tx_Piece;
  Ref<Label> lb_PieceName, lb_PieceCount;
  Ref<CurrencyUI> price;
  Ref<StarGradeUI> gradeUI;
  // Run by PromoteClk when the player confirms. Closing the popup in another way does not run it
  // from here.
  Action<> promoteCall;
};

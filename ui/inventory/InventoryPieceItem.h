// One kind of star piece in the inventory: how many there are, and whether they can promote somebody now.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;

namespace QuintaroTable {
struct StarPiece;
}

class InventoryPieceItem : public Screen {
 public:
  void Init(const Ref<const QuintaroTable::StarPiece>& starPiece);
  // Gives the count.
  int UpdateUI();
  bool PromotePlayerCheck() const;

 private:
  void Fill(Layout& layout) override;

  int Count() const;
  void OnClickPiece();

  Ref<SceneObject> newMark, dim;
  Ref<Texture> tx_Item;
  Ref<Label> lb_Count;
  Ref<const QuintaroTable::StarPiece> piece;
};

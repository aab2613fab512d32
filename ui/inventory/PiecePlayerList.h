// A card in the list of a star piece, with what it still lacks for a promotion by that piece.
#pragma once

#include "core/widgets/scroll/ReuseScrollItem.h"

class CardGauge;
class CardUI;
class Label;
class Texture;
class UserPlayerData;

class PiecePlayerList : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  void ShowProgress(const UserPlayerData& card);

  Ref<CardUI> cardUI;
  Ref<SceneObject> pieceUIObj, dimObj;
  Ref<Texture> tx_Piece;
  Ref<CardGauge> pieceGauge;
  Ref<Label> lb_dimDesc;
};

// Tells of one kind of star piece: what it is for, how many there are, and where to win more.
#pragma once

#include "engine/scene/Screen.h"

namespace QuintaroTable {
struct StarPiece;
}

class PieceNeedPop : public Screen {
 public:
  virtual void SetPopup(const Ref<const QuintaroTable::StarPiece>& piece, int count);
};

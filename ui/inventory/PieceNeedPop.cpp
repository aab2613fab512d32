#include "ui/inventory/PieceNeedPop.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(PieceNeedPop)

void PieceNeedPop::SetPopup(const Ref<const QuintaroTable::StarPiece>&, int) { ComesLater(); }

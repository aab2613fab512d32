// A chapter on the scrapbook's shelf: its book, its stars, and what keeps it closed.
#pragma once

#include "ui/lobby/ModeScrollItem.h"

class Label;
class Texture;

namespace QuintaroTable {
struct StageModeBasic;
}

class PieceOfMemoryItemUI : public ModeScrollItem {
 public:
  void Set(const QuintaroTable::StageModeBasic& modeBasic);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> lb_Title, lb_Desc, lb_StarCount, lb_starLock;
  Ref<Texture> tx_Title, tx_Book;
  std::vector<Ref<SceneObject>> bookDeco_Arr;  // By chapter.
  Ref<SceneObject> chapterLockObj, starLockObj;
};

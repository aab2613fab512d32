// Tells of one kind of star piece: what it is for, how many there are, and where to win more.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class CommonItemUI;
class Grid;
class Label;
class StarGradeUI;

namespace QuintaroTable {
struct StarPiece;
}

class PieceNeedPop : public Screen {
 public:
  ENUM_IN_CLASS(E_BTNTYPE, int32_t, SHOP, CRESTMARK, WORLDLEAGUE, SITUATION, MAX)

  virtual void SetPopup(const Ref<const QuintaroTable::StarPiece>& piece, int count);

  static std::string GetButtonText(E_BTNTYPE type);
  static void MoveButtonClk(E_BTNTYPE type);

 protected:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  // With the count that the storage has now.
  void UpdateUI();

  Ref<const QuintaroTable::StarPiece> pieceData;

 private:
  void SetSources();
  void OnClickSource(int index) { MoveButtonClk(sources.at(index)); }

  Ref<Grid> sourceGrid;
  std::vector<Ref<SceneObject>> btnList;  // Each is alone in its row.
  std::vector<Ref<Label>> lb_Move;
  Ref<Label> lb_Title, lb_Desc, lb_Count;
  Ref<CommonItemUI> pieceItem;
  Ref<SceneObject> emptyStar;
  Ref<StarGradeUI> leftStar, rightStar;

  std::vector<E_BTNTYPE> sources;
};

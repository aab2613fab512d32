// The base of screens that page through a row of large cards. The middle one is full size and bright, and a tap opens
// it; the others shrink and darken. A derived screen fills its cards, then calls InitScroll.
#pragma once

#include <vector>

#include "ui/lobby/LobbyBaseUI.h"

class CenterOnChild;
class Grid;
class ModeScrollItem;
class ScrollView;
class Sprite;

class ModeScrollIPageUI : public LobbyBaseUI {
 public:
  // Selects a card and jumps there.
  void SetAutoScrollIndex(int index);

  int currentIndex = 0;  // The card that was centred or tapped last.

 protected:
  virtual void OnClick(int idx) = 0;  // On the middle card.
  virtual bool IsLock(int index) = 0;

  void Fill(Layout& layout) override;
  void OnShow() override;
  void OnLateFrame() override;
  void Release() override { onCenterCall = {}; }

  // Takes the active cards below the grid, unless `items` has been filled, and names them "0", "1" and so on.
  void InitScroll();
  void SetScroll(int idx);  // Jumps. The card counts as centred later in the frame.
  void SetScale();          // As if the selected card stood in the middle.
  Sequence CenterOn(Ref<SceneObject> card);

  Ref<ScrollView> scroll;             // At its parent's origin.
  Ref<Grid> grid;                     // With a CenterOnChild.
  Ref<Sprite> leftArrow, rightArrow;  // Optional.
  std::vector<Ref<ModeScrollItem>> items;
  Action<int> onCenterCall;  // When another card comes to the middle.

  float minimumScale = 0.8f;
  float minimumLight = 0.5f;
  bool scaleEnable = true;

 private:
  int Count() const { return static_cast<int>(items.size()); }
  Ref<CenterOnChild> Centering() const;
  void OnClickCard(Ref<SceneObject> card);
  void OnCenter(Ref<SceneObject> card);
  void Step(int by);
  void UpdatePos();
  void ShowArrows(bool left, bool right);

  Ref<SceneObject> centeredObject;
  float curpos = 0;  // Where the row stood when the cards were scaled.
  bool initScroll = false;
  bool centeringDue = false;  // It waits for the end of the frame: screens set their index and onCenterCall last.
};

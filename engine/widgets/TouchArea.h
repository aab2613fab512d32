// Makes an object take touches. The topmost area under a finger takes it, whether it has a handler or not, and keeps
// it for the whole gesture; nothing bubbles. Switched off, it lets touches through.
//
//   TouchArea::Of(row)->click = {this, &Shop::OnClickRow};
#pragma once

#include "engine/base/Time.h"
#include "engine/scene/SceneObject.h"

struct Pen;

// One finger, from its press to its release. Places are pixels of the display: x right, y up.
struct Gesture {
  Ref<SceneObject> object;  // What was pressed; absent for nothing.
  int finger = 0;
  Vec2 start;
  Vec2 position;
  Vec2 delta;              // Since the last drag event.
  bool outlasted = false;  // It lay there while a later finger came and went.
};

class TouchArea : public Component {
 public:
  // The object's one area, added if it has none.
  static Ref<TouchArea> Of(const Ref<SceneObject>& object) { return object->GetOrAdd<TouchArea>(); }

  // In its object's space: `area` if given, else the object's widget, else around the widgets below.
  virtual Rect Bounds() const;
  virtual int Depth() const;
  // Where a pixel of the display lies in its object's space.
  Vec2 PointAt(Vec2 pixel) const;
  // Under a finger that may still tap it.
  bool IsHeld() const { return fingers > 0; }

  // What a tap on it does.
  virtual void Tap() { click(object); }
  // How its state changes the looks of its object and of all below.
  virtual void Dress(Pen& pen) const;

  void Release() override;
  void Fill(Layout& layout) override;

  // The one handler of a tap. It may take the object or nothing. Setting it replaces what the layout said.
  Action<Ref<SceneObject>> click;
  // A drag ends in dragEnded and never in a tap. The second tap of two is a tap as well.
  Event<const Gesture&> pressed, released, dragged, dragEnded, doubleTapped;

  bool interactable = true;  // Else it looks grey and faint, takes touches and does nothing with them.
  bool takesEnter = false;   // The Enter key taps it, while a finger could and no text is being typed.
  bool keepsDrags = false;   // Else they also move the scroll view that it stands in.
  float slack = 16;          // How many units a finger may stray before it drags.
  float reach = 0;           // How far beside its bounds it still takes a touch.
  Vec2 area;
  Vec2 areaAt;

 protected:
  // For `closes`: destroys the nearest screen above, or the object above with that name.
  virtual void Close();

  TimeSpan letGoAt{-TimeSpan::TicksPerSecond};  // In real time: when it was last held.

 private:
  friend class TouchRouter;

  void BindToLayout();
  void LetGo();

  Action<> layoutEvent;
  std::string closes;
  int fingers = 0;
};

// Lets a control's element carry the attributes of a sprite, which its object then gets, unless it has a widget.
void FillBackground(Layout& layout);

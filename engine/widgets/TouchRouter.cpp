#include "engine/widgets/TouchRouter.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/base/Log.h"
#include "engine/scene/App.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr TimeSpan DoubleTapTime{350 * TimeSpan::TicksPerMillisecond};
// A touch on a list that glides faster than this, in units a second, only stops it.
constexpr float FastGlide = 200;

bool Takes(const TouchArea& area, const Panel& panel, const Canvas& canvas, Vec2 pixel) {
  if (!area.IsLive() || !panel.IsLive() || !(canvas.eventMask & Layers::Mask(panel.object->layer))) return false;
  Rect bounds = area.Bounds();
  Vec3 scale = area.object->WorldScale();
  if (bounds.IsEmpty() || scale.x == 0 || scale.y == 0) return false;
  Vec2 reach{area.reach, area.reach};
  if (!Rect{bounds.min - reach, bounds.max + reach}.Contains(area.PointAt(pixel))) return false;
  std::optional<Rect> clip = panel.WorldClip();
  return (!clip || clip->Contains(canvas.ToWorld(pixel).XY())) && Widget::AlphaAt(*area.object) > 0;
}

Ref<TouchArea> PickOn(const Ref<Canvas>& canvas, Vec2 pixel) {
  Ref<TouchArea> topmost;
  std::tuple<int, float, uint64_t, int> highest;
  for (const Ref<TouchArea>& area : canvas->object->GetAllBelow<TouchArea>(SceneObject::Hidden::Skip)) {
    Ref<Panel> panel = area->object->GetAbove<Panel>();
    if (Canvas::Of(*area->object) != canvas || !Takes(*area, *panel, *canvas, pixel)) continue;
    // As the renderer orders them: of two panels at one depth the nearer, then the younger, lies on top.
    std::tuple rank{panel->sortingOrder, -panel->object->WorldPosition().z, panel->object->id, area->Depth()};
    if (topmost && rank < highest) continue;
    topmost = area;
    highest = rank;
  }
  return topmost;
}

// Innermost first.
std::vector<Ref<ScrollView>> ScrollsAround(const TouchArea& area) {
  std::vector<Ref<ScrollView>> scrolls;
  for (SceneObject* at = area.object.Get(); at; at = at->Parent().Get()) {
    Ref<ScrollView> scroll = at->Get<ScrollView>();
    if (scroll && scroll->IsLive() && scroll->interactable) scrolls.push_back(scroll);
  }
  return scrolls;
}

void LetGo(const Ref<ScrollView>& scroll) {
  if (scroll) Guard([&] { scroll->LetGo(); });
}

// One listener's failure must not leave a finger half heard.
void Tell(const Event<const Gesture&>& event, const Gesture& gesture) {
  Guard([&] { event(gesture); });
}

}  // namespace

TouchRouter& TouchRouter::Current() { return App::Current().Get<TouchRouter>(); }

Ref<TouchArea> TouchRouter::Pick(Vec2 pixel) {
  std::vector<Ref<Canvas>> canvases = Canvas::All();
  for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
    if (Ref<TouchArea> area = PickOn(*canvas, pixel)) return area;
  }
  return {};
}

void TouchRouter::OnMade() {
  Input::Current().touched.Add({this, &TouchRouter::Hear});
  Input::Current().wheelTurned.Add({this, &TouchRouter::Turn});
  Input::Current().keyPressed.Add({this, &TouchRouter::HearKey});
}

void TouchRouter::HearKey(Key key) {
  if (key != Key::Enter) return;
  // What a press closes is still there until the frame ends, and would hear a second press as well.
  const int64_t frame = Clock::Current().frame;
  if (lastEnterFrame == frame) return;
  lastEnterFrame = frame;
  if (Input::Current().wantsText) return;
  for (const Ref<TouchArea>& area : Scenes::Current().FindAll<TouchArea>()) {
    const Ref<Canvas> canvas = area->takesEnter && area->interactable ? Canvas::Of(*area->object) : nullptr;
    if (canvas && Pick(canvas->ToPixel(area->object->ToWorld(ToVec3(area->Bounds().Centre())))) == area)
      return area->Tap();
  }
}

void TouchRouter::Hear(Touch touch) {
  if (touch.stage == Touch::Stage::Began) return Press(touch);
  auto finger = std::ranges::find(fingers, touch.finger, &Gesture::finger);
  if (finger == fingers.end()) return;
  if (touch.stage != Touch::Stage::Cancelled) Move(*finger, touch.position);
  if (!touch.IsOver()) return;
  for (auto older = fingers.begin(); older != finger; ++older) older->outlasted = true;
  Finger lifted = std::move(*finger);
  fingers.erase(finger);
  Lift(lifted, touch.stage == Touch::Stage::Cancelled);
}

void TouchRouter::Press(const Touch& touch) {
  Begin(fingers.emplace_back(Finger{{{}, touch.finger, touch.position, touch.position}}));
}

void TouchRouter::Begin(Finger& finger) {
  if (Ref<TouchArea> area = Pick(finger.position)) Take(finger, area);
  Tell(pressed, finger);
  if (finger.area) Tell(finger.area->pressed, finger);
}

void TouchRouter::PressAgain(const SceneObject& appeared) {
  for (Finger& finger : fingers) {
    const bool isFree = !finger.object || !finger.object->IsShown() || finger.object->IsWithin(appeared);
    const Ref<TouchArea> area = isFree ? Pick(finger.position) : nullptr;
    if (!area || !area->object->IsWithin(appeared)) continue;
    if (finger.area && !finger.dragging) finger.area->LetGo();
    finger = {{{}, finger.finger, finger.position, finger.position, {}, finger.outlasted}};
    Begin(finger);
  }
}

void TouchRouter::Take(Finger& finger, const Ref<TouchArea>& area) {
  finger.object = area->object;
  finger.slack = area->slack * Canvas::Of(*area->object)->ScaleFactor();
  if (area->interactable) {
    finger.area = area;
    ++area->fingers;
  }
  if (area->keepsDrags) return;
  for (const Ref<ScrollView>& scroll : ScrollsAround(*area)) {
    finger.stoppedAGlide |= scroll->Velocity().Length() > FastGlide;
    if (scroll->Grab()) finger.scrolls.push_back(scroll);
  }
}

void TouchRouter::Move(Finger& finger, Vec2 position) {
  Vec2 strayed = position - finger.start;
  finger.delta = finger.dragging ? position - finger.position : strayed;
  finger.position = position;
  if (!finger.dragging && strayed.Length() > finger.slack) BeginDrag(finger, strayed);
  if (!finger.dragging || finger.delta == Vec2()) return;

  Tell(dragged, finger);
  if (finger.area && finger.area->IsLive()) Tell(finger.area->dragged, finger);
  for (const Ref<ScrollView>& scroll : finger.scrolls) {
    if (scroll) Guard([&] { scroll->Drag(finger.delta); });
  }
}

// Of nested scroll views, the innermost that moves that way keeps the finger.
void TouchRouter::BeginDrag(Finger& finger, Vec2 way) {
  finger.dragging = true;
  if (finger.area) finger.area->LetGo();
  if (finger.scrolls.size() < 2) return;

  bool sideways = std::fabs(way.x) > std::fabs(way.y);
  auto found = std::ranges::find_if(finger.scrolls, [&](const Ref<ScrollView>& scroll) {
    return scroll && (sideways ? scroll->MovesHorizontally() : scroll->MovesVertically());
  });
  Ref<ScrollView> keeper = found == finger.scrolls.end() ? finger.scrolls.front() : *found;
  for (const Ref<ScrollView>& scroll : std::exchange(finger.scrolls, {keeper})) {
    if (scroll != keeper) LetGo(scroll);
  }
}

void TouchRouter::Lift(const Finger& finger, bool cancelled) {
  // Asked first: the listeners below may close or open things.
  bool taps =
      !cancelled && !finger.dragging && !finger.stoppedAGlide && finger.area && Pick(finger.start) == finger.area;
  if (finger.area && !finger.dragging) finger.area->LetGo();

  for (const Ref<ScrollView>& scroll : finger.scrolls) LetGo(scroll);
  Tell(released, finger);
  if (finger.area) Tell(finger.area->released, finger);
  if (finger.area && finger.dragging) Tell(finger.area->dragEnded, finger);
  if (finger.area && taps && finger.area->interactable) Tap(finger);
}

void TouchRouter::Tap(const Finger& finger) {
  TimeSpan now = Clock::Current().realTime;
  bool isSecond = lastTapped == finger.area && now - lastTapTime <= DoubleTapTime;
  lastTapped = isSecond ? nullptr : finger.area;
  lastTapTime = now;
  Guard([&] { finger.area->Tap(); });
  if (isSecond && finger.area) Tell(finger.area->doubleTapped, finger);
}

void TouchRouter::Turn(Wheel wheel) {
  Ref<TouchArea> area = Pick(wheel.position);
  if (!area) return;
  for (const Ref<ScrollView>& scroll : ScrollsAround(*area)) {
    if ((!wheel.isSideways || scroll->MovesHorizontally()) && scroll->Turn(wheel.turns)) return;
  }
}

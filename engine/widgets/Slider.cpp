/*
 * Makes a progress bar follow the finger: a press and a drag alike set the value found at the
 * finger's position.
 */
#include "engine/widgets/Slider.h"

#include "engine/scene/Layout.h"

namespace {

constexpr float FingerRoom = 24;  // A thin bar is hard to hit.

}  // namespace

COMPONENT("slider", Slider, ProgressBar)

void Slider::OnCreate() {
  ProgressBar::OnCreate();
  Ref<TouchArea> area = TouchArea::Of(object);
  area->keepsDrags = true;
  area->slack = 0;
  area->reach = FingerRoom;
  area->pressed.Add({this, &Slider::Follow});
  area->dragged.Add({this, &Slider::Follow});
}

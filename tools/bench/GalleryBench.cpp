// A page of 300 widgets: how many draw calls it takes (one, while letters and pictures share a sheet), how long its
// draw list takes, and what a frame costs without drawing, while a finger drags one of its lists: at rest it would do
// nothing.
#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/render/DrawList.h"
#include "engine/render/Renderer.h"
#include "engine/scene/App.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"
#include "tools/bench/Bench.h"

namespace {

// Pictures and letters take turns, which is the hardest order to draw in few calls.
constexpr std::string_view Page = R"(
  <canvas>
    <scroll repeat="2" at="-400 0" step="800 0" clip="780 880">
      <grid cell="150 190" perLine="5" pivot="Center">
        <touch repeat="25" style="Card" size="144 164">
          <texture picture="Texture/Face/Face_Default" at="0 36" size="72"/>
          <label style="Small Outlined" text="[FFC23C]No.[-] 홈런 野球" at="0 -10"/>
          <sprite image="Icon_Star" at="-46 56" size="32"/>
          <button style="GoldButton SmallButton" caption="#" at="0 -50" size="120 48"/>
        </touch>
      </grid>
    </scroll>
  </canvas>)";

// Up and down, a little in each frame.
double SecondsOfDragging(const Canvas& canvas) {
  constexpr float Pixels = 20;
  const ScrollView& list = *canvas.object->GetBelow<ScrollView>();
  const Vec2 middle = canvas.ToPixel(list.object->WorldPosition());
  float way = Pixels;
  const auto move = [&](Touch::Stage stage) {
    Input::Current().Report(Touch{0, stage, middle + Vec2{0, way = -way}});
    App::Current().Frame();
  };
  move(Touch::Stage::Began);
  move(Touch::Stage::Moved);
  const Vec2 before = list.DragAmount();
  move(Touch::Stage::Moved);
  if (list.DragAmount() == before) Fail("The list does not follow the finger");
  const double seconds = SecondsPerCall([&] { move(Touch::Stage::Moved); });
  move(Touch::Stage::Ended);
  return seconds;
}

}  // namespace

void Measure() {
  Window window({.offscreen = true});
  App app;
  App::Enter in(app);
  Ref<Canvas> canvas = Make<Canvas>(Template::Parse(Page));
  if (canvas->object->GetAllBelow<Widget>().size() != 300) Fail("The page no longer has 300 widgets");
  PrintFigure("gallery.headless.us", SecondsOfDragging(*canvas) * 1e6);
  PrintFigure("gallery.drawlist.us", SecondsPerCall([&] { DrawList::Of(*canvas); }) * 1e6);

  Renderer& renderer = Renderer::Start();
  do {
    app.Frame();
  } while (renderer.AwaitsPictures());
  PrintFigure("gallery.drawcalls", renderer.DrawCalls());
}

#include "engine/world/Trail.h"

#include "engine/base/Numbers.h"
#include "engine/paint/Picture.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"

COMPONENT("trail", Trail, Drawable, SETTINGS(time, width, endWidth, color, endColor, picture, additive))

void Trail::OnLateFrame() {
  TimeSpan now = Clock::Current().gameTime, oldest = now - Clock::Span(time);
  Vec3 here = object->WorldPosition();
  if (points.empty() || points.front().position != here) points.push_front({here, now});
  // One point too old stays, so that the end can slide smoothly toward the next.
  while (points.size() > 1 && points[points.size() - 2].when <= oldest) points.pop_back();
  if (points.size() < 2 || points.back().when >= oldest) return;
  Point &last = points.back(), &next = points[points.size() - 2];
  float gone = static_cast<float>((oldest - last.when).ticks) / (next.when - last.when).ticks;
  last = {Mix(last.position, next.position, gone), oldest};
}

void Trail::OnHide() {
  Drawable::OnHide();
  Clear();
}

void Trail::Release() { picture = {}; }

void Trail::Draw(DrawList& list, const Camera& camera) {
  if (points.size() < 2) return;
  TimeSpan now = Clock::Current().gameTime;
  // One that has only just begun tapers over what there is of it, and does not end bluntly.
  float span = std::min(time, static_cast<float>((now - points.back().when).TotalSeconds()));
  Vec3 eye = camera.object->WorldPosition();
  Quad quad;
  for (size_t i = 0; i < points.size(); ++i) {
    Vec3 here = points[i].position;
    Vec3 way = points[i > 0 ? i - 1 : i].position - points[std::min(i + 1, points.size() - 1)].position;
    Vec3 sight = camera.orthographic ? camera.object->Forward() : here - eye;
    float age = InverseLerp(0, span, static_cast<float>((now - points[i].when).TotalSeconds()));
    Vec3 across = Cross(way, sight).Normalized() * (Mix(width, endWidth, age) / 2);
    Color shade = Mix(color, endColor, age);

    // Each piece begins with the edge on which the last one ended.
    quad = {{quad.corners[3], quad.corners[2], here + across, here - across},
            {quad.uvs[3], quad.uvs[2], Vec2{age, 1}, Vec2{age, 0}},
            {quad.colors[3], quad.colors[2], shade, shade}};
    if (i > 0) list.Add(quad, picture, {.additive = additive, .behindSolids = true});
  }
}

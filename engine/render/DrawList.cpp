/*
 * Collects what one camera sees into entries and brings them into drawing order. For each
 * drawable, Of first stores its sorting order and distance in the list and then lets it draw; the
 * Add methods stamp those values on the entries they make. Flats lie in one shared vector and
 * entries hold only index ranges into it, so sorting moves entries while the flats stay put.
 * LeaveOutHidden has to come after the sort, since it takes later entries to lie on top.
 */
#include "engine/render/DrawList.h"

#include <algorithm>
#include <tuple>

#include "engine/base/Log.h"
#include "engine/paint/Picture.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawable.h"
#include "engine/render/Mesh.h"
#include "engine/render/Showing.h"
#include "engine/scene/SceneObject.h"

namespace {

// That of see-through materials, so that quads are sorted among them by distance.
constexpr int QuadQueue = 3000;

// So many that a screen full of cards does not move them all while it grows.
constexpr size_t UsualFlats = 4096;

DrawList::Pass PassOf(const Material& material) {
  if (material.shading == Shading::Shadow) return DrawList::Pass::Shadow;
  return material.IsSeeThrough() ? DrawList::Pass::SeeThrough : DrawList::Pass::Opaque;
}

// Oldest first, so that hiding and showing never changes what lies on top.
std::vector<Ref<Drawable>> SeenBy(const Camera& camera) {
  std::vector<Ref<Drawable>> seen;
  for (const Ref<Drawable>& drawable : Showing<Drawable>::All()) {
    if (camera.layers.Has(drawable->object->layer)) seen.push_back(drawable);
  }
  std::stable_sort(seen.begin(), seen.end(),
                   [](const auto& a, const auto& b) { return a->object->id < b->object->id; });
  return seen;
}

}  // namespace

DrawList DrawList::Of(const Camera& camera) {
  DrawList list;
  list.flats.reserve(UsualFlats);
  Mat4 view = camera.View();
  for (const Ref<Drawable>& drawable : SeenBy(camera)) {
    list.sortingOrder = drawable->sortingOrder;
    list.distance = view.Point(drawable->object->WorldPosition()).z;
    // Otherwise this drawable's flats would join the previous one's run and take over its order
    // and distance.
    list.runIsOpen = false;
    Guard([&] { drawable->Draw(list, camera); });
  }
  list.Sort();
  return list;
}

void DrawList::Add(const Quad& quad, const Ref<Picture>& picture, const QuadStyle& style) {
  Uses(picture, {});
  Add(Flat{quad, picture, style});
}

void DrawList::Add(const Letter& letter, const QuadStyle& style) { Add(Flat{letter, {}, style}); }

void DrawList::Add(Flat flat) {
  // Two quads, a mesh and a quad give the run 0 to 2, the solid, then the run 2 to 3. An open run
  // is always the last entry, because whatever adds another kind closes it first.
  if (!runIsOpen) {
    runIsOpen = true;
    entries.push_back({Run{flats.size()}, sortingOrder, Pass::SeeThrough, QuadQueue, distance});
  }
  flats.push_back(std::move(flat));
  std::get<Run>(entries.back().what).end = flats.size();
}

void DrawList::Add(const Mesh& mesh, const Material& material, const Mat4& world, std::span<const Mat4> bones) {
  if (bones.size() > Mesh::MostBones) Fail("A mesh has too many bones");
  if (mesh.indices.empty()) return;
  Uses(material.MainTexture(), {});
  runIsOpen = false;
  // The bones are copied, so the caller's span may go after the call.
  Solid solid{&mesh, &material, world, {bones.begin(), bones.end()}};
  entries.push_back({std::move(solid), sortingOrder, PassOf(material), material.queue, distance});
}

void DrawList::AddView(const Camera& camera) {
  runIsOpen = false;
  entries.push_back({&camera, sortingOrder, Pass::SeeThrough, QuadQueue, distance});
}

void DrawList::Uses(const Ref<Picture>& target, Vec2 pixels) {
  if (!target || !target->isRenderTarget) return;
  for (Use& use : uses) {
    if (use.target != target) continue;
    // Each axis grows by itself: 200 by 100 and then 150 by 300 give 200 by 300.
    use.pixels = {std::max(use.pixels.x, pixels.x), std::max(use.pixels.y, pixels.y)};
    return;
  }
  uses.push_back({target, pixels});
}

// Solids from near to far, so that hidden pixels are not shaded; what is see-through from far to near.
void DrawList::Sort() {
  auto rank = [](const Entry& entry) {
    // See-through entries at 5 and 9 rank as -5 and -9, so the farther comes first. Sorting order
    // outranks the pass: a see-through entry of order 0 is drawn before a solid of order 1.
    float along = entry.pass == Pass::SeeThrough ? -entry.distance : entry.distance;
    return std::tuple(entry.sortingOrder, entry.pass, entry.queue, along);
  };
  std::stable_sort(entries.begin(), entries.end(), [&](const Entry& a, const Entry& b) { return rank(a) < rank(b); });
}

bool DrawList::LeaveOutHidden(const std::function<bool(const Flat&)>& coversAll) {
  // Goes from the top down, so the first flat found to cover all hides the most.
  for (size_t i = entries.size(); i-- > 0;) {
    Run* run = std::get_if<Run>(&entries[i].what);
    for (size_t flat = run ? run->end : 0; run && flat-- > run->begin;) {
      if (!coversAll(flats[flat])) continue;
      // If flat 6 of a run 4 to 9 covers all, the run becomes 6 to 9. This precedes the erasing,
      // which shifts the entries under the pointer.
      run->begin = flat;
      entries.erase(entries.begin(), entries.begin() + i);
      std::erase_if(uses, [this](const Use& use) { return !Shows(use.target); });
      return true;
    }
  }
  return false;
}

bool DrawList::Shows(const Ref<Picture>& target) const {
  return std::ranges::any_of(entries, [&](const Entry& entry) {
    if (const auto* solid = std::get_if<Solid>(&entry.what)) return solid->material->MainTexture() == target;
    const auto* run = std::get_if<Run>(&entry.what);
    return run && std::any_of(flats.begin() + run->begin, flats.begin() + run->end,
                              [&](const Flat& flat) { return flat.picture == target || flat.style.mask == target; });
  });
}

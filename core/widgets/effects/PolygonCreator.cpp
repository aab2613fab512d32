/*
 * Reset computes the corners and triangles, and ApplyToMesh copies them into a new model. A later
 * Reset therefore shows only after another ApplyToMesh.
 */
#include "core/widgets/effects/PolygonCreator.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/world/MeshRenderer.h"

void PolygonCreator::Reset(const std::vector<float>& lengthRates, float radius, float startArc) {
  const auto count = static_cast<uint32_t>(lengthRates.size());
  if (count <= 2) Log::Error(Format("lengthRates Count is Low({0}) (3 over)Or lengthRates is Null", count));
  vertices.assign(1, {});
  m_tri.clear();
  for (uint32_t corner = 1; corner <= count; ++corner) {
    // With four corners and a startArc of 0, they lie at 90, 180, 270 and 360 degrees.
    float angle = (corner * 360.0f / count + startArc) * DegreesToRadians;
    vertices.push_back(Vec3{Cos(angle), Sin(angle), 0} * (radius * lengthRates[corner - 1]));
    // The remainder closes the fan: of four corners, the last joins 4 % 4 + 1 = 1. Indices start
    // at 1 because 0 is the centre.
    m_tri.insert(m_tri.end(), {0, corner, corner % count + 1});
  }
}

void PolygonCreator::ApplyToMesh(const Ref<MeshRenderer>& renderer) const {
  Ref<Model> model = New<Model>();
  Mesh& mesh = model->pieces.emplace_back().mesh;
  for (Vec3 place : vertices) mesh.vertices.push_back({.position = place, .normal = Vec3::Forward});
  mesh.indices = m_tri;

  // Kept from before SetModel, so that the renderer's own materials can be put back whatever the
  // new model brings.
  std::vector<Ref<Material>> materials = renderer->materials;
  renderer->SetModel(model);
  if (!materials.empty()) renderer->materials = std::move(materials);
}

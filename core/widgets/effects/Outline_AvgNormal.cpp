/*
 * Gen hands the mesh of each piece to MeshNormalAverage, which goes over the vertices twice: first
 * to sum the normals by place, then to give every vertex its group's mean.
 */
#include "core/widgets/effects/Outline_AvgNormal.h"

#include <map>

#include "engine/world/MeshRenderer.h"

KNOWN_TO_LAYOUTS(Outline_AvgNormal)

std::vector<Vec3> Outline_AvgNormal::MeshNormalAverage(const Mesh& mesh) {
  struct Group {
    Vec3 sum;
    float count = 0;
  };
  std::map<std::array<float, 3>, Group> groups;
  auto groupAt = [&](Vec3 place) -> Group& { return groups[{place.x, place.y, place.z}]; };

  for (const Mesh::Vertex& vertex : mesh.vertices) {
    Group& group = groupAt(vertex.position);
    group.sum += vertex.normal;
    ++group.count;
  }
  std::vector<Vec3> means;
  for (const Mesh::Vertex& vertex : mesh.vertices) {
    const Group& group = groupAt(vertex.position);
    // One entry per vertex, in the mesh's order. Normals (1, 0, 0) and (0, 1, 0) in one place both
    // become (0.5, 0.5, 0).
    means.push_back(group.sum / group.count);
  }
  return means;
}

void Outline_AvgNormal::Gen() {
  Ref<MeshRenderer> renderer = object->Get<MeshRenderer>();
  // Without a model, earlier tangents stay.
  if (!renderer || !renderer->GetModel()) return;
  tangents.clear();
  for (const Model::Piece& piece : renderer->GetModel()->pieces) tangents.push_back(MeshNormalAverage(piece.mesh));
}

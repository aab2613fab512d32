// The fence of a stadium as the match measures it. It stands on the object "FenceNode_" + the name of the scene.
#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

class Model;
class Template;
struct XmlNode;

class StadiumFence : public Component {
 public:
  std::vector<Vec3> Get_Pathpos() const { return nodes; }
  int GetFindListItem() const { return static_cast<int>(nodes.size()); }

  // With model="Name", the nodes are that model's path "Fence", along which it draws its wall.
  void Fill(Layout& layout) override;

  // For authoring, like nodeCount: the match does not read them.
  Vec3 createpos;
  int selectIDX = -1;

  // The posts, clockwise from above, with the fence's height in y. Neighbours differ in x, since slopes divide by it.
  // These usual ones leave out home plate and first base: every stadium brings its own.
  std::vector<Vec3> nodes{{-23.5f, 0.9f, 0},     {-27.2f, 0.9f, 10.5f},  {-27.4f, 6.17f, 11}, {-44.6f, 6.17f, 33},
                          {-59.2f, 6.2f, 52.1f}, {-59.45f, 2.3f, 52.3f}, {-68.8f, 4, 68.64f}, {-52.4f, 4, 94.5f},
                          {-32.8f, 4, 109.6f},   {0, 3.9f, 116.6f},      {32.8f, 4, 109.6f},  {52.4f, 4, 94.5f},
                          {68.8f, 4, 68.64f},    {59.45f, 2.3f, 52.3f}};
  int nodeCount = 0;

  // The nodes that can be raised block by block, and a block for each of them.
  int startBlockIDX = -1, endBlockIDX = -1;
  std::vector<Ref<Template>> blockObject;

 private:
  void TakeNodesOfModel(const XmlNode& element);

  Ref<Model> model;
};

// Walks the elements of a model: places, repeats and colours its shapes, and ties them to its bones.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/Xml.h"
#include "engine/world/Model.h"

namespace Modelling {

class ModelBuilder {
 public:
  explicit ModelBuilder(const XmlNode& file, Detail detail = Detail::Rich);

  Model Build();

 private:
  // What an element takes over from those around it.
  struct Context {
    Mat4 placement;
    Color color;
    std::optional<Color> top;
    int tint = 0;
    std::string material;
    std::vector<float> patch;
    int bone = -1;
    const XmlNode* tie = nullptr;  // The nearest that says which bones it moves with.
    bool mirrored = false;
  };

  // Kept until every bone is known, as a shape may name one that comes later.
  struct Shape {
    const XmlNode* element;
    Context context;
  };

  void AddCopies(const XmlNode& element, const Context& outer);
  void AddRepeated(const XmlNode& element, const Context& outer, const Mat4& place);
  void Add(const XmlNode& element, Context context);
  Context Styled(const XmlNode& element, Context context);
  int AddBone(const XmlNode& element, const Context& context);
  void AddShape(const Shape& shape);
  const Mesh& MeshOf(const XmlNode& element);
  void TieToBones(Mesh& mesh, const Context& context) const;
  int BoneCalled(const std::string& name, const Context& context) const;

  XmlNode root;
  Model model;
  std::vector<Shape> shapes;
  std::map<const XmlNode*, Mesh> meshes;  // The copies of a shape are made from one.
  std::map<std::string, Mesh> named;      // In place, for others to melt into.
  Random chance;
};

}  // namespace Modelling

// Makes the objects of an expanded layout and binds their components' members. The engine's own: see Template.h.
#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "engine/scene/Layout.h"

class LayoutBuilder {
 public:
  // Leaves the result hidden. When the layout is at fault it throws, and nothing stays behind.
  Ref<SceneObject> Build(const std::shared_ptr<const XmlNode>& element, const Ref<SceneObject>& parent,
                         const std::string& name);

  // Adds a component that no layout describes, with everything that it declares.
  Ref<Component> AddFromDeclaration(SceneObject& object, ComponentKinds::Adder add);

 private:
  // A component, or a group inside one, whose parts are to be found below an object.
  struct Asker {
    Ref<SceneObject> scope;
    Layout layout;
    int madeAbove = 0;  // How many made things it is nested in.
  };

  void BuildObject(SceneObject& object, const std::shared_ptr<const XmlNode>& element);
  std::vector<const Layout*> AddComponents(SceneObject& object, const XmlNode& element);
  void BindAll();
  void Bind(Asker& asker);
  void BindTemplates(Asker& asker, const Layout::Part& part);
  void BindObjects(Asker& asker, const Layout::Part& part, const std::vector<Ref<SceneObject>>& objects, int madeAbove);
  Ref<SceneObject> MakeMissing(Asker& asker, const Layout::Part& part);
  std::vector<Ref<SceneObject>> Candidates(const Asker& asker, const Layout::Part& part) const;
  void CollectNamed(const SceneObject& below, std::string_view name, std::vector<Ref<SceneObject>>& found) const;
  bool Asks(const SceneObject& object, std::string_view name) const;
  void CheckAttributes() const;

  std::deque<Asker> askers;
  std::vector<const XmlNode*> elements;
  std::vector<Scaffolding> scaffoldings;
};

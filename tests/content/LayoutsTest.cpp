#include <algorithm>
#include <map>
#include <set>

#include "engine/base/Assets.h"
#include "engine/device/Display.h"
#include "engine/scene/Hierarchy.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Inspection.h"
#include "tests/support/AppTest.h"

namespace {

using LayoutsTest = AppTest;

// Settings, styles and the like are XML files too.
bool IsLayout(const Asset& file) {
  const std::string& tag = file.Xml().tag;
  return tag == "object" || tag == "use" || tag == "scene" || ComponentKinds::Find(tag);
}

// With the templates inside it, which are otherwise read only when a row is made.
void Build(const std::shared_ptr<const XmlNode>& whole, const XmlNode& element, const std::string& name) {
  if (&element == whole.get() || element.tag == "template") {
    Guard([&] { Inspection::LookForStandIns(*MakeHidden(New<Template>(Template{{whole, &element}, name}))); });
  }
  for (const XmlNode& child : element.children) Build(whole, child, name);
}

TEST_F(LayoutsTest, EveryLayoutAndSceneHasAllThatItsComponentsAskFor) {
  for (AssetKind kind : {AssetKind::Layout, AssetKind::Scene}) {
    for (const Asset& file : Assets::All(kind)) {
      if (!IsLayout(file)) continue;
      Guard([&] {
        Ref<Template> layout = Template::Load(file);
        Build(layout->element, *layout->element, file.Path());
      });
    }
  }
}

TEST_F(LayoutsTest, NoScreenRunsOnAFallback) {
  // The example of ARCHITECTURE.md has its layout only while its own test runs.
  EXPECT_THAT(ComponentKinds::PathsOnFallback(), ElementsAre("UI/Prefabs/MovePopupUI"));
}

// As a player would find it after two seconds, in an App of its own.
void WithSample(std::string_view name, Vec2 shape, const std::function<void(App&)>& look) {
  App app;
  App::Enter in(app);
  Display::Current().nativeSize = shape;
  Samples::Find(name)();
  for (int frame = 0; frame < 20; ++frame) app.Frame(Clock::Span(0.1f));
  look(app);
}

bool HasSomethingToInspect(const XmlNode& element) {
  return element.tag == "label" || element.tag == "button" ||
         std::ranges::any_of(element.children, HasSomethingToInspect);
}

void NoteShownFiles(const SceneObject& object, std::set<std::string>& files) {
  if (!object.IsShown()) return;
  if (object.source) files.insert(object.source->place.substr(0, object.source->place.rfind(':')));
  for (const Ref<SceneObject>& child : object.Children()) NoteShownFiles(*child, files);
}

// Only what is shown can be inspected. The samples named after a screen come first, and the others only run while
// something is missing.
TEST(Samples, ShowEveryPopupAndPage) {
  std::map<std::string, std::string> missing;  // The root's tag, by file.
  for (const Asset& file : Assets::All(AssetKind::Layout)) {
    if (!file.Path().starts_with("UI/") || !IsLayout(file)) continue;
    const auto layout = Template::Load(file);
    if (HasSomethingToInspect(*layout->element)) missing.emplace(file.File(), layout->element->tag);
  }
  std::vector<std::string_view> names = Samples::Names();
  const auto isNamedAfterOne = [&](std::string_view name) {
    return std::ranges::any_of(missing, [name](const auto& layout) { return layout.second == name; });
  };
  std::ranges::stable_partition(names, isNamedAfterOne);
  for (std::string_view name : names) {
    if (missing.empty()) break;
    std::set<std::string> shown;
    WithSample(name, Inspection::Shapes[0], [&](App& app) {
      for (const Ref<SceneObject>& root : app.hierarchy->roots) NoteShownFiles(*root, shown);
    });
    std::erase_if(missing, [&shown](const auto& layout) { return shown.contains(layout.first); });
  }
  for (const auto& [file, tag] : missing) ADD_FAILURE() << "No sample shows " << file;
}

using SampleTest = testing::TestWithParam<std::string>;

// Opened anew at each shape, since code may measure the screen when it opens something.
TEST_P(SampleTest, RunsAndPassesInspectionAtEveryShape) {
  for (Vec2 shape : Inspection::Shapes) WithSample(GetParam(), shape, [](App&) { Inspection::Run(); });
}

// The samples register themselves before main, and the tests are listed after it has begun.
std::vector<std::string> SampleNames() {
  std::vector<std::string_view> names = Samples::Names();
  return {names.begin(), names.end()};
}

INSTANTIATE_TEST_SUITE_P(Every, SampleTest, testing::ValuesIn(SampleNames()),
                         [](const auto& info) { return info.param; });

}  // namespace

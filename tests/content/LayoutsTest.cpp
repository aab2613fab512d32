#include <algorithm>
#include <cstdio>
#include <map>
#include <set>

#include "engine/base/Assets.h"
#include "engine/device/Display.h"
#include "engine/device/Locale.h"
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

// Of two alike the first file's would hold, and the other's say nothing.
TEST_F(LayoutsTest, EveryStyleAndValueHasANameOfItsOwn) {
  std::map<std::string, std::string> fileOf;
  for (const Asset& file : Assets::All(AssetKind::Layout)) {
    if (!file.name.starts_with("Styles")) continue;
    for (const XmlNode& entry : file.Xml().children) {
      const auto [first, isNew] = fileOf.emplace(entry.tag + " " + entry.Get<std::string>("name"), file.File());
      EXPECT_TRUE(isNew) << first->first << " stands in " << first->second << " and in " << file.File();
    }
  }
}

TEST_F(LayoutsTest, NoScreenRunsOnAFallback) {
  // The example of ARCHITECTURE.md has its layout only while its own test runs.
  EXPECT_THAT(ComponentKinds::PathsOnFallback(), ElementsAre("UI/Prefabs/MovePopupUI"));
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

// Only what is shown can be inspected, and something of every such layout has to be. The samples run in many processes,
// so ./test compares these lines with those of the samples' own tests.
TEST(Samples, AskForWhatIsToBeShown) {
  for (const Asset& file : Assets::All(AssetKind::Layout)) {
    if (!file.Path().starts_with("UI/") || !IsLayout(file)) continue;
    const auto layout = Template::Load(file);
    if (HasSomethingToInspect(*layout->element)) std::printf("[ TO SHOW  ] %s\n", file.File().c_str());
  }
}

using SampleTest = testing::TestWithParam<std::string>;

// As a player would find it after two seconds, in an App of its own.
void Inspect(const std::string& sample, const char* language, Vec2 shape) {
  SCOPED_TRACE(std::string("in ") + language);
  App app;
  App::Enter in(app);
  Display::Current().nativeSize = shape;
  Locale::Current().Set(language);
  Samples::Find(sample)();
  for (int frame = 0; frame < 20; ++frame) app.Frame(Clock::Span(0.1f));
  Inspection::Run();

  std::set<std::string> files;
  for (const Ref<SceneObject>& root : app.hierarchy->roots) NoteShownFiles(*root, files);
  for (const std::string& file : files) std::printf("[  SHOWN   ] %s\n", file.c_str());
}

// Opened anew at each shape, since code may measure the screen when it opens something.
TEST_P(SampleTest, RunsAndPassesInspectionAtEveryShape) {
  for (Vec2 shape : Inspection::Shapes) Inspect(GetParam(), "en_US", shape);
}

// At 16:9 an inspection tries the other shapes too.
TEST_P(SampleTest, PassesInspectionInEveryLanguage) {
  for (const char* language : {"ko_KR", "ja_JP", "zh_TW", "es_MX"})
    Inspect(GetParam(), language, Inspection::Shapes[0]);
}

// The samples register themselves before main, and the tests are listed after it has begun.
std::vector<std::string> SampleNames() {
  std::vector<std::string_view> names = Samples::Names();
  return {names.begin(), names.end()};
}

INSTANTIATE_TEST_SUITE_P(Every, SampleTest, testing::ValuesIn(SampleNames()),
                         [](const auto& info) { return info.param; });

}  // namespace

#include "engine/base/Assets.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "tests/support/AppTest.h"

namespace {

using LayoutsTest = AppTest;

// The engine makes what a layout lacks and says so in the log. A finished screen needs none of that.
void ExpectNoScaffolding() {
  for (const std::string& line : LoggedLines()) {
    if (line.starts_with("The layout of ")) ADD_FAILURE() << line;
  }
}

// Settings, styles and the like are XML files too.
bool IsLayout(const Asset& file) {
  const std::string& tag = file.Xml().tag;
  return tag == "object" || tag == "use" || tag == "scene" || ComponentKinds::Find(tag);
}

// With the templates inside it, which are otherwise read only when a row is made.
void Build(const std::shared_ptr<const XmlNode>& whole, const XmlNode& element, const std::string& name) {
  if (&element == whole.get() || element.tag == "template") {
    Guard([&] { MakeHidden(New<Template>(Template{{whole, &element}, name})); });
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
  ExpectNoScaffolding();
}

TEST_F(LayoutsTest, NoScreenRunsOnAFallback) {
  // The example of ARCHITECTURE.md has its layout only while its own test runs.
  EXPECT_THAT(ComponentKinds::PathsOnFallback(), ElementsAre("UI/Prefabs/MovePopupUI"));
}

struct SampleTest : AppTest, testing::WithParamInterface<std::string> {};

TEST_P(SampleTest, OpensAndRunsWithoutAnError) {
  Samples::Find(GetParam())();
  RunSeconds(2);
  ExpectNoScaffolding();
}

// The samples register themselves before main, and the tests are listed after it has begun.
std::vector<std::string> SampleNames() {
  std::vector<std::string_view> names = Samples::Names();
  return {names.begin(), names.end()};
}

INSTANTIATE_TEST_SUITE_P(Every, SampleTest, testing::ValuesIn(SampleNames()),
                         [](const auto& info) { return info.param; });

}  // namespace

/*
 * Compares, for each qualityType, the graphics settings under which an object made from the same
 * layout is shown.
 */
#include "core/settings/SaveData.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "tests/support/AppTest.h"

using QualityTest = AppTest;

TEST_F(QualityTest, AnObjectShowsUnderTheOptionsThatItsLayoutNames) {
  using enum GraphicsOption;
  for (auto [type, expected] :
       {std::pair{"Below", "None High Medium "}, {"Above", "Medium Low "}, {"Select", "Medium "}}) {
    std::string shownUnder;
    // The names are joined in this order, so the expected strings must list them from None to Low.
    for (GraphicsOption option : {None, High, Medium, Low}) {
      SaveData::Instance()->SetGraphic(option);
      std::string layout = Format(R"(<QuintaroQuality graphicsOption="Medium" qualityType="{0}"/>)", type);
      if (Make(Template::Parse(layout))->IsShown()) shownUnder += ToText(option) + " ";
    }
    EXPECT_EQ(shownUnder, expected) << type;
  }
}

// Each way in which a screen can be broken, planted in a popup, and the look-alikes that are not broken.
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/device/Display.h"
#include "engine/render/DepthBand.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Flaw.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "tables/SysMessageTable.h"
#include "tests/support/ClientTest.h"

namespace {

// The screen in which the plants stand. It binds one label and knows one event; the
// ForgottenWidget plant puts a second Planter inside it without that label.
class Planter : public Screen {
 public:
  void Fill(Layout&) override;
  // Does nothing when clicked. It is there so that the name can be found, and OnClickWel, one
  // letter short, cannot.
  void OnClickWell() {}

  Ref<Label> lb_Needed;
};

SCREEN(Planter, Screen, WIDGETS(lb_Needed) EVENTS(OnClickWell))

struct Plant {
  // Becomes part of the test's name, so it has to be unique within its array and made of letters,
  // digits and underscores.
  std::string name;
  std::string layout;  // What stands in a dialog of 900 by 560.
  std::string error;   // Empty for what is sound.
  // Runs once the screen is made, on the object named 'it'. A plant that sets this must therefore
  // have such an object in its layout, even an empty one.
  void (*act)(SceneObject& it) = nullptr;
};

// Found by googletest through the type's namespace, so a failure shows the plant's name instead of
// its bytes.
void PrintTo(const Plant& plant, std::ostream* out) { *out << plant.name; }

// A button that has a style and a handler, so that a plant built on it is wrong in one way at
// most. The space at the end lets further attributes follow. It must stay above the two arrays,
// which read it while they are initialised in order.
const std::string Good = "style='GoldButton' click='OnClickWell' ";

// The third member is a piece of the message to expect, not the whole. Pieces such as "OffPlate: "
// name just the kind of flaw. Those that give a screen of 1200 or 2100 by 900 are for plants that
// go wrong in a narrower or wider shape than 1600 by 900: CoveredAt21To9 has its touch area 1050
// from the left edge, past the middle of the narrower screens and right on the middle of one 2100
// wide.
const Plant Faults[] = {
    {"HiddenSprite", "<sprite name='it' image='Icon_Typo' size='9' hidden='true'/>",
     "it (layout:3) asks for the picture \"Icon_Typo\""},
    {"SpriteSetByCode", "<sprite name='it' size='9'/>", "\"Icon_Typo\"",
     [](SceneObject& it) { it.Get<Sprite>()->image = "Icon_Typo"; }},
    {"MisspeltMemberOfAFamily", "<texture name='it' size='9'/>", "\"Texture/CardThumbnail/Typo\"",
     [](SceneObject& it) { it.Get<Texture>()->Load("Texture/CardThumbnail/Typo"); }},
    {"PictureFromThePack", "<object name='it'/>", "There is no picture \"Texture/Shop/Typo\"",
     [](SceneObject&) { ResourceManager::LoadResource<Picture>("Texture/Shop/Typo"); }},
    {"Sound", "<object name='it'/>", "There is no sound \"Sound/UI/Typo\"",
     [](SceneObject&) { AudioManager::Instance()->PlaySFX("Sound/UI/Typo"); }},
    {"Text", "<object name='it'/>", "There is no text 987654", [](SceneObject&) { TextOf(SysMessageType(987654)); }},
    {"State", "<animator name='it'><clip name='Open' length='0.1'/></animator>", "has no animation state Opne",
     [](SceneObject& it) { it.Get<Animator>()->Play("Opne"); }},
    {"StateOfAnEmptyAnimator", "<animator name='it'/>", "has no animation state Open",
     [](SceneObject& it) { it.Get<Animator>()->Play("Open"); }},
    {"Event", "<animator><clip name='Open' length='0.1'><event time='0.05' name='OnClickWel'/></clip></animator>",
     "nobody hears the animation's event OnClickWel"},
    {"ForgottenWidget", "<Planter/>", "lacks lb_Needed"},
    {"ShrunkCaption", "<button name='it' " + Good + "caption='Claim every reward in the mailbox'/>",
     "it/Label (layout:3) shrinks from 32"},
    {"TextOverTheEdge", "<label style='Body' text='A long name runs on' pivot='Left' at='300 0'/>", "OffPlate: "},
    {"TextOverThePlateBehindIt", "<sprite style='Inset' size='100 60'/><label style='Body' text='1,000,000,000'/>",
     "OffPlate: "},
    {"Cut", "<label style='Body' overflow='Clamp' size='200 40' text='Bottom of the ninth, two outs'/>",
     "is cut to \"Bottom of"},
    {"IntoTheNextText", "<label text='Strikeouts'/><label text='0' at='40 0'/>", "Crowded: "},
    {"BelowAPicture", "<label name='it' text='Strikeouts'/><sprite image='Btn_Gold' size='90 60' at='60 0'/>",
     "it (layout:3) lies partly below"},
    {"WithoutGlyphs", "<label text='Home run \U000F0000'/>", "Unprinted: "},
    {"Unfilled", "<label text='You won {0:n0} gold'/>", "shows \"You won {0:n0} gold\""},
    {"UnfilledBesideATeamLikeOne", "<label text='{0, you won {1,3} games'/>", "Unfilled: "},
    {"OffTheScreen", "<button " + Good + "at='0 -460'/>", "out of the screen, on a screen of 1600 by 900"},
    {"BesideItsList", "<scroll clip='400 200'><button " + Good + "at='400 -500'/></scroll>", "out of its scroll view"},
    {"BelowAnother", "<button name='it' " + Good + "/><touch name='over' size='300'/>", "it (layout:3) lies below"},
    {"BelowItsOwnCover", "<button " + Good + "/><touch style='Cover'/>", "Covered: "},
    {"CoveredAt4To3", "<button " + Good + "at='0 100'/><anchor side='Bottom' at='0 700'><touch size='90'/></anchor>",
     "on a screen of 1200 by 900"},
    {"CoveredAt21To9", "<button " + Good + "/><anchor side='Left' at='1050 0'><touch size='90'/></anchor>",
     "on a screen of 2100 by 900"},
    {"BelowAnotherPage", "<button name='it' " + Good + "/>", "lies below UIManager/defaultTrans/Bar",
     [](SceneObject&) {
       // As wide as the screen and centred like the button, so it lies over it.
       const Ref<Template> bar = Template::Parse("<panel name='Bar'><touch size='1600 100'/></panel>");
       // One whole band above the depth the test gives its own screen, which puts the bar in front
       // although both hang below the same parent.
       DepthBand::Set(*Make(bar, UIManager::Instance()->defaultTrans), UIDepth::Pages + DepthBand::Width);
     }},
    {"WithoutAHandler", "<button style='GoldButton'/>", "is a button without a handler"},
    {"MisspeltClick", "<button style='GoldButton' click='OnClickWel 2'/>", "sends OnClickWel, which nobody hears"},
    {"ExcusedForSomethingElse", "<label text='{0}' excuse='Shrunk' locked='true'/>", "Unfilled: "},
};

// Most of these sit close to a fault above and differ in the one thing that excuses them.
// ScrolledAway has 30 rows 90 apart, the last 2,610 below the first, but its scroll view can bring
// them in. Hidden has no handler, an unfilled caption and a place off the screen, all forgiven
// because it is not shown. SlidingIn takes 9 seconds to arrive while the test runs 0.3, so it is
// still on its way. The empty error in some rows is there to reach the act behind it.
const Plant LookAlikes[] = {
    {"ScrolledAway", "<scroll clip='400 200'><button " + Good + "caption='Row' repeat='30' step='0 -90'/></scroll>"},
    {"OfATeamLikeAPlaceholder", "<label text='The first game for {0, at last. {0: 3 wins'/>"},
    {"Locked", "<object locked='true'><button style='GoldButton'/></object><touch size='300'/>"},
    {"BelowALock", "<button " + Good + "/><touch size='300' locked='true'/>"},
    {"Disabled", "<button style='GoldButton' interactable='false'/>"},
    {"Hidden", "<button style='GoldButton' caption='{0}' at='5000 0' hidden='true'/>"},
    {"OverATextOnAPlateOfItsOwn",
     "<label text='Equip'/><sprite style='Inset' size='300 80'><label text='Worn'/></sprite>"},
    {"BelowWhatCanBeSeenThrough",
     "<label text='Strikeouts'/><sprite image='Eff_Ring' size='300'/><object at='60 0'>"
     "<sprite image='Btn_Gold' size='90 60' alpha='0.3'/><sprite image='Btn_Gold' size='90 60' "
     "additive='true'/></object>"},
    {"OneAboveTheOther", "<label text='Strikeouts'/><label text='0' at='0 -30'/>"},
    {"SlidingIn", "<button " + Good + "><with is='tween-position' from='3000 0' to='0 0' seconds='9'/></button>"},
    {"BelowAQuestionOfItsOwn",
     "<button style='GoldButton'/><object><touch style='Cover'/><label text='Sure?'/></object>"},
    {"BelowAPopup", "<button name='it' style='GoldButton' caption='{0}'/>", "",
     [](SceneObject&) { CreateDefaultPopup({.text = "Hello"}); }},
    {"BelowAPopupWithoutACover", "<button name='it' " + Good + "/>", "",
     [](SceneObject&) {
       // No Cover style here, unlike the usual popup: the bubble's touch area alone lies over the
       // button.
       const Ref<Template> bubble = Template::Parse("<panel><touch size='300'/></panel>");
       // The popup depth is what marks this as a popup in front of the page, so the button below
       // it is not at fault.
       DepthBand::Set(*Make(bubble, UIManager::Instance()->popupTrans), UIDepth::Popups);
     }},
    {"ExcusedByTheLayout", "<object excuse='StandIn Unfilled'><sprite image='Typo'/><label text='{0}'/></object>"},
    {"BelowAPictureThatMayLieThere",
     "<label text='Strikeouts'/><sprite image='Btn_Gold' size='90 60' at='60 0' excuse='Overlaid'/>"},
    {"ExcusedByTheSample", "<button name='it' style='GoldButton'/>", "",
     [](SceneObject& it) { Flaws::Excuse(it.Parent(), Flaw::Unbound); }},
};

// Takes just the parameter from googletest, since ClientTest already brings the fixture.
struct BrokenScreenTest : ClientTest, testing::WithParamInterface<Plant> {};

// Makes a Planter around the plant, lets its act run, gives it time to move and then taps. The
// same body serves faults and look-alikes; they differ in whether an error is announced first.
TEST_P(BrokenScreenTest, AWalkFindsJustWhatIsWrong) {
  const Plant& plant = GetParam();
  // Comes before the screen is made, so that an error raised while making it is already expected.
  if (!plant.error.empty()) ExpectError(plant.error);
  // The two line breaks put the plant on the third line, which is why the messages say layout:3.
  // Adding or removing one would break those rows.
  const Ref<SceneObject> screen =
      Make(Template::Parse("<Planter is='panel'><label name='lb_Needed'/>\n<touch style='Frame' title='Planted'>\n" +
                           plant.layout + "</touch></Planter>"),
           UI().defaultTrans);
  // Set before act, because some acts place something else relative to this depth.
  DepthBand::Set(*screen, UIDepth::Pages);
  if (plant.act) plant.act(*screen->FindBelow("it"));
  // Long enough for the planted clip of 0.1 seconds to play through and send its event at 0.05.
  RunSeconds(0.3f);

  const std::vector<Ref<Label>> labels = screen->GetAllBelow<Label>();
  // The first label is lb_Needed and the second the frame's title, both ahead of whatever the
  // plant adds. at() throws if the frame has made no title.
  const Vec3 titleBefore = labels.at(1)->object->WorldPosition();
  player.TapAt({1, 1});
  // The messages speak of several screen shapes, so by now the display has to be back in the first
  // one, with the title where it stood before the tap.
  EXPECT_EQ(Display::Current().nativeSize, Inspection::Shapes[0]);
  EXPECT_EQ(labels.at(1)->object->WorldPosition(), titleBefore);
}

std::string NameOfPlant(const testing::TestParamInfo<Plant>& info) { return info.param.name; }

// The two prefixes keep the sets apart in the test names, so either can be run alone, and a name
// may occur in both arrays.
INSTANTIATE_TEST_SUITE_P(Fault, BrokenScreenTest, testing::ValuesIn(Faults), NameOfPlant);
INSTANTIATE_TEST_SUITE_P(Sound, BrokenScreenTest, testing::ValuesIn(LookAlikes), NameOfPlant);

}  // namespace

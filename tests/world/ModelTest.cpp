/*
 * Turns short XML shapes into models and checks them by volume, vertex count, last corner or error
 * text, then puts models into a scene to check bones and materials. The tables of shapes go
 * through Build, which wraps them in a model element and names the source "test". Models that must
 * be found by name are lent by Assets::Temporary objects, kept in scope while the test needs them.
 */
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Template.h"
#include "engine/world/MeshRenderer.h"
#include "engine/world/Model.h"
#include "tests/support/AppTest.h"

using testing::ThrowsMessage;

namespace {

Ref<Model> Build(std::string shapes) { return Model::Build(XmlNode::Parse("<model>" + shapes + "</model>", "test")); }

// Right only for a surface without holes whose triangles all face outward.
float Volume(const Mesh& mesh) {
  float volume = 0;
  for (size_t i = 0; i < mesh.indices.size(); i += 3) {
    auto corner = [&](int n) { return mesh.vertices[mesh.indices[i + n]].position; };
    // Signed volume of the tetrahedron between the triangle and the origin. What lies outside the
    // solid cancels out, so it may stand anywhere; one turned inside out comes out negative and
    // fails.
    volume += Dot(corner(0), Cross(corner(1), corner(2))) / 6;
  }
  return volume;
}

struct ModelTest : AppTest {
  // The mirrored bone yields an "R Arm" at x = 1 beside the "L Arm" at -1, with a card of its own.
  // The bend divides a card between arm and trunk: wholly the arm's at its outer edge, half and
  // half at the arm's origin.
  Assets::Temporary arms{"TestArms.model", R"(<model>
    <bone name="Trunk" at="0 1 0">
      <bone name="L Arm" at="-1 0 0" mirror="true">
        <card at="-1 0 0" size="2" bends="-3 0 0, 1 0 0, Trunk"/>
      </bone>
      <box material="Unlit" tint="2"/>
    </bone>
  </model>)"};
};

TEST_F(ModelTest, SolidsAreClosedAndFaceOutward) {
  // The volumes follow from geometry: the ellipsoid is 4/3 Pi * 1 * 2 * 3 = 8 Pi, the closed sweep
  // a 6 by 6 square less a 4 by 4 one, and three mirrored repeats make 6 unit boxes. The polygon
  // runs both ways round, as either must end up facing outward.
  for (auto [shape, volume] : {
           std::pair{"<box size='1 2 3' at='5 5 5' turn='10 20 30'/>", 6.0f},
           {"<box size='2' round='0.01' scale='-1 1 1'/>", 8},
           {"<sphere radius='1 2 3' sides='96'/>", 8 * Pi},
           {"<capsule from='1 1 1' to='1 -1 1' radius='1' sides='96'/>", 10 * Pi / 3},
           {"<cylinder to='3 0 0' radius='2 0' oval='1 0.5' sides='96'/>", 2 * Pi},
           {"<lathe profile='1 0; 2 0; 2 1 #ff0000; 1 1; 1 0' sides='96'/>", 3 * Pi},
           {"<polygon points='0 0; 0 3; 1 3; 1 1; 3 1; 3 0' height='2' at='0 1 0'/>", 10},
           {"<polygon points='3 0; 3 1; 1 1; 1 3; 0 3; 0 0' height='2' at='0 1 0'/>", 10},
           {"<path name='P' points='0 0; 0 4'/><sweep points='P; 4 4; 4 0' closed='true' profile='0 0; 0 1; 1 1; 1 0; "
            "0 0'/>",
            20},
           {"<part name='P'><box/></part><use part='P' at='2 0 0' repeat='3' spin='40' mirror='true'/>", 6},
       }) {
    // A hundredth leaves room for flat sides in place of curves and for the rounded box.
    EXPECT_NEAR(Volume(Build(shape)->pieces.at(0).mesh), volume, volume / 100) << shape;
  }
}

TEST_F(ModelTest, AFaultyOneNamesItsLine) {
  Assets::Temporary loop{"TestLoop.model", "<model><import model='TestLoop'/></model>"};
  for (auto [shapes, why] : {
           std::pair{"\n<box radius='1'/>", "test:2: <box>: it has no attribute radius"},
           {"\n<lathe profile='1 1'/>", "test:2: <lathe>: a profile needs"},
           {"<cube/>", "no such element"},
           {"<box tint='5'/>", "tint"},
           {"<box bone='Nobody'/>", "Nobody"},
           {"<bone name='Head' mirror='true'/>", "name of its own"},
           {"<part name='P'><use part='P'/></part><use part='P'/>", "circle"},
           {"<path name='P' points='P'/><line points='P'/>", "circle"},
           {"<line points='0 0; Nowhere'/>", "no point, arc or path"},
           {"<import model='Nowhere'/>", "Nowhere"},
           {"<import model='TestLoop'/>", "circle"},
           {"\n<box size='$wide'/>", "test:2: <box>: there is no value $wide"},
           {"<part name='P' wide='1'/><use part='P' wdie='2'/>", "no attribute wdie"},
       }) {
    EXPECT_THAT([shapes = shapes] { Build(shapes); }, ThrowsMessage<Failure>(HasSubstr(why)));
  }
}

TEST_F(ModelTest, ImportedPartsTakeTheValuesAndPathsOfTheirUser) {
  Assets::Temporary kit{"TestKit.model", R"(<model>
    <values tall="2"/>
    <path name="Plot" points="0 0; 0 1; 1 1; 1 0"/>
    <part name="House" storeys="$tall"><polygon points="Plot" height="$storeys"/></part>
    <box size="100"/>
  </model>)"};
  // What the user defines wins although it comes after the import. Storeys given to one use leave
  // the next at the default, 5 + 2 = 7. A value is put in as text, so $tall.5 with a tall of 4
  // reads 4.5. The kit's loose box stays out, or it would add a million.
  for (auto [own, volume] : {
           std::pair{"<use part='House'/>", 2.0f},
           {"<values tall='3'/><use part='House'/>", 3},
           {"<use part='House' storeys='5'/><use part='House'/>", 7},
           {"<path name='Plot' points='0 0; 0 2; 2 2; 2 0'/><use part='House'/>", 8},
           {"<part name='Row' tall='4'><use part='House' storeys='$tall.5'/></part><use part='Row'/>", 4.5f},
       }) {
    EXPECT_NEAR(Volume(Build(std::string("<import model='TestKit'/>") + own)->pieces.at(0).mesh), volume, 0.01f) << own;
  }
}

TEST_F(ModelTest, SweepsAndCopiesFollowAPathAndItsHeights) {
  // The path ends at z = 10 with height 4. Lift adds it, 1 + 4 = 5, and Stretch multiplies by it,
  // 0.5 * 4 = 2. Cards every 2.4 come to five with the last centred on the very end, so the
  // spacing is fitted to 10 / 4 = 2.5.
  for (auto [shape, count, last] : {
           std::tuple{"<sweep points='P' profile='0 0; 0 1'/>", 4u, Vec3{0, 1, 10}},
           {"<sweep points='P' profile='0 0; 0 1' heights='Lift'/>", 4u, {0, 5, 10}},
           {"<sweep points='P' profile='0 0; 0 0.5' heights='Stretch'/>", 4u, {0, 2, 10}},
           {"<card size='2' at='0 0 3' along='P' every='2.4' heights='Lift'/>", 20u, {-3, 5, 11}},
           {"<card size='2' along='P' heights='Stretch'/>", 8u, {0, 4, 11}},
           {"<card size='2' along='polar 90 7'/>", 4u, {7, 1, -1}},
       }) {
    Ref<Model> model = Build(std::string("<path name='P' points='0 0 2; polar 0 10 4'/>") + shape);
    const Mesh& mesh = model->pieces.at(0).mesh;
    EXPECT_EQ(mesh.vertices.size(), count) << shape;
    EXPECT_THAT(mesh.vertices.back().position, IsNear(last)) << shape;
    EXPECT_THAT(model->paths.at("P").back(), IsNear(Vec3{0, 4, 10}));
  }
}

TEST_F(ModelTest, ASweepsPictureSlidesFromRowToRowOrEndsWithAWholeTile) {
  // The third row has slid twice by 2, so 10 becomes 14. A length of 10 holds 3.33 tiles of 3,
  // rounded to three, which ends at 9; a tile of 30 still appears once and whole.
  for (auto [more, end] : {std::pair{"", 10.0f}, {"rows='3' rowSlide='2'", 14}, {"tile='3'", 9}, {"tile='30'", 30}}) {
    Ref<Model> model = Build(std::string("<sweep points='0 0; 0 10' profile='0 0; 0 1' ") + more + "/>");
    EXPECT_FLOAT_EQ(model->pieces.at(0).mesh.vertices.back().uv.x, end) << more;
  }
}

TEST_F(ModelTest, BonesAreObjectsThatBendIt) {
  auto camera = Make<Camera>(Template::Parse("<camera/>"));
  auto shown = Make<MeshRenderer>(Template::Parse("<mesh model='TestArms' at='0 0 9'/>"));
  auto arm = shown->object->Find("Trunk/R Arm");
  EXPECT_THAT(arm->WorldPosition(), IsNear(Vec3{1, 1, 9}));
  arm->rotation = Quat::About(Vec3::Forward, 90);

  DrawList list = DrawList::Of(*camera);
  const auto& drawn = std::get<DrawList::Solid>(list.entries.at(0).what);
  auto posed = [&](size_t index) {
    const Mesh::Vertex& v = drawn.mesh->vertices.at(index);
    return Mix(drawn.bones[v.bones[0]].Point(v.position), drawn.bones[v.bones[1]].Point(v.position), v.secondBoneShare);
  };
  EXPECT_THAT(posed(0), IsNear(Vec3{-3, 0, 9}));
  EXPECT_THAT(posed(4), IsNear(Vec3{2, 3, 9}));
  // This corner rests at (1, 0, 9). The turned arm alone would take it to (2, 1, 9) and the trunk
  // leaves it in place, so half of each gives the result.
  EXPECT_THAT(posed(5), IsNear(Vec3{1.5f, 0.5f, 9}));

  auto sleeves = SceneObject::Make()->Add<MeshRenderer>();
  sleeves->SetModel(shown->GetModel(), shown->object);
  // Given the object of a model already shown, the sleeves hang on its bones instead of on their
  // own.
  EXPECT_EQ(sleeves->bones, shown->bones);
}

TEST_F(ModelTest, EachCopyHasItsOwnMaterials) {
  auto camera = Make<Camera>(Template::Parse("<camera/>"));
  auto layout = Template::Parse("<mesh model='TestArms' tints='#ffffff #0000ff' extraMaterials='Shadow'/>");
  auto first = Make<MeshRenderer>(layout), second = Make<MeshRenderer>(layout);
  first->SetColor("_Color2", Color::Black);
  EXPECT_EQ(first->materials.at(1)->ColorOr("_Color2", {}), Color::Black);
  EXPECT_EQ(second->materials.at(1)->ColorOr("_Color2", {}), (Color{0, 0, 1}));
  second->object->Hide();
  // The copy still shown has two pieces, each drawn with its own material and again with Shadow.
  EXPECT_EQ(DrawList::Of(*camera).entries.size(), 4u);
}

TEST_F(ModelTest, AllThatAreShippedCanBeBuiltWithTheirMaterials) {
  for (const Asset& asset : Assets::All(AssetKind::Model)) {
    EXPECT_NO_THROW(SceneObject::Make()->Add<MeshRenderer>()->SetModel(Model::Load(asset))) << asset.File();
  }
}

}  // namespace

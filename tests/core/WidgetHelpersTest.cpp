/*
 * Builds the small helper components from layouts, each test with its own, and checks what they do
 * to the widget, label, mesh or particles they sit on. A test usually shows a layout, changes one
 * thing such as the screen, language, text or visibility, runs some frames and compares the
 * result. Helpers that work when shown are triggered again by Reshow or by Hide. Display, language
 * and saved settings are shared by the whole application, so the order in which a test sets them
 * and shows its objects matters.
 */
#include "core/pools/VFXObject.h"
#include "core/settings/LanguageSettings.h"
#include "core/settings/SaveData.h"
#include "core/widgets/effects/AnimationHelpers.h"
#include "core/widgets/effects/CaptureScreenShot.h"
#include "core/widgets/effects/Outline_AvgNormal.h"
#include "core/widgets/effects/ParticleScale.h"
#include "core/widgets/effects/PolygonCreator.h"
#include "core/widgets/looks/UIColorChanger.h"
#include "core/widgets/looks/WidgetLocalizedText.h"
#include "core/widgets/placing/MoveIphoneX.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "core/widgets/placing/UIResolution.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Service.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "engine/world/MeshRenderer.h"
#include "engine/world/Particles.h"
#include "tables/TableManager.h"
#include "tests/core/CommonWidgetTest.h"

using WidgetHelpers = CommonWidgetTest;

TEST_F(WidgetHelpers, WidthsFollowTheScreensProportions) {
  Show(R"(<object>
    <grid name="Row" is="UIResolutionGrid" cell="300"><object/><object name="Second"/></grid>
    <grid name="Column" is="UIResolutionGrid" cell="300" vertical="true"/>
    <panel name="Clip" is="UIResolutionPanel" clip="300"/>
    <widget name="Box" is="UIResolutionWidget" size="300"/>
    <UIResolutionMesh name="Plane" scale="3 2 5"/>
  </object>)");
  // 1600 by 900 is 16:9 and changes nothing. At 1800 the width is 300 * 1800 / 1600 = 337.5, which
  // grid and widget cut to 337 while the clip keeps the fraction. Going back must give 300 again,
  // so the width is always worked out from the original one.
  for (auto [screenWidth, width] : {std::pair{1600.0f, 300.0f}, {1800, 337.5f}, {1600, 300}}) {
    Display::Current().nativeSize = {screenWidth, 900};
    RunFrames();
    EXPECT_EQ(player.Find("Second")->position.x, Trunc(width));
    EXPECT_EQ(player.Find<Widget>("Box")->size.x, Trunc(width));
    EXPECT_NEAR(player.Find<Panel>("Clip")->clip.x, width, 0.01f);
    EXPECT_EQ(player.Find<Grid>("Column")->cell.x, 300);
    // The plane takes a hundredth of the width, 3.375 at 1800, keeps its height and gets a depth
    // of 1.
    EXPECT_THAT(player.Find("Plane")->scale, IsNear(Vec3{width / 100, 2, 1}));
  }
  // A vertical grid does not follow the width, and its helper has removed itself.
  EXPECT_FALSE(player.Find<UIResolutionGrid>("Column"));
}

TEST_F(WidgetHelpers, AnObjectKeepsClearOfTheNotchOnItsSideOnly) {
  auto mover = Show<MoveIphoneX>("<MoveIphoneX at='100 0'/>");
  // This coroutine watches for changes, so it has to run before the display is altered.
  mover->Start(mover->WaitForRotate());
  const struct {
    Vec2 screen;
    Rect safe;
    // A safe area that ends at 0.95, on the right or on the upright screen's far end, moves the
    // object from 100 to 38. A notch at the near side does not concern it, and it returns to 100,
    // so the shift does not add up.
    float x;
  } cases[] = {{{2000, 900}, {{0, 0}, {0.95f, 1}}, 38},
               {{900, 2000}, {{0, 0}, {1, 0.95f}}, 38},
               {{2000, 900}, {{0.05f, 0}, {1, 1}}, 100}};
  for (const auto& one : cases) {
    Display::Current().nativeSize = one.screen;
    Display::Current().safeShare = one.safe;
    RunFrames();
    EXPECT_EQ(mover->object->position.x, one.x);
  }
}

TEST_F(WidgetHelpers, AFollowerStandsBesideThePrintedText) {
  const struct {
    const char* pivot;
    bool left;
    // How many printed widths lie between the label's position and the wanted edge. With the pivot
    // at the right, the right edge is the position itself, 0, and the left edge is one width
    // before it, -1.
    float widths;
  } cases[] = {{"TopLeft", false, 1}, {"Left", true, -1},   {"Right", false, 0},
               {"Right", true, -1},   {"Top", false, 0.5f}, {"Center", true, -0.5f}};
  for (const auto& one : cases) {
    auto follower =
        Show<TextWidthPosition>(Format("<object><label name='Name' text='Slugger' size='600 50' at='20 0' pivot='{0}'/>"
                                       "<TextWidthPosition lbl='Name' space='5' bLeft='{1}'/></object>",
                                       one.pivot, one.left ? "true" : "false"));
    // The width of the printed text counts, not the 600 of the label's box. A space of 5 shows up
    // as a distance of 10 on either side.
    EXPECT_FLOAT_EQ(follower->object->position.x,
                    20 + one.widths * follower->lbl->PrintedSize().x + (one.left ? -10 : 10));
  }
}

TEST_F(WidgetHelpers, ShowingAnEntryAgainMovesItsFollowersToTheNewText) {
  auto entries = Show<TextWidthActiveObj>(R"(<TextWidthActiveObj>
    <label name="Name" text="Al" pivot="Left"/>
    <object name="activeObjs"><TextWidthPosition name="Star" lbl="Name"/></object>
  </TextWidthActiveObj>)");
  Ref<Label> name = player.Find<Label>("Name");
  name->text = "Alexandra";
  // The entry is already shown, and showing it again is what makes its followers measure the new
  // text.
  entries->SetActive(0, true);
  EXPECT_EQ(player.Find("Star")->position.x, name->PrintedSize().x);
  // There is one entry, so -1 and 1 are outside the list and must be ignored.
  for (int outside : {-1, 1}) entries->SetActive(outside, false);
  EXPECT_TRUE(player.Find("Star")->IsShown());
}

TEST_F(WidgetHelpers, AStackClosesTheGapOfAHiddenItem) {
  Ref<SceneObject> stack = Show(R"(<UIReposition startPosition="0 100">
    <UIRepositionItem name="uIRepositions" move="0 40"/>
    <UIRepositionItem name="uIRepositions" move="0 60"/>
    <UIRepositionItem name="uIRepositions" move="0 20"/>
  </UIReposition>)");
  EXPECT_EQ(stack->Child(2)->position.y, 10);
  stack->Child(1)->Hide();
  // Hiding the middle item gives back its whole move of 60, from 10 to 70, at once and without a
  // frame in between.
  EXPECT_EQ(stack->Child(2)->position.y, 70);
}

TEST_F(WidgetHelpers, TheFirstCentringJumpsAndLaterOnesGlide) {
  Ref<SceneObject> scroll = Show(R"(<scroll moves="Horizontal" clip="400">
    <grid is="UICentetOnChildCustom" at="150 0" cell="400"><widget name="Page#" size="400" repeat="3"/></grid>
  </scroll>)");
  RunFrames();
  // The grid stands at 150, so the scroll goes to -150 for the first page, within one step.
  EXPECT_EQ(scroll->position.x, -150);
  player.Drag(scroll, {-300, 0});
  // The drag leaves the scroll on its way to the second page, one cell further at -150 - 400 =
  // -550. Not having arrived yet shows that it glides.
  EXPECT_GT(scroll->position.x, -540);
  RunSeconds(2);
  EXPECT_EQ(scroll->position.x, -550);
}

TEST_F(WidgetHelpers, TintsDoNotAddUpAndWhiteRestores) {
  auto changer = Show<UIColorChanger>("<UIColorChanger><label effectColor='#ff0000' hidden='true'/></UIColorChanger>");
  Ref<Label> label = changer->object->GetBelow<Label>();
  changer->SetColorTint(Color::White);  // Nothing is remembered yet.
  // Set after the white tint, this green would be lost later if that call had remembered the
  // colours it found.
  label->color = {0, 1, 0, 0.5f};
  changer->SetColorTint({0.1f, 0.1f, 0.1f});
  // The tint works on the remembered colour, not on the last result: green is 1 * 0.5 = 0.5, not
  // 0.1 * 0.5. Alpha stays as it was, and the hidden label is tinted as well.
  changer->SetColorTint({0.5f, 0.5f, 0.5f});
  EXPECT_EQ(label->color, (Color{0, 0.5f, 0, 0.5f}));
  EXPECT_EQ(label->effectColor, (Color{0.5f, 0, 0}));
  changer->SetColorTint(Color::White);
  EXPECT_EQ(label->color, (Color{0, 1, 0, 0.5f}));
}

TEST_F(WidgetHelpers, ShadesLastAsLongAsTheirObjectIsShown) {
  const struct {
    // The first kind needs no target and darkens the label beside it. The second names its target,
    // and its warning turns the text reddish while the outline stays grey.
    const char* settings;
    Color text, outline;
  } cases[] = {
      {"is='UIShadedForSelect'", {0.3f, 0.3f, 0.3f}, {0.3f, 0.3f, 0.3f}},
      {"is='UIShadedForTarget' m_shadedTarget='Text' isWarning='true'", {0.5f, 0.2f, 0.2f}, {0.2f, 0.2f, 0.2f}},
  };
  for (const auto& one : cases) {
    Ref<Label> label = Show<Label>(Format(
        "<object><label name='Text' color='#ffffff 0.5' effectColor='#ffffff'/><widget name='Mark' {0}/></object>",
        one.settings));
    EXPECT_EQ(label->color, one.text);
    EXPECT_EQ(label->effectColor, one.outline);
    // The object that carries the shade keeps its own colour.
    EXPECT_EQ(player.Find<Widget>("Mark")->color, Color::White);
    player.Find("Mark")->Hide();
    // Hiding the shade brings back the old colour together with its alpha.
    EXPECT_EQ(label->color, Color::White.WithAlpha(0.5f));
  }

  Ref<Sprite> sprite = Show<Sprite>("<UIGrayScale><sprite/></UIGrayScale>");
  EXPECT_TRUE(sprite->grey);
  // The helper sits on the parent, so hiding that has to take the grey off the child.
  sprite->object->Parent()->Hide();
  EXPECT_FALSE(sprite->grey);
}

TEST_F(WidgetHelpers, AnAnimationDrivesASizeSwitchesItselfOffAndPlaysAgainWhenShown) {
  Ref<Animator> animator = Show<Animator>(R"(<animator is="AnimationEnable">
    <clip name="Grow"><animate on="Box" m_width="0: 10; 0.2: 90.7"/><event name="AniEnd"/></clip>
    <sprite name="Box" is="UISlicedSpriteAnimation" size="10 20"/>
  </animator>)");
  RunSeconds(0.3f);
  // The clip ends at 90.7, and the sprite gets whole units, 90. The height is not animated and
  // stays 20.
  EXPECT_EQ(player.Find<Sprite>("Box")->size, (Vec2{90, 20}));
  // The AniEnd event at the end of the clip is what switches the animator off.
  EXPECT_FALSE(animator->IsEnabled());
  animator->object->Reshow();
  RunFrames(2);
  // Less than 50 after two frames shows that the clip started again from 10 and did not resume at
  // its end.
  EXPECT_LT(player.Find<Sprite>("Box")->size.x, 50);
}

TEST_F(WidgetHelpers, AnAnimationDrivesAColourThroughItsWrapper) {
  auto sprite = Show<Sprite>(R"(<animator>
    <clip name="Blush"><animate on="Box" color="0: #ffffff; 0.2: #ff0000"/></clip>
    <sprite name="Box" is="UIColorWrapper"/>
  </animator>)");
  RunSeconds(0.3f);
  EXPECT_EQ(sprite->color, (Color{1, 0, 0}));
  sprite->object->Get<UIColorWrapper>()->color = Color::Black;
  // The wrapper hands its colour to the sprite during a frame, so a plain assignment is not seen
  // at once. The clip is over by now and does not overwrite the black.
  RunFrames();
  EXPECT_EQ(sprite->color, Color::Black);
}

TEST_F(WidgetHelpers, AGrowingRowPushesTheNextOfItsTable) {
  Ref<SceneObject> table = Show(R"(<table>
    <widget size="100"><with is="TweenScale2" to="2" seconds="0.1" updateTable="true"/></widget><widget size="100"/>
  </table>)");
  RunSeconds(0.2f);
  // The first row has grown to 200, and the second is centred half of its own 100 below that:
  // -250. Without updateTable it would not have moved.
  EXPECT_EQ(table->Child(1)->position.y, -250);
}

TEST_F(WidgetHelpers, ThePhoneKnocksOnlyIfThePlayerLetsIt) {
  // The knock comes with the showing, so the setting must be off before the object is shown. Only
  // the Reshow, with the setting on, reaches the phone, as None asks for nothing.
  SaveData::Instance()->SetVibration(false);
  Ref<SceneObject> knock = Show("<EnableHaptic hapticTypes='HeavyImpact'/>");
  SaveData::Instance()->SetVibration(true);
  knock->Reshow();
  Show("<EnableHaptic hapticTypes='None'/>");
  EXPECT_THAT(Phone::Asked("System.Vibrate"), ElementsAre(ElementsAre("Heavy")));
}

TEST_F(WidgetHelpers, TextsFollowTheLanguageAtEveryShowing) {
  auto text = Show<WidgetLocalizedText>("<label text='@Common_RemainTime'/>");
  Ref<Label> label = text->object->Get<Label>();
  EXPECT_EQ(label->text, "{0} left");
  EXPECT_EQ(label->spacing.x, 0) << "as a label that code fills";
  // The parameters are remembered and fill the placeholder again in the next language, which is
  // why the 3 appears in the Japanese text.
  text->SetParams({3});

  LanguageSettings::SetCurrent(Zez::Language::Japanese);
  // Changing the language alone does not change the messages. The tables are loaded again, and the
  // label then takes its text when it is shown.
  TableManager::Instance()->Load();
  text->object->Reshow();
  EXPECT_EQ(label->text, "残り3");
  EXPECT_EQ(label->face, "JP");

  // Once code has written a text of its own, a later showing must not put the message back.
  label->text = "From code";
  text->object->Reshow();
  EXPECT_EQ(label->text, "From code");
}

TEST_F(WidgetHelpers, AnyTextOfALayoutCanNameAMessageAndASlipIsRefused) {
  Show<Widget>(R"(<touch style="Frame" title="@Common_Notice">
    <button style="GoldButton" caption="@Sdk.Quit"><label text="3"/></button>
  </touch>)");
  EXPECT_THAT(player.Texts(), testing::UnorderedElementsAre("Notice", "Quit", "3"));
  EXPECT_THROW(Make(Template::Parse("<label text='@Common_Notise'/>")), Failure);
  // This name exists, but not among the Sdk texts, so the prefix decides where a message is looked
  // up. Both slips fail when the layout is made, not when the text is needed.
  EXPECT_THROW(Make(Template::Parse("<label text='@Sdk.Common_Notice'/>")), Failure);
}

TEST_F(WidgetHelpers, APictureIsChosenByLanguageAndHiddenWhereThereIsNone) {
  using enum Zez::Language;
  // Korean has a picture of its own, Spanish ends up with none, and Italian falls back on the
  // image of the sprite.
  for (auto [language, seen] : {std::pair{Korean, "Icon_Glove"}, {Spanish, ""}, {Italian, "Icon_Ball"}}) {
    LanguageSettings::SetCurrent(language);
    auto sprite = Show<Sprite>("<sprite is='LocalizedWidgetSprite' image='Icon_Ball' size='5' Korean='Icon_Glove'/>");
    RunFrames();
    EXPECT_EQ(sprite->IsLive() ? sprite->image : "", seen);
    // The size of 5 in the layout gives way to the picture's own.
    EXPECT_EQ(sprite->size, sprite->NativeSize());
  }
}

TEST_F(WidgetHelpers, TexturesAndModelsTakeTheirLanguagesPicture) {
  using enum Zez::Language;
  auto face = [](int number) { return Picture::Named(Format("Texture/BotPhoto/Bot_m_{0:D3}", number)); };
  LanguageSettings::SetCurrent(English);
  auto texture = Show<Texture>(
      "<texture is='LocalizedWidgetTexture' englishStr='Texture/BotPhoto/Bot_m_001' MakePixelPerfect='true' "
      "size='5'/>");
  RunFrames();
  EXPECT_EQ(texture->picture, face(1));
  EXPECT_EQ(texture->size.x, face(1)->width);

  // The language picks from the list of textures: English takes the second, number 1, and Italian
  // the first, number 0.
  for (auto [language, number] : {std::pair{English, 1}, {Italian, 0}}) {
    LanguageSettings::SetCurrent(language);
    auto sign =
        Show<MeshRenderer>(R"(<LocalizedTexture textures="Texture/BotPhoto/Bot_m_000 Texture/BotPhoto/Bot_m_001">
      <mesh name="renderers" model="Ball"/>
    </LocalizedTexture>)");
    RunFrames();
    // The picture goes into the material of the mesh that was named as a renderer, not onto the
    // component's own object.
    EXPECT_EQ(sign->materials[0]->textures["_MainTex"], face(number));
  }
}

TEST_F(WidgetHelpers, WaitingDotsGoRound) {
  Ref<Label> dots = Show<Label>("<label is='WaitPoint' point='.'/>");
  // The dots change about every 0.3 seconds, and after three they start again with one.
  for (const char* text : {".", "..", "...", "."}) {
    EXPECT_EQ(dots->text, text);
    RunSeconds(0.3f);
  }
}

TEST_F(WidgetHelpers, AStillOfTheScreenFadesSlowlyAtFirst) {
  auto capture = Show<CaptureScreenShot>("<texture is='CaptureScreenShot'/>");
  Ref<Texture> still = capture->object->Get<Texture>();
  EXPECT_EQ(still->alpha, 0);
  Running fade = capture->Start(capture->CaptureScreenShotFade());
  RunSeconds(0.5f);
  // Halfway through, an even fade would be near 0.5, so more than 0.95 shows the slow start.
  EXPECT_GT(still->alpha, 0.95f);
  // The still covers the full width of the screen. The whole fade is over within 1.1 seconds.
  EXPECT_EQ(still->picture->width, Display::Current().Size().x);
  RunSeconds(0.6f);
  EXPECT_TRUE(fade.IsDone());
  EXPECT_EQ(still->alpha, 0);
}

TEST_F(WidgetHelpers, ScalingAnEffectMovesItsPartsOutward) {
  auto effect = Show<Particles>("<particles area='1'><particles name='Part' at='3 0' size='1 2'/></particles>");
  // Factor 2 takes the part from 3 to 6 and doubles its size, but shape is turned off, so the
  // emitting area stays 1.
  ParticleScale::Scale(effect, 2, true, {.shape = false});
  EXPECT_EQ(player.Find("Part")->position.x, 6);
  EXPECT_EQ(player.Find<Particles>("Part")->size, (Vec2{2, 4}));
  EXPECT_EQ(effect->area, Vec3::One);
}

TEST_F(WidgetHelpers, ScalingAnEffectByItsObjectScalesEachPartOnceOrNotAtAll) {
  for (bool includeChildren : {true, false}) {
    auto effect = Show<Particles>("<particles inWorld='true'><particles name='Part' inWorld='true'/></particles>");
    Ref<Particles> part = player.Find<Particles>("Part");
    ParticleScale::ScaleByTransform(effect, 2, includeChildren);
    // The size is read from a particle, so one has to be emitted after the scaling.
    for (const Ref<Particles>& one : {effect, part}) one->Emit(1);
    EXPECT_FLOAT_EQ(effect->particles[0].size, 2);
    // The part is a child of the scaled effect, yet it must come out at 2 and not at 2 * 2 = 4.
    // Left out, it keeps 1.
    EXPECT_FLOAT_EQ(part->particles[0].size, includeChildren ? 2 : 1);
  }
}

TEST_F(WidgetHelpers, AnEffectIsOverWithinItsEstimatedLength) {
  Ref<SceneObject> effect = Show(R"(<object>
    <particles delay="0.2" rate="50" duration="0.5" lifetime="0.1 0.3"/>
    <particles lifetime="0.4"><burst time="0"/><burst time="0.3"/></particles>
    <particles lifetime="9"/>
  </object>)");
  std::vector<Ref<Particles>> systems = effect->GetAllBelow<Particles>();
  float length = VFXHelper::CalculateParticleLength(systems, false);
  // The first system may last 0.2 + 0.5 + 0.3 = 1 second, the second only 0.3 + 0.4 = 0.7. The
  // third has neither a rate nor a burst, so its lifetime of 9 counts only when the flag asks for
  // it.
  EXPECT_FLOAT_EQ(length, 1);
  EXPECT_EQ(VFXHelper::CalculateParticleLength(systems, true), 9);
  // The small extra lets the last frame pass the estimated end.
  RunSeconds(length + 0.04f);
  EXPECT_TRUE(std::ranges::none_of(systems, [](const Ref<Particles>& one) { return one->IsAlive(); }));
}

TEST_F(WidgetHelpers, APolygonIsAClosedFanAndSplitVerticesShareTheirNormal) {
  Ref<MeshRenderer> chart = SceneObject::Make()->Add<MeshRenderer>();
  PolygonCreator({1, 0.5f, 1, 1}, 2, 0).ApplyToMesh(chart);
  Mesh mesh = chart->GetModel()->pieces[0].mesh;
  // Vertex 0 is the centre, and the last triangle returns to vertex 1 to close the fan.
  EXPECT_THAT(mesh.indices, ElementsAre(0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 1));
  // A corner lies at its rate times the radius of 2. The first is straight up at 2, and the next,
  // with a rate of 0.5, is a quarter turn to the left at 1.
  EXPECT_THAT(mesh.vertices[1].position, IsNear(Vec3{0, 2, 0}));
  EXPECT_THAT(mesh.vertices[2].position, IsNear(Vec3{-1, 0, 0}));

  Ref<Outline_AvgNormal> outline = chart->object->Add<Outline_AvgNormal>();
  outline->Gen();
  EXPECT_THAT(outline->tangents, ElementsAre(std::vector(5, Vec3::Forward)));

  // The new vertex has the default position, the same as the centre, but another normal. The two
  // share the plain mean, (0, 1, 0) and (0, 0, 1) giving (0, 0.5, 0.5), which is not brought to
  // length one. Vertices at other places keep theirs.
  mesh.vertices.push_back({.normal = Vec3::Up});
  std::vector<Vec3> means = Outline_AvgNormal::MeshNormalAverage(mesh);
  EXPECT_EQ(means.front(), (Vec3{0, 0.5f, 0.5f}));
  EXPECT_EQ(means.back(), means.front());
  EXPECT_EQ(means[1], Vec3::Forward);

  ExpectError("lengthRates Count is Low(2) (3 over)Or lengthRates is Null");
  // Two rates are reported as too few, but the centre and two corners are made all the same.
  EXPECT_EQ(PolygonCreator({1, 1}, 1, 0).vertices.size(), 3u);
}

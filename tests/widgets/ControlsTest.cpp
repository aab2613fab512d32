/*
 * Drives toggles, bars, sliders and input fields with taps, drags and keys, and checks what they
 * hold, show and report. Each test builds its widgets from a line of markup and then acts through
 * the player, as a finger or keyboard would. The input fields take up most of it: their caret and
 * limit work in whole characters, unfinished text from an input method is kept apart from finished
 * text, and only one field at a time hears the keys.
 */
#include "engine/device/phone/Clipboard.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "tests/widgets/WidgetTest.h"

namespace {

using ControlsTest = WidgetTest;

TEST_F(ControlsTest, AToggleTellsOfRealChangesOnly) {
  auto box = Open<Toggle>("<toggle style='Checkbox' caption='Music'/>");
  std::vector<bool> heard;
  box->changed.Add({Nobody, [&](bool on) { heard.push_back(on); }});
  EXPECT_FALSE(box->whenOn.at(0)->IsShown());
  player.TapText("Music");
  EXPECT_TRUE(box->whenOn.at(0)->IsShown());
  // The box is already on after the tap, so this call is not reported. Only the tap and the switch
  // to off are heard.
  box->SetOn(true);
  box->SetOn(false);
  EXPECT_THAT(heard, ElementsAre(true, false));
}

TEST_F(ControlsTest, OneTabOfAGroupIsOn) {
  Open("<object><toggle name='A' style='Tab' on='true'/><toggle name='B' style='Tab' at='300 0'/></object>");
  player.Tap("B");
  // The second tap meets a tab that is already on and must not turn it off, or the group would
  // have none.
  player.Tap("B");
  EXPECT_FALSE(player.Find<Toggle>("A")->IsOn());
  EXPECT_TRUE(player.Find<Toggle>("B")->IsOn());
}

TEST_F(ControlsTest, ABarClampsWhatItIsGiven) {
  auto bar = Open<ProgressBar>("<progress style='Bar' value='0.3'/>");
  EXPECT_EQ(bar->foreground->amount, 0.3f);
  // NaN compares false with everything, so an ordinary clamp would let it through. Here it has to
  // count as 0.
  for (auto [given, shown] : {std::pair{1.5f, 1.0f}, {NAN, 0}, {0.25f, 0.25f}, {-1, 0}}) {
    bar->SetValue(given);
    EXPECT_EQ(bar->Value(), shown);
    EXPECT_EQ(bar->foreground->amount, shown);
  }
}

TEST_F(ControlsTest, ASliderFollowsTheFingerAndKeepsItsListStill) {
  auto slider = Open<Slider>(R"(<scroll name="List" clip="600 300"><widget size="600 900"/>
    <slider style="Slider" size="406 24" at="50 0" steps="10"/></scroll>)");
  player.PressAt(Pixel(-70, 20));
  EXPECT_FLOAT_EQ(slider->Value(), 0.2f);
  // 205 is about half of the length 406, so the value goes from 0.2 to 0.7, held to its steps. The
  // 90 upwards would scroll the list, which is taller than its clip, if the slider didn't keep the
  // finger.
  player.MoveBy({205, 90});
  EXPECT_FLOAT_EQ(slider->Value(), 0.7f);
  EXPECT_THAT(slider->thumb->WorldPosition(), IsNear(Vec3{130, 0}));
  EXPECT_EQ(player.Find("List")->position, Vec3());
}

TEST_F(ControlsTest, AFieldEditsWholeCharactersWithinItsLimit) {
  auto field = Open<InputField>("<input style='Input' hint='Name' limit='5'/>");
  EXPECT_THAT(player.Texts(), ElementsAre("Name"));
  player.Type(field, "[b]홈");
  EXPECT_THAT(player.Texts(), ElementsAre("[b]홈"));

  player.PressKey(Key::Left);
  // Four of the five characters are taken, so there is room for one. The e and its accent are two
  // code points but count as one character.
  Phone::Clipboard::Current().Write("e\u0301\nxyz");
  player.PressKey(Key::Paste);
  EXPECT_EQ(field->label->text, "[b]e\u0301홈");
  // Backspace takes the accented e as a whole, Home and Backspace do nothing at the start, Delete
  // removes "[", and the last Delete finds nothing behind the end.
  for (Key key : {Key::Backspace, Key::Home, Key::Backspace, Key::Delete, Key::End, Key::Delete}) player.PressKey(key);
  EXPECT_EQ(field->Text(), "b]홈");

  player.PressKey(Key::Left);
  // The caret stood behind "b]", at byte 2, but 野 takes three bytes in UTF-8.
  field->label->text = "野球";
  player.Type("!");
  EXPECT_EQ(field->Text(), "野球!") << "the old caret stood inside a character of the new text";
  field->SetText("Night Owls");
  EXPECT_EQ(field->Text(), "Night");
}

TEST_F(ControlsTest, WhatIsBeingMadeStandsInTheFieldAndStaysWhereverItIsCutOff) {
  auto field = Open<InputField>("<input style='Input' limit='4'/>");
  auto compose = [&](const char* text) {
    Input::Current().Report(Composing{text});
    RunFrames();
    return field->Text();
  };
  player.Type(field, "김!");
  player.PressKey(Key::Left);
  EXPECT_EQ(compose("ㅁ"), "김ㅁ!");
  EXPECT_EQ(compose("민"), "김민!");
  player.Type("민");
  EXPECT_EQ(compose(""), "김민!");
  // "김민!" leaves room for one of four characters, so only 수 of the unfinished text is shown.
  EXPECT_EQ(compose("수ㅎ"), "김민수!") << "it keeps to the limit";
  player.PressKey(Key::Left);
  EXPECT_EQ(compose("ㅅ"), "김민ㅅ!") << "the key was for the input method";
  EXPECT_EQ(compose(""), "김민!");

  compose("수");
  field->SetText("Owl");
  EXPECT_EQ(compose("순"), "Owl순") << "only what was being made is replaced";
  // The unfinished 순 stays when editing ends, and neither the late key nor the emptied composition
  // changes it.
  field->EndEditing();
  player.Type("순");
  EXPECT_EQ(compose(""), "Owl순");
}

TEST_F(ControlsTest, EnterBreaksTheLineOfAMultilineFieldAndTheCaretFollows) {
  auto field = Open<InputField>(R"(
    <input multiline="true" limit="6" area="400 200"><label name="label" size="400 200" pivot="TopLeft"/></input>)");
  field->submitted.Add({Nobody, [] { ADD_FAILURE() << "Enter submitted it"; }});
  // The caret is drawn last, so its quad is at the back of the list.
  auto caretFoot = [&] { return std::get<Quad>(Drawn().back().shape).corners[0]; };
  player.Type(field, "ab");
  Vec3 onFirstLine = caretFoot();
  player.PressKey(Key::Enter);
  EXPECT_EQ(caretFoot().x, 0);
  EXPECT_LT(caretFoot().y, onFirstLine.y - 30);
  player.Type("c\r\ndef");
  // The line breaks count towards the limit and "\r\n" is one of them: "ab", break, "c", break,
  // "d" makes six, and "ef" is dropped.
  EXPECT_EQ(field->Text(), "ab\nc\nd");
  EXPECT_TRUE(field->IsEditing());
}

TEST_F(ControlsTest, OnlyTheFieldThatWasTappedLastHearsTheKeys) {
  auto first = Open<InputField>("<input style='Input' at='0 100'/>");
  auto second = Open<InputField>("<input style='Input'/>");
  std::vector<std::string> heard;
  second->changed.Add({Nobody, [&](std::string text) { heard.push_back(text); }});
  second->submitted.Add({Nobody, [&](std::string text) { heard.push_back("sent " + text); }});
  player.Type(first, "a");
  player.Type(second, "b");
  player.PressKey(Key::Enter);
  // Enter has ended the editing, so these keys reach neither field.
  player.Type("lost");
  EXPECT_EQ(first->Text(), "a");
  EXPECT_THAT(heard, ElementsAre("b", "sent b"));

  player.Tap(first);
  EXPECT_TRUE(Input::Current().wantsText);
  // A field that goes while it is being edited has to give up the keyboard, as nobody else would.
  first->object->DestroyNow();
  EXPECT_FALSE(Input::Current().wantsText);
}

}  // namespace

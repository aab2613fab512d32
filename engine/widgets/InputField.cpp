/*
 * Turns typed text, keys and presses into edits of a label, for one field per app at a time.
 * BeginEditing subscribes to the shared Input and TouchRouter, and EndEditing must remove the same
 * four handlers. Typed text goes through Compose and keys through HearKey; both change the text
 * through Edit, which also places the caret. The caret is a byte offset, but it moves by whole
 * text elements.
 */
#include "engine/widgets/InputField.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/device/phone/Clipboard.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/TouchRouter.h"

namespace {

PerApp<Ref<InputField>> beingEdited;

// Counts text elements, not bytes, so a cut never splits a character. A shorter text comes back
// whole.
std::string FirstElements(std::string_view text, size_t count) {
  std::vector<std::string> elements = Unicode::TextElements(text);
  elements.resize(std::min(elements.size(), count));
  return Join(elements, "");
}

size_t BytesOfFirst(std::string_view text) { return FirstElements(text, 1).size(); }
size_t BytesOfLast(std::string_view text) { return text.empty() ? 0 : Unicode::TextElements(text).back().size(); }

}  // namespace

COMPONENT("input", InputField, TouchArea,
  SETTINGS(limit, multiline, focused)
  WIDGETS(label)
  if (layout.Element()) { OPTIONAL(placeholder) })

void InputField::SetText(std::string_view text) {
  // All of it counts as standing before the caret, so while editing the caret goes to the end.
  Edit(limit > 0 ? FirstElements(text, limit) : std::string(text), "");
}

void InputField::BeginEditing() {
  if (editing || !IsLive()) return;
  // Must come before wantsText is set below, since the other field's EndEditing clears it.
  if (Ref<InputField> other = *beingEdited) other->EndEditing();
  *beingEdited = Self(this);
  editing = true;
  label->caret = Text().size();

  // The router first: it must hear an Enter while the field still wants it.
  TouchRouter::Current().pressed.Add({this, &InputField::HearPress});
  Input& input = Input::Current();
  input.wantsText = true;
  const Ref<Canvas> canvas = Canvas::Of(*object);
  const auto pixel = [&](Vec2 corner) { return canvas->ToPixel(object->ToWorld(ToVec3(corner))); };
  input.textPlace = {pixel(Bounds().min), pixel(Bounds().max)};
  input.typed.Add({this, &InputField::Type});
  input.composed.Add({this, &InputField::Compose});
  input.keyPressed.Add({this, &InputField::HearKey});
}

void InputField::EndEditing() {
  // OnLateFrame calls this every frame while the field is not interactable. Without this check an
  // idle field would clear wantsText for the one being edited.
  if (!editing) return;
  editing = false;
  composed.clear();
  *beingEdited = {};
  if (label) label->caret.reset();

  Input& input = Input::Current();
  input.wantsText = false;
  input.typed.Remove({this, &InputField::Type});
  input.composed.Remove({this, &InputField::Compose});
  input.keyPressed.Remove({this, &InputField::HearKey});
  TouchRouter::Current().pressed.Remove({this, &InputField::HearPress});
}

void InputField::Tap() {
  BeginEditing();
  TouchArea::Tap();
}

void InputField::OnCreate() {
  label->markup = false;
  // Sets the placeholder right at once, before the first late frame.
  OnLateFrame();
}

void InputField::OnStart() {
  if (focused) BeginEditing();
}

// Screens also write to the label themselves.
void InputField::OnLateFrame() {
  if (!interactable) EndEditing();
  if (placeholder) placeholder->object->SetActive(Text().empty());
}

void InputField::Release() {
  changed.Clear();
  submitted.Clear();
  TouchArea::Release();
}

// Final text replaces what was being composed; forgetting composed then makes it permanent.
void InputField::Type(std::string typed) {
  Compose(std::move(typed));
  composed.clear();
}

// Each call replaces the last unfinished piece: after "ab", composing "k" and then "ka" gives
// "abk" and then "abka", not "abkka".
void InputField::Compose(std::string text) {
  std::erase_if(text,
                [this](unsigned char byte) { return (byte < ' ' || byte == 0x7F) && !(multiline && byte == '\n'); });
  std::string before = Text().substr(0, Caret()), after = Text().substr(Caret());
  // Otherwise the text was set meanwhile.
  if (before.ends_with(composed)) before.resize(before.size() - composed.size());
  std::string longer = before + text;
  // What is too much is cut from what was typed, never from what stood there.
  if (limit > 0)
    longer = FirstElements(longer, std::max(limit - static_cast<int>(Unicode::TextElementCount(after)), 0));
  // A text set from elsewhere may already exceed the limit: with a limit of 5, typing "g" after
  // "abcdef" cuts to "abcde", so "abcdef" is put back. The substr below also needs longer to be no
  // shorter than before.
  if (longer.size() < before.size()) longer = before;
  // Holds what was really inserted after the cut, so the next call takes off exactly that.
  composed = longer.substr(before.size());
  Edit(longer, after);
}

void InputField::HearKey(Key key) {
  if (!composed.empty()) return;  // It is for the input method.
  std::string before = Text().substr(0, Caret()), after = Text().substr(Caret());
  switch (key) {
    // Removes a whole element, however many bytes it has. At the very start nothing is removed,
    // and Edit tells no change.
    case Key::Backspace: return Edit(before.substr(0, before.size() - BytesOfLast(before)), after);
    case Key::Delete: return Edit(before, after.substr(BytesOfFirst(after)));
    case Key::Left: label->caret = before.size() - BytesOfLast(before); return;
    case Key::Right: label->caret = before.size() + BytesOfFirst(after); return;
    case Key::Home: label->caret = 0; return;
    case Key::End: label->caret = Text().size(); return;
    // Through Type, so the limit and the removal of control characters hold for pasted text too.
    case Key::Paste: return Type(Phone::Clipboard::Current().Read());
    case Key::Enter: return multiline ? Type("\n") : Submit();
    case Key::Back:
    case Key::Digit1: return;
  }
}

void InputField::HearPress(const Gesture& gesture) {
  if (gesture.object != object) EndEditing();
}

void InputField::Submit() {
  // Ends first, so that a handler of submitted can begin editing this field again.
  EndEditing();
  submitted(Text());
}

// The text becomes the two parts, with the caret between them.
void InputField::Edit(const std::string& before, const std::string& after) {
  // Before the comparison, because the caret may have to move even where the text stays the same.
  if (editing) label->caret = before.size();
  const std::string text = before + after;
  if (label->text == text) return;
  label->text = text;
  changed(Text());
}

// The label may have been given another text since it was placed.
size_t InputField::Caret() const {
  // No caret counts as the end, and one beyond the text is pulled back: 5 in "abc" becomes 3. One
  // that falls inside a character of several bytes goes to the end.
  size_t caret = std::min(label->caret.value_or(SIZE_MAX), Text().size());
  return Unicode::IsValid(std::string_view(Text()).substr(0, caret)) ? caret : Text().size();
}

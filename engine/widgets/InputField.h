// Lets the player type into a label. The label's text is the field's text, exactly and at once, whoever writes it.
#pragma once

#include <string>
#include <string_view>

#include "engine/device/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchArea.h"

class InputField : public TouchArea {
 public:
  const std::string& Text() const { return label->text; }
  // Cut to the limit. A real change is told, from code too.
  void SetText(std::string_view text);

  // A tap begins editing. Enter, a press elsewhere and hiding end it.
  void BeginEditing();
  void EndEditing();
  bool IsEditing() const { return editing; }

  void Tap() override;
  void OnCreate() override;
  void OnStart() override;
  void OnLateFrame() override;
  void OnHide() override { EndEditing(); }
  void Release() override;
  void Fill(Layout& layout) override;

  Event<std::string> changed, submitted;
  int limit = 0;           // In characters as a reader counts them; 0 for none.
  bool multiline = false;  // Enter breaks the line instead of submitting.
  bool focused = false;    // Editing begins by itself when it first appears.
  Ref<Label> label;
  Ref<Label> placeholder;  // Optional: shown while there is no text.

 private:
  void Type(std::string typed);
  void Compose(std::string text);
  void HearKey(Key key);
  void HearPress(const Gesture& gesture);
  void Submit();
  void Edit(const std::string& before, const std::string& after);
  size_t Caret() const;

  bool editing = false;
  std::string composed;  // The end of what stands before the caret, while an input method is still making it.
};

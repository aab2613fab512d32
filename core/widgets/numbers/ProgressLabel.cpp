/*
 * Replaces the label's text with a percentage, behind the default text if there is one.
 */
#include "core/widgets/numbers/ProgressLabel.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Layout.h"

SCREEN(ProgressLabel, Label, SETTINGS(m_useDefaultText, defaultText) EVENTS(OnProgressValueToPercentage))

void ProgressLabel::TakeDefaultText() {
  if (m_useDefaultText) {
    // The text is taken only once; otherwise "Loading (45%)" would itself become the default at
    // the next value.
    m_useDefaultText = false;
    defaultText = text;
  }
}

void ProgressLabel::OnProgressValueToPercentage(float value) {
  TakeDefaultText();  // A value may come before the start.
  int percent = Trunc(value * 100);
  text = defaultText.empty() ? Format("{0}%", percent) : Format("{0} ({1}%)", defaultText, percent);
}

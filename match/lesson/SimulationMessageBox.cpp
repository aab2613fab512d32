#include "match/lesson/SimulationMessageBox.h"

#include "engine/widgets/Label.h"

SCREEN(SimulationMessageBox, Screen, WIDGETS(message))

void SimulationMessageBox::AddMessage(std::string text) {
  strings.push_back(std::move(text));
  if (strings.size() == message.size()) strings.pop_front();
  for (size_t line = 0; line < message.size(); ++line) message[line]->text = line < strings.size() ? strings[line] : "";
}

void SimulationMessageBox::CursorAni() { Restart(cursor, Co_Cursor()); }

Sequence SimulationMessageBox::Co_Cursor() {
  constexpr float BlinkSeconds = 0.1f;
  for (bool isLit = false;; isLit = !isLit) {
    message[strings.size()]->text = isLit ? "|" : "";
    co_await Seconds(BlinkSeconds);
  }
}

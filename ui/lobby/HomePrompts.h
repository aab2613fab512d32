// What the home page asks of a player who has played for a while. Each opens a message box if it is due.
#pragma once

namespace HomePrompts {

void CheckReview();
void CheckAccountLink();  // Of a guest.
void CheckGraphicsOption();

}  // namespace HomePrompts

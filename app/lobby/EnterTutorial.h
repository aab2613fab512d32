// Where a team goes that is founded and has not played yet, from the title or from the founding's last screen.
#pragma once

// There is no first match so far: the account is moved past it, and the lobby opens on its home page.
void EnterTutorial();

/*
 * Switches the icon's mark, in layouts that have one.
 */
#include "ui/lobby/LobbyIconBtn.h"

SCREEN(LobbyIconBtn, Screen, OPTIONAL(sp_new))

void LobbyIconBtn::NewIconEnable(bool enable) {
  if (sp_new) sp_new->SetActive(enable);
}

/*
 * Ties a screen without code of its own to its prefab.
 */
#include "ui/clubleague/ClubBattleStartUI.h"

KNOWN_TO_LAYOUTS(ClubBattleStartUI)
SCREEN_PATH(ClubBattleStartUI, "UI/Prefabs/clubleague/ClubBattleStartUI")

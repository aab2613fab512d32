/*
 * Binds names in layouts to the fields of these four components through their Fill.
 */
#include "core/widgets/effects/Markers.h"

#include "engine/widgets/Label.h"

SCREEN(CameraRenderDisable, Screen, SETTINGS(High, Medium, Low))
SCREEN(MoveIphoneY, Screen, SETTINGS(movePosition))
SCREEN(LanguageItem, BaseContainer, SETTINGS(m_languageID))
SCREEN(PlayTimeUI, Screen, OPTIONAL(playTime, hitV, pitchV))

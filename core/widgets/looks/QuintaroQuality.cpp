/*
 * Compares the player's saved graphics option with its own and switches the object on or off.
 */
#include "core/widgets/looks/QuintaroQuality.h"

SCREEN(QuintaroQuality, Screen,
  SETTINGS(graphicsOption, qualityType))

// Better options have lower numbers.
void QuintaroQuality::OnCreate() {
  GraphicsOption chosen = SaveData::Instance()->Graphic();
  // If graphicsOption is number 1 and the player chose 0, Below shows the object, while Above and
  // Select hide it.
  if (qualityType == QuintaroQualityType::Below) object->SetActive(chosen <= graphicsOption);
  if (qualityType == QuintaroQualityType::Above) object->SetActive(chosen >= graphicsOption);
  if (qualityType == QuintaroQualityType::Select) object->SetActive(chosen == graphicsOption);
}

/*
 * Puts one gain into each line of the layout, hides the lines left over, and then has them
 * arranged anew.
 */
#include "ui/growth/GrowthGains.h"

#include "engine/widgets/Arrangement.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

SCREEN(GrowthGains, Screen, WIDGETS(lines))

void GrowthGains::Line::Fill(Layout& layout) { WIDGETS(row, text, icon) }

void GrowthGains::Setting(const std::vector<Gain>& gains) {
  for (size_t i = 0; i < lines.size(); ++i) {
    lines[i].row->SetActive(i < gains.size());
    // Hidden lines keep their old text: with 2 gains and 4 lines, the last two are just switched
    // off.
    if (i >= gains.size()) continue;
    lines[i].text->text = gains[i].text;
    lines[i].icon->image = gains[i].icon;
  }
  object->Get<Arrangement>()->Reposition();
}

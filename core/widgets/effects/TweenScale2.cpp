/*
 * Blends the scale, then has the table above lay itself out again.
 */
#include "core/widgets/effects/TweenScale2.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/WidgetTable.h"

SCREEN(TweenScale2, Tween, SETTINGS(from, to, updateTable))

void TweenScale2::Apply(float share) {
  object->scale = from * (1 - share) + to * share;
  if (!updateTable) return;
  if (!table) table = object->GetAbove<WidgetTable>();
  // Without a table the setting goes off, which spares a search at every step.
  updateTable = bool(table);
  if (table) table->RepositionLater();
}

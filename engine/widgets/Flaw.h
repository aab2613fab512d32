// What can be wrong with a screen. Each is logged as an error, unless the layout or a sample excuses it.
#pragma once

#include <string_view>

#include "engine/base/Enum.h"
#include "engine/base/Ref.h"

class SceneObject;

ENUM(Flaw, int8_t,
     StandIn,    // a picture that nobody has drawn
     Shrunk,     // a text below 70 % of its size
     Cut,        // a text that ends in an ellipsis for lack of room
     Crowded,    // a text that runs into another
     Overlaid,   // a text of which a picture hides a part
     OffPlate,   // a text that runs over the edge of what it is written on
     Unfilled,   // a text that shows {0}
     Unprinted,  // a text with characters that no font has
     OffScreen,  // a text or button beyond the screen, or beside its scroll view
     Covered,    // a button whose touches something else takes
     Unbound)    // a button that does nothing

namespace Flaws {

// `what` goes on from the object's name: "is covered by ...". The same flaw at the same place is logged once.
void Report(const SceneObject& object, Flaw flaw, std::string_view what);
void ReportStandIn(const SceneObject& object, std::string_view picture);

// For a sample, what excuse="..." is for a layout: holds for the object and all below it.
void Excuse(const Ref<SceneObject>& object, Flaw flaw);
bool IsExcused(const SceneObject& object, Flaw flaw);

}  // namespace Flaws

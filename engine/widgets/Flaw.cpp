/*
 * Logs a flaw once for each place, after walking from the object up to its root in search of an
 * excuse, given either from code by object id or by a layout element. Both records are kept per
 * app.
 */
#include "engine/widgets/Flaw.h"

#include <algorithm>
#include <set>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Xml.h"
#include "engine/scene/App.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Whereabouts.h"

namespace {

constexpr Flaw FlawsOfTheLocked[] = {Flaw::OffScreen, Flaw::Covered, Flaw::Unbound};

PerApp<std::set<std::pair<uint64_t, Flaw>>> excusedByObjectId;
PerApp<std::set<std::pair<std::string, Flaw>>> reportedByPlace;

bool LayoutExcuses(const XmlNode& element, Flaw flaw) {
  const std::string* locked = element.Find("locked");
  // A locked button may be Covered, but a Cut text below the same element is still reported.
  if (locked && *locked == "true" && std::ranges::count(FlawsOfTheLocked, flaw) > 0) return true;
  return std::ranges::count(element.Get<std::vector<Flaw>>("excuse"), flaw) > 0;
}

}  // namespace

void Flaws::Report(const SceneObject& object, Flaw flaw, std::string_view what) {
  if (IsExcused(object, flaw)) return;
  const std::string where = Whereabouts(object);
  // The wording is not part of the key, so a second message about the same flaw at the same place
  // stays silent even if it names another cause.
  if (reportedByPlace->emplace(where, flaw).second) Log::Error(Format("{0}: {1} {2}", flaw, where, what));
}

void Flaws::ReportStandIn(const SceneObject& object, std::string_view picture) {
  Report(object, Flaw::StandIn, Format("asks for the picture \"{0}\", which nobody has drawn", picture));
}

void Flaws::Excuse(const Ref<SceneObject>& object, Flaw flaw) { excusedByObjectId->emplace(object->id, flaw); }

bool Flaws::IsExcused(const SceneObject& object, Flaw flaw) {
  for (const SceneObject* at = &object; at; at = at->Parent().Get()) {
    if (excusedByObjectId->contains({at->id, flaw}) || (at->source && LayoutExcuses(*at->source, flaw))) return true;
  }
  return false;
}

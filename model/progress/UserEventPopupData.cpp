/*
 * Stores the UTC date of hiding under each announcement's id; it is viewable whenever that text
 * differs from today's, so the day turns at midnight UTC.
 */
#include "model/progress/UserEventPopupData.h"

#include "engine/base/Format.h"
#include "engine/device/Store.h"
#include "engine/scene/Clock.h"

namespace {

std::string EventKey(int id) { return Format("event{0}", id); }
std::string UtcToday() { return ToText(Clock::Current().utc, "yyyy-MM-dd"); }

}  // namespace

bool UserEventPopupData::Viewable() const { return Store::Current().GetText(EventKey(id)) != UtcToday(); }
void UserEventPopupData::TodayDisable() const { Store::Current().SetText(EventKey(id), UtcToday()); }

/*
 * Keeps each mark as a number under its key, saving at every write.
 */
#include "net/account/PendingLink.h"

#include "engine/device/Store.h"

namespace Vastel {

bool PendingLink::IsSet() const { return Store::Current().GetInt(key) == Asking; }

void PendingLink::Write(State state) const {
  Store::Current().SetInt(key, state);
  Store::Current().Save();
}

}  // namespace Vastel

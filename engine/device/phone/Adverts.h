// Rewarded adverts: one is loaded, then shown.
#pragma once

#include <optional>

#include "engine/base/Enum.h"
#include "engine/device/phone/Service.h"

namespace Phone {

ENUM(AdvertEvent, int8_t, Initialised, Loaded, LoadFailed, Displayed, DisplayFailed, Clicked, RevenuePaid, Rewarded,
     Closed)

struct AdvertisingId {
  std::string id;  // Empty where there is none.
  bool trackingAllowed = false;
};

class Adverts : public Service<Adverts> {
 public:
  void Initialise(const std::string& key, const std::string& userId);
  void Load(const std::string& unit);
  bool IsReady(const std::string& unit) const { return loadedUnit == unit; }
  // Uses the loaded advert up. Without one, DisplayFailed follows.
  void Show(const std::string& unit, const std::string& placement);
  void FetchAdvertisingId(Action<AdvertisingId> answer);

  Event<AdvertEvent> happened;

  // The stand-in.
  bool available = true;
  std::vector<AdvertEvent> showing = {AdvertEvent::Displayed, AdvertEvent::Rewarded,
                                      AdvertEvent::Closed};  // One a frame.
  TimeSpan length;                                           // Between Displayed and what follows it.
  AdvertisingId advertisingId;

 private:
  void Tell(std::vector<AdvertEvent> events, TimeSpan wait = {});

  std::optional<std::string> loadedUnit;
};

}  // namespace Phone

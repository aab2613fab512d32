// Where the client finds its servers and pages, and the version that it names there.
#pragma once

#include <string>

#include "engine/base/Time.h"
#include "engine/scene/App.h"

struct Addresses {
  static Addresses& Current();

  // Whether there is a notice page that the player has not seen.
  bool CheckNoticeUpdated() const;
  void SaveNoticeTime();

  static inline PerApp<std::string> version{"ver.180212.0"};

  std::string maintenanceUrl;
  std::string gameServerUrl, cdnUrl;  // From the gate's answer.
  std::string helpUrl;
  std::string noticeUrl;
  DateTime noticeTime;
};

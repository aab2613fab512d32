// Where the server takes the player to be.
#pragma once

struct AccountRegion {
  static AccountRegion& Current();

  bool isJapanIP = false;
  bool IsChineseIp = false;
};

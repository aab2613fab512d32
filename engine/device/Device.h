// Facts about the phone. A test sets them as it likes.
#pragma once

#include <string>

class Device {
 public:
  // Stands in the model's name of a machine without a graphics card.
  static constexpr char SoftwareGraphics[] = "software graphics";

  static Device& Current();

  // For the real program: the machine's model and system, and its Locale.
  void ReadFromMachine(bool drawsInSoftware);

  // 32 hexadecimal digits, drawn at the first start and kept among the LocalFiles: clearing the Store leaves them.
  std::string Id();

  std::string model = "Test phone";
  std::string operatingSystem = "Test system 1.0";
  int apiLevel = 33;

  std::string operatorName;    // Empty without a carrier.
  std::string carrierCountry;  // Two letters, likewise.
  bool usesVpn = false;
};

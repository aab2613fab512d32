// What the command line asks for.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/transport/Url.h"

struct Arguments {
  struct Tap {
    Vec2 place;  // Pixels from the upper left corner, as a picture viewer counts them.
    float seconds = 0;
  };

  struct Strip {
    int pictures = 1;
    float seconds = 0;  // From each to the next.
  };

  static const char* const Usage;

  // Throws, saying what is wrong.
  static Arguments Parse(std::span<char*> words);

  std::string screen;  // Empty for the game itself.
  std::string data;
  std::string language;  // A locale's name. Empty for the machine's, and for English in a picture.
  std::optional<Url> gate;
  float days = 0;  // That the clock is ahead.
  std::string shot;
  std::optional<float> after;
  Strip strip;
  Vec2 size;  // Zero if none is asked for.
  std::vector<Tap> taps;
  bool list = false;
  bool verbose = false;
  bool help = false;
};

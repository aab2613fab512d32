// A player's figure as a picture, for the recipes that name a `sitter`. content/Player/Portraits.md says how it is
// posed.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/paint/Sitter.h"
#include "engine/render/illustration/Illustration.h"
#include "engine/world/Likeness.h"

class Portrait {
 public:
  // `who` is a row of Players.traits, then any traits that are to differ from it: "100049 pose=Head". These throw for
  // a player, word or pose that there is not.
  explicit Portrait(std::string_view who);
  static Dress DressOf(std::string_view who);

  // Any thread may call it.
  Painting::Sitter Paint(int side) const;

 private:
  void AimCamera(const XmlNode& pose, const Likeness& likeness, Vec3 face);
  // Lets the recipe know where a point is seen, and how long a metre is there.
  void Tell(const std::string& name, Vec3 point);

  std::function<std::vector<Likeness::Surface>()> figure;
  Illustration scene;  // Still without the surfaces.
  Mat4 toEye;
  Painting::Scope values;
};

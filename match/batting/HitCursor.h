// The batter's aim in front of the plate. It grades an aimed swing by how far it is from the ball.
#pragma once

#include "match/control/InGameMember.h"

ENUM(HittingType, int32_t, Contact, Power, Bunt, Super, End)

class HitCursor : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);
  void EnterBatter();

  Vec3 ContactPosition() const;  // Of its contact mark, in the world.
  bool Bunt() const { return hittingType == HittingType::Bunt; }
  // One that is aimed, and not only timed.
  bool IsPowerSwingEff() const { return hittingType == HittingType::Power || hittingType == HittingType::Super; }

  HittingType hittingType = HittingType::Contact;
  bool isBuntLock = false;  // The pitch is too near to choose a bunt.
};

// Calls a batted ball fair or foul while its flight is worked out. It writes m_bFoulAngle and m_foulCheckFrame.
#pragma once

#include "match/field/BallData.h"

class FairOrFoul {
 public:
  explicit FairOrFoul(BallData& flight) : flight(flight), decided(!flight.m_hitFlag) {}

  // For a ball that clears the fence, or hits it on the fly.
  void AtFence(int frame, Vec3 point);
  // Once that frame has been recorded.
  void AfterFrame(int frame);
  // When all have been: a foul that came down outside the lines was one from that moment.
  void DateBack();

 private:
  void Decide(int frame, bool foul);
  void CallFoul(int frame);
  bool CameDownOutside() const;

  BallData& flight;
  bool decided;
};

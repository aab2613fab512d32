#include "match/actors/Referee.h"

#include "core/common/Maths.h"
#include "match/Match.h"
#include "match/actors/Poses.h"
#include "match/fielding/Fielder.h"

SCREEN(Referee, Screen, WIDGETS(m_anim))

void Referee::SetPosition(Vec3 position) { object->position = position; }

void Referee::SetTargetAngle(Vec3 target) {
  const Vec3 way = target - object->position;
  object->rotation = Quat::About(Vec3::Up, 90 - Common::Angle(way.x, way.z));
}

void Referee::SetBallAngle() { SetTargetAngle(Fielders().WhereTheBallIs()); }

void Referee::Settle() { m_anim->EndFades(); }
void Referee::Stand() { m_anim->CrossFade("Stand_Idle", PoseFadeSeconds); }
void Referee::Ready() { m_anim->CrossFade("Ready", PoseFadeSeconds); }
void Referee::Ball() { m_anim->CrossFade("Ball", PoseFadeSeconds); }
void Referee::Strike() { m_anim->CrossFade("Strike", PoseFadeSeconds); }
void Referee::StrikeOut() { m_anim->CrossFade("StrikeOut", PoseFadeSeconds); }
void Referee::Out() { m_anim->CrossFade("Out", PoseFadeSeconds); }
void Referee::Safe() { m_anim->CrossFade("Safe", PoseFadeSeconds); }

#include "match/actors/Referee.h"

#include "match/actors/Poses.h"

SCREEN(Referee, Screen, WIDGETS(m_anim))

void Referee::SetPosition(Vec3 position) { object->position = position; }

void Referee::Stand() { m_anim->CrossFade("Stand_Idle", PoseFadeSeconds); }
void Referee::Ready() { m_anim->CrossFade("Ready", PoseFadeSeconds); }
void Referee::Ball() { m_anim->CrossFade("Ball", PoseFadeSeconds); }
void Referee::Strike() { m_anim->CrossFade("Strike", PoseFadeSeconds); }
void Referee::StrikeOut() { m_anim->CrossFade("StrikeOut", PoseFadeSeconds); }

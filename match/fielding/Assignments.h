// Who relays, and who covers which base. A query gives NONE for nobody.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

// The first who has that job.
DefencePosition GetPartJob(FielderJob job);
DefencePosition GetBaseCover(int base);
// The cover, or else the nearest who neither goes for the ball nor relays.
DefencePosition GetBaseCoverJobDis(int base);
// The nearest who does not go for the ball.
DefencePosition GetRelayerJobDis(Vec3 point);
// Who is to take the batted ball before it bounces, whether he will hold it or not.
DefencePosition GetCatcher();

void SetRelayerJob();
void SetBaseCoverJob();
// For a base that is still open. The second is for a throw: it gives the cover, and never picks the ball's holder.
void SetBaseCoverJob2(int base);
FieldPlayer& ReceiverAt(int base);
// Where to stand behind that base, on the line of the throw.
void SetBaseBackUpPos(Vec3 catchPos, int throwBase, float dis);

// The base that each would cover next; he goes there if a runner does.
void SetSecondJob();
void SecondJobSetting(FieldPlayer& fielder);

// After the batted ball has been caught, and after any ball has been missed.
void ReSetJob();
void ReSetJob2();

}  // namespace Fielding

// The captain is one of the line-up.
#include "localserver/features/player/LineUp.h"
#include "protocol/player/LineUpMessages.h"

namespace LocalServer {
namespace {

void ChangeCaptain(Call& call, const CaptainChangeReq& request, CaptainChangeRes& answer) {
  const auto lineUp = call.account->Kept<LineUp>();
  if (!lineUp->Has(request.CaptainBasicId)) Refuse(Result::InvalidParameter);
  answer.CaptainBasicId = lineUp->Captain = request.CaptainBasicId;
}

SERVE(ChangeCaptain)

}  // namespace
}  // namespace LocalServer

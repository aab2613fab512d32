// The examples of ARCHITECTURE.md, which the build copies out of it.
#include "app/requests/Quintaro2WebClient.h"
#include "engine/base/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/MessagePack.h"
#include "engine/base/Records.h"
#include "engine/scene/Finally.h"
#include "engine/widgets/Button.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/SysMessageTable.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr char ExampleLayout[] =
#include "ExampleLayout.inc"
    ;

struct ExampleTest : ClientTest {
  Assets::Temporary layout{"UI/Prefabs/MovePopupUI.xml", ExampleLayout};
};

#include "ExampleCode.inc"

}  // namespace

// The phone's own services, and the only way to them:  Phone::Adverts::Current().Show("dailypick").
//
// On this machine each is a stand-in. It notes what was asked (Phone::Asked) and answers on a later frame, as its
// public "stand-in" members say. A file that needs one service includes only that one's header.
#pragma once

#include "engine/device/phone/Adverts.h"
#include "engine/device/phone/AssetPacks.h"
#include "engine/device/phone/Clipboard.h"
#include "engine/device/phone/GameServices.h"
#include "engine/device/phone/Links.h"
#include "engine/device/phone/Native.h"
#include "engine/device/phone/Notifications.h"
#include "engine/device/phone/Permissions.h"
#include "engine/device/phone/Reports.h"
#include "engine/device/phone/SignIn.h"
#include "engine/device/phone/System.h"
#include "engine/device/phone/Video.h"
#include "engine/device/phone/WebView.h"

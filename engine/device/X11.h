// What SDL passes on from X11, which has names of ours.
#pragma once

#define Display XDisplay
#define Screen XScreen
#define Window XWindow
#include <SDL2/SDL_syswm.h>
#include <X11/Xutil.h>
#undef Display
#undef Screen
#undef Window
#undef Bool
#undef None

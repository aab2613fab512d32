// What a button does whose screen has not been built. It goes with its last caller.
#pragma once

void ComesLater();

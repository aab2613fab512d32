#pragma once

// True under ./test --long: fuzzers and simulations then run at their full length.
bool LongRun();

// For programs whose exit code tells whether anything went wrong.
#pragma once

namespace Log {

// Of the whole process so far.
int ErrorCount();

}  // namespace Log

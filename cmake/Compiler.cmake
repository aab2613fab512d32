# How every file is compiled and linked.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
if(NOT CMAKE_CXX_COMPILER_LAUNCHER)
  find_program(CMAKE_CXX_COMPILER_LAUNCHER ccache)
endif()

include_directories(${CMAKE_BINARY_DIR}/lists ${CMAKE_SOURCE_DIR})  # For the lists see long_enums.
add_compile_options(-Wall -Wextra -Werror -Wno-unused-parameter -Wno-missing-field-initializers -pthread)
# Two phones replay the same play, so arithmetic must not depend on the processor or the optimiser.
add_compile_options(-ffp-contract=off -fwrapv)
add_compile_options("SHELL:-Xclang -fno-pch-timestamp" -fno-omit-frame-pointer)
add_link_options(-fuse-ld=mold -pthread)

set(DEBUG_INFO -gline-tables-only CACHE STRING "-g lets a debugger show variables, and makes the build slower")
add_compile_options(${DEBUG_INFO})

option(JOIN_SOURCES "Compile the sources of a subfolder together" ON)

set(SANITIZE OFF CACHE STRING "ON is AddressSanitizer and UndefinedBehaviorSanitizer, thread is ThreadSanitizer")
if(SANITIZE)
  string(REPLACE ON address,undefined sanitizers ${SANITIZE})
  add_compile_options(-fsanitize=${sanitizers} -fno-sanitize-recover=all)
  add_compile_definitions(_GLIBCXX_ASSERTIONS)
  # The checks hold millions of addresses: a program that could lie anywhere would relocate them at each start.
  add_link_options(-fsanitize=${sanitizers} -no-pie)
else()
  add_compile_options(-O2)
endif()

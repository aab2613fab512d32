# Sources are found by folder: nobody lists a file.

function(precompiled_header name header)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/${name}.cpp CONTENT "")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/${name}.cpp)
  target_precompile_headers(${name} PRIVATE ${header})
  target_compile_options(${name} PRIVATE ${ARGN})
endfunction()

# folder(NAME PATH [HOT] [USES folder...] [LIBRARIES library...])
# An object library, because a static one would drop the classes that register themselves. A HOT folder is optimised
# even beside the sanitizers, as every test spends its time there.
function(folder name path)
  cmake_parse_arguments(ARG "HOT" "" "USES;LIBRARIES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${path}/*.cpp)
  if(NOT sources)
    set(sources ${CMAKE_BINARY_DIR}/header.cpp)
  endif()
  add_library(${name} OBJECT ${sources})
  if(ARG_HOT AND SANITIZE)
    target_compile_options(${name} PRIVATE -O1)
    target_precompile_headers(${name} REUSE_FROM header-hot)
  else()
    target_precompile_headers(${name} REUSE_FROM header)
  endif()
  target_link_libraries(${name} PRIVATE ${ARG_LIBRARIES})

  # What a program links to get this folder with everything below it.
  add_library(with-${name} INTERFACE)
  list(TRANSFORM ARG_USES PREPEND with-)
  target_sources(with-${name} INTERFACE $<TARGET_OBJECTS:${name}>)
  target_link_libraries(with-${name} INTERFACE ${ARG_USES} $<LINK_ONLY:${name}>)
endfunction()

# program(NAME SOURCES file... USES folder... [HEADER precompiled header] [LIBRARIES library...])
function(program name)
  cmake_parse_arguments(ARG "" "HEADER" "SOURCES;USES;LIBRARIES" ${ARGN})
  if(NOT ARG_HEADER)
    set(ARG_HEADER header)
  endif()
  add_executable(${name} ${ARG_SOURCES})
  list(TRANSFORM ARG_USES PREPEND with-)
  target_link_libraries(${name} PRIVATE ${ARG_USES} ${ARG_LIBRARIES})
  target_precompile_headers(${name} REUSE_FROM ${ARG_HEADER})
endfunction()

# The program of tools/NAME.
function(tool name)
  file(GLOB sources CONFIGURE_DEPENDS tools/${name}/*.cpp)
  if(sources)
    program(${name} SOURCES ${sources} ${ARGN})
  endif()
endfunction()

# test-NAME, from tests/NAME.
function(tests_of name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/${name}/*.cpp)
  if(sources)
    program(test-${name} SOURCES ${sources} $<TARGET_OBJECTS:test-main> HEADER header-tests
            LIBRARIES GTest::gmock ${ARGN})
    add_dependencies(tests test-${name})
  endif()
endfunction()

# Sources are found by folder: nobody lists a file.

# long_enums(FILE...)
# Enumerations whose members stand in an .inc file, one `Name = number,` a line, as half the game includes them. A new
# member changes nothing that was compiled before it. So sources find a copy of the file first, and the copy keeps its
# time while members are only added: only who uses the new one is compiled. A member that changes or goes still reaches
# all. The names are taken in by the assembler, of which the build hears nothing, so they have a source of their own
# beside the list.
function(long_enums)
  foreach(list ${ARGN})
    set(copy ${CMAKE_BINARY_DIR}/lists/${list})
    get_filename_component(folder ${copy} DIRECTORY)
    file(MAKE_DIRECTORY ${folder})
    add_custom_command(OUTPUT ${copy} DEPENDS ${list} tools/copy-list COMMENT "Copying ${list}" VERBATIM
                       COMMAND ${CMAKE_SOURCE_DIR}/tools/copy-list ${CMAKE_SOURCE_DIR}/${list} ${copy})
    list(APPEND copies ${copy})
    string(REPLACE .inc .cpp names ${list})
    set_source_files_properties(${names} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON
                                OBJECT_DEPENDS ${CMAKE_SOURCE_DIR}/${list})
  endforeach()
  add_custom_target(lists DEPENDS ${copies})
endfunction()

# Not by ccache: it takes headers that differ in a comment for the same, and clang refuses those of another size.
function(precompiled_header name header)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/${name}.cpp CONTENT "")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/${name}.cpp)
  set_target_properties(${name} PROPERTIES CXX_COMPILER_LAUNCHER "")
  target_precompile_headers(${name} PRIVATE ${header})
  target_compile_options(${name} PRIVATE ${ARGN})
  add_dependencies(${name} lists)  # Every target uses a precompiled header, and so waits for the lists.
endfunction()

# Compiles the sources of each subfolder joined, ten at most to a unit: that is about three times as fast. So the names
# that files keep to themselves must differ within a subfolder.
function(join_sources target)
  set(folders ${ARGN})
  list(TRANSFORM folders REPLACE "/[^/]*$" "")
  list(REMOVE_DUPLICATES folders)
  foreach(folder ${folders})
    file(GLOB files ${folder}/*.cpp)
    list(LENGTH files count)
    math(EXPR units "(${count} + 9) / 10")
    file(RELATIVE_PATH name ${CMAKE_SOURCE_DIR} ${folder})
    string(MAKE_C_IDENTIFIER ${name} name)
    set(position 0)
    foreach(file ${files})
      math(EXPR unit "${position} * ${units} / ${count}")
      math(EXPR position "${position} + 1")
      set_property(SOURCE ${file} PROPERTY UNITY_GROUP ${name}_${unit})
    endforeach()
  endforeach()
  set_target_properties(${target} PROPERTIES UNITY_BUILD ${JOIN_SOURCES} UNITY_BUILD_MODE GROUP)
endfunction()

# folder(NAME PATH [HOT] [USES folder...] [LIBRARIES library...])
# An object library, because a static one would drop the classes that register themselves. A HOT folder is optimised
# even beside the sanitizers, as every test spends its time there.
function(folder name path)
  cmake_parse_arguments(ARG "HOT" "" "USES;LIBRARIES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${path}/*.cpp)
  add_library(${name} OBJECT ${sources})
  join_sources(${name} ${sources})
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
  program(${name} SOURCES ${sources} ${ARGN})
  join_sources(${name} ${sources})
endfunction()

# tests_of(NAME FOLDERS folder... USES folder... [FIXTURES name...])
# test-NAME, one program for all those folders of tests/, and for those sources of tests/support. Its objects are a
# library of their own: what the program needs to run does not hold up their compilation.
function(tests_of name)
  cmake_parse_arguments(ARG "" "" "FOLDERS;USES;FIXTURES" ${ARGN})
  list(TRANSFORM ARG_FOLDERS REPLACE ".+" "tests/\\0/*.cpp")
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARG_FOLDERS})
  list(TRANSFORM ARG_FIXTURES REPLACE ".+" "${CMAKE_SOURCE_DIR}/tests/support/\\0.cpp")
  list(APPEND sources ${ARG_FIXTURES})
  add_library(${name}-tests OBJECT ${sources})
  target_link_libraries(${name}-tests PRIVATE GTest::gmock)
  target_precompile_headers(${name}-tests REUSE_FROM header-tests)
  join_sources(${name}-tests ${sources})
  program(test-${name} SOURCES $<TARGET_OBJECTS:${name}-tests> $<TARGET_OBJECTS:test-main> LIBRARIES GTest::gmock
          USES ${ARG_USES})
  add_dependencies(tests test-${name})
endfunction()

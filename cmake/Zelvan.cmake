# Builds the folders of src/, tests/, benchmarks/ and apps/: a library, a test program and so on for each.

find_package(Boost 1.81 REQUIRED)
find_package(CURL REQUIRED)
find_package(fmt REQUIRED)
find_package(ICU REQUIRED COMPONENTS i18n uc)
find_package(spdlog REQUIRED)
find_package(SQLite3 REQUIRED)
find_package(ZLIB REQUIRED)
find_package(PkgConfig REQUIRED)
pkg_check_modules(SDL2 REQUIRED IMPORTED_TARGET sdl2 SDL2_image)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
pkg_check_modules(Sodium REQUIRED IMPORTED_TARGET libsodium)
pkg_check_modules(Sound REQUIRED IMPORTED_TARGET openal sndfile)
pkg_check_modules(Zstd REQUIRED IMPORTED_TARGET libzstd)
pkg_check_modules(TextShaping REQUIRED IMPORTED_TARGET freetype2 harfbuzz fribidi)

# The folder of generated data. A build that is given the folder of another one generates nothing, and has no
# tests of its own.
if(DEFINED ZELVAN_ASSETS)
  set(ZELVAN_ONLY_APPS ON)
else()
  set(ZELVAN_ASSETS ${CMAKE_BINARY_DIR}/assets)
endif()
# Tells programs, tests and benchmarks where the hand-written and the generated data are.
add_library(zelvan_paths STATIC ${CMAKE_SOURCE_DIR}/cmake/Paths.cpp)
target_include_directories(zelvan_paths PUBLIC ${CMAKE_SOURCE_DIR}/cmake)
target_compile_definitions(zelvan_paths PRIVATE ZELVAN_ASSETS="${ZELVAN_ASSETS}" ZELVAN_SOURCE="${CMAKE_SOURCE_DIR}")
# Programs, tests and benchmarks depend on this target, which depends on all generators of data.
add_custom_target(zelvan_assets ALL)
# Linked into each test program. It shows the log of failed tests only.
add_library(quiet_log OBJECT EXCLUDE_FROM_ALL ${CMAKE_SOURCE_DIR}/cmake/QuietLog.cpp)
target_link_libraries(quiet_log PRIVATE zelvan_options spdlog::spdlog GTest::gtest)

add_library(zelvan_options INTERFACE)
target_include_directories(zelvan_options INTERFACE ${CMAKE_SOURCE_DIR}/src)
# The simulation must give the same bits everywhere: no fused or reordered floating point, and counters that wrap.
target_compile_options(zelvan_options INTERFACE
  -Wall -Wextra -Wconversion -Wno-sign-conversion -ffp-contract=off -fwrapv
  # Other compilers have other warnings, which mustn't break anybody's first build.
  "$<$<AND:$<CXX_COMPILER_ID:GNU>,$<VERSION_LESS:$<CXX_COMPILER_VERSION>,13>>:-Werror>")
option(ZELVAN_BATCHES "Compile up to eight files of a folder as one" OFF)
unset(CMAKE_UNITY_BUILD CACHE)  # older build folders still set it, and would compile batches of batches
if(ZELVAN_BATCHES)
  # Batches share anonymous namespaces, and g++ 12 wrongly reports overflows of short strings in them.
  target_compile_options(zelvan_options INTERFACE "$<$<CXX_COMPILER_ID:GNU>:-Wno-subobject-linkage;-Wno-array-bounds>")
endif()
if(ZELVAN_SANITIZE)
  # With the sanitizers, g++ reports uninitialised values where there are none.
  target_compile_options(zelvan_options INTERFACE
    -fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer -Wno-maybe-uninitialized)
  target_link_options(zelvan_options INTERFACE -fsanitize=address,undefined)
  add_library(sanitizer_options OBJECT ${CMAKE_SOURCE_DIR}/cmake/SanitizerOptions.cpp)
  target_link_libraries(zelvan_options INTERFACE $<TARGET_OBJECTS:sanitizer_options>)
endif()

# ccache reuses what any copy of the tree has compiled. It compares the included files and not the preprocessed text,
# because clang refuses a precompiled header if even a comment has changed in its files. That header itself is ignored,
# because no two builds of it are equal. A file isn't cached if one of its headers changes while it is compiled.
find_program(ZELVAN_CCACHE ccache)
if(ZELVAN_CCACHE)
  file(GLOB precompiled RELATIVE ${CMAKE_SOURCE_DIR} src/* tests/*)
  list(TRANSFORM precompiled REPLACE "^src/(.*)" "CMakeFiles/\\1.dir/cmake_pch.hxx.gch")
  list(TRANSFORM precompiled REPLACE "^tests/(.*)" "CMakeFiles/\\1_tests.dir/cmake_pch.hxx.gch")
  list(JOIN precompiled ":" precompiled)
  # With a precompiled header from another copy, g++ lists the headers of that copy, and ccache wouldn't notice changes
  # in this one. So g++ compiles it in each copy.
  if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    set(precompiling pch_defines,)
  endif()
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
    CCACHE_IGNOREHEADERS=${precompiled}
    CCACHE_SLOPPINESS=${precompiling}time_macros ${ZELVAN_CCACHE})
  # Without -fpch-deps g++ doesn't list the precompiled headers, and ccache would return outdated objects.
  target_compile_options(zelvan_options INTERFACE "$<$<CXX_COMPILER_ID:Clang>:SHELL:-Xclang -fno-pch-timestamp>"
    $<$<CXX_COMPILER_ID:GNU>:-fpch-deps>)
endif()

find_program(ZELVAN_LLD ld.lld)
if(ZELVAN_LLD)
  add_link_options(-fuse-ld=lld)
endif()

function(zelvan_sources result folder)
  file(GLOB_RECURSE found CONFIGURE_DEPENDS ${folder}/*.cpp ${folder}/*.h)
  set(${result} ${found} PARENT_SCOPE)
endfunction()

# zelvan_batches(result name folder source...) returns what is compiled in place of these sources: files that
# include up to eight of them, because headers take most of the time. Each stays in one folder, so that a new
# source changes no others. Paths are relative, so that ccache can reuse them in other copies.
function(zelvan_batches result name folder)
  if(NOT ZELVAN_BATCHES)
    set(${result} ${ARGN} PARENT_SCOPE)
    return()
  endif()
  set(batches ${CMAKE_BINARY_DIR}/batches)
  set(files "")
  foreach(source IN LISTS ARGN)
    if(NOT source MATCHES "\\.cpp$")
      continue()
    endif()
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${folder} OUTPUT_VARIABLE path)
    string(REGEX REPLACE "/?[^/]+$|/.*" "" place "${path}")
    math(EXPR batch "${count_${place}}+0")
    math(EXPR count_${place} "${batch}+1")
    math(EXPR batch "${batch}/8")
    set(file ${batches}/${name}_${place}${batch}.cpp)
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${batches})
    list(APPEND files ${file})
    string(APPEND text_${file} "#include \"${source}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES files)
  foreach(file IN LISTS files)
    file(CONFIGURE OUTPUT ${file} CONTENT "${text_${file}}" @ONLY)
  endforeach()
  set(${result} ${files} PARENT_SCOPE)
endfunction()

# The headers that nearly every component of the game includes.
set(component_headers engine/Engine engine/canvas/Image engine/routines/Routines engine/text/Text engine/tweens/Shortcuts
  engine/types/DefineType)

# zelvan_library(name [HEADERS header...] [OURS library...] [PRIVATE outside library...])
# makes the library of src/name, which may include the libraries in OURS and those that these may include.
# HEADERS are those that most of its files include. They are precompiled, which halves the time but hides missing
# includes: -DZELVAN_PRECOMPILE=OFF shows them.
function(zelvan_library name)
  cmake_parse_arguments(arg "" "" "HEADERS;OURS;PRIVATE" ${ARGN})
  set(known ${name})
  foreach(library IN LISTS arg_OURS)
    get_target_property(theirs ${library} ZELVAN_KNOWN)
    list(APPEND known ${theirs})
  endforeach()
  list(REMOVE_DUPLICATES known)

  zelvan_sources(sources ${CMAKE_SOURCE_DIR}/src/${name})
  zelvan_batches(compiled ${name} ${CMAKE_SOURCE_DIR}/src/${name} ${sources})
  add_library(${name} STATIC ${compiled})
  set_target_properties(${name} PROPERTIES ZELVAN_KNOWN "${known}")
  # Whole archives: otherwise the linker would drop the files of classes that only register themselves.
  list(TRANSFORM arg_OURS REPLACE "(.+)" "$<LINK_LIBRARY:WHOLE_ARCHIVE,\\1>")
  target_link_libraries(${name} PUBLIC zelvan_options ${arg_OURS} PRIVATE ${arg_PRIVATE})
  if(arg_HEADERS AND ZELVAN_PRECOMPILE)
    list(TRANSFORM arg_HEADERS REPLACE "(.+)" "<\\1.h>" OUTPUT_VARIABLE headers)
    target_precompile_headers(${name} PRIVATE ${headers})
  endif()

  set(checked ${CMAKE_BINARY_DIR}/includes-${name}.checked)
  add_custom_command(OUTPUT ${checked}
    COMMAND ${CMAKE_COMMAND} "-DNAME=${name}" "-DKNOWN=${known}" -DSOURCE=${CMAKE_SOURCE_DIR}/src
            -DSTAMP=${checked} -P ${CMAKE_SOURCE_DIR}/cmake/CheckIncludes.cmake
    DEPENDS ${sources} ${CMAKE_SOURCE_DIR}/cmake/CheckIncludes.cmake
    COMMENT "Checking what ${name} includes" VERBATIM)
  add_custom_target(${name}_includes DEPENDS ${checked})
  add_dependencies(${name} ${name}_includes)

  if(ZELVAN_ONLY_APPS)
    return()
  endif()
  if(EXISTS ${CMAKE_SOURCE_DIR}/tests/${name})
    zelvan_sources(tests ${CMAKE_SOURCE_DIR}/tests/${name})
    zelvan_batches(compiled ${name}_tests ${CMAKE_SOURCE_DIR}/tests/${name} ${tests})
    if(engine IN_LIST known AND NOT name STREQUAL engine)
      list(APPEND compiled ${CMAKE_SOURCE_DIR}/tests/engine/RandomNumbers.cpp)
    endif()
    add_executable(${name}_tests ${compiled} ${CMAKE_SOURCE_DIR}/tests/Allocations.cpp
                   ${CMAKE_SOURCE_DIR}/tests/TemporaryFolder.cpp $<TARGET_OBJECTS:quiet_log>)
    target_include_directories(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR}/tests)
    target_link_libraries(${name}_tests PRIVATE $<LINK_LIBRARY:WHOLE_ARCHIVE,${name}> zelvan_paths GTest::gtest GTest::gtest_main)
    target_precompile_headers(${name}_tests PRIVATE <gtest/gtest.h>)
    add_dependencies(${name}_tests zelvan_assets)
    add_test(NAME ${name} COMMAND ${name}_tests --gtest_brief=1)
    # Files that a crashed test leaves behind stay in the build folder.
    file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/tests/files)
    set_property(TEST ${name} PROPERTY ENVIRONMENT TMPDIR=${CMAKE_BINARY_DIR}/tests/files)
    set_property(TEST ${name} PROPERTY COST 100)  # see zelvan_app()
  endif()
  # The sanitizers slow everything down, so no benchmarks are built with them.
  if(EXISTS ${CMAKE_SOURCE_DIR}/benchmarks/${name} AND NOT ZELVAN_SANITIZE)
    zelvan_sources(benchmarks ${CMAKE_SOURCE_DIR}/benchmarks/${name})
    add_executable(${name}_benchmarks ${benchmarks})
    target_include_directories(${name}_benchmarks PRIVATE ${CMAKE_SOURCE_DIR}/benchmarks)
    target_link_libraries(${name}_benchmarks PRIVATE $<LINK_LIBRARY:WHOLE_ARCHIVE,${name}> zelvan_paths benchmark::benchmark_main)
    add_dependencies(${name}_benchmarks zelvan_assets)
    # A short run shows whether they still work. It measures nothing.
    add_test(NAME ${name}_benchmarks COMMAND ${name}_benchmarks --benchmark_min_time=0.001)
    set_tests_properties(${name}_benchmarks PROPERTIES TIMEOUT 300 FAIL_REGULAR_EXPRESSION "ERROR OCCURRED"
      ENVIRONMENT TMPDIR=${CMAKE_BINARY_DIR}/tests/files)
  endif()
endfunction()

# Adds a test for each scene of the gallery, which plays the script beside the scene and compares its pictures. Scenes
# whose names end with -notch or -tablet are shown on such a screen.
function(zelvan_scene_tests)
  if(ZELVAN_ONLY_APPS)
    return()
  endif()
  if(ZELVAN_SANITIZE)
    # Scripts of several minutes would take too long with the sanitizers.
    set(minute --until 60)
  endif()
  file(GLOB scenes CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/gallery/*.json)
  foreach(scene IN LISTS scenes)
    get_filename_component(name ${scene} NAME_WE)
    set(screen "")
    if(name MATCHES "-notch$")
      set(screen --size 540x1200 --safe 50:34)
    elseif(name MATCHES "-tablet$")
      set(screen --size 768x1024)
    endif()
    add_test(NAME scene_${name} COMMAND gallery_app ${name} --test ${CMAKE_BINARY_DIR}/tests/scenes/${name} ${screen} ${minute})
    set_tests_properties(scene_${name} PROPERTIES LABELS pictures TIMEOUT 600
      # The graphics driver never frees some of its memory.
      ENVIRONMENT "ASAN_OPTIONS=detect_leaks=0;XDG_RUNTIME_DIR=${CMAKE_BINARY_DIR}")
  endforeach()
endfunction()

# Adds the last test, which fails unless the tests before it have opened every screen.
function(zelvan_screens_test)
  if(ZELVAN_ONLY_APPS OR ZELVAN_SANITIZE)
    return()
  endif()
  set(opened ${CMAKE_BINARY_DIR}/tests/opened)
  get_property(tests DIRECTORY PROPERTY TESTS)
  set_property(TEST ${tests} APPEND PROPERTY ENVIRONMENT ZELVAN_OPENED=${opened})
  add_test(NAME every_screen COMMAND ${CMAKE_COMMAND} -DOPENED=${opened} -DSCENES=${CMAKE_SOURCE_DIR}/assets/gallery
    -DTESTS=${CMAKE_SOURCE_DIR}/tests -DTEMPLATES=${CMAKE_SOURCE_DIR}/assets/templates/UIControls
    -P ${CMAKE_SOURCE_DIR}/cmake/CheckOpened.cmake)
  set_tests_properties(every_screen PROPERTIES DEPENDS "${tests}")
endfunction()

# zelvan_app(name OURS library... [PRIVATE outside library...]) makes the program of apps/name.
function(zelvan_app name)
  cmake_parse_arguments(arg "" "" "OURS;PRIVATE" ${ARGN})
  zelvan_sources(sources ${CMAKE_SOURCE_DIR}/apps/${name})
  # main.cpp is compiled alone, so that everything else can be linked with another main().
  set(main ${CMAKE_SOURCE_DIR}/apps/${name}/main.cpp)
  list(REMOVE_ITEM sources ${main})
  zelvan_batches(compiled ${name}_app ${CMAKE_SOURCE_DIR}/apps/${name} ${sources})
  add_executable(${name}_app ${main} ${compiled})
  set_target_properties(${name}_app PROPERTIES OUTPUT_NAME ${name})
  list(TRANSFORM arg_OURS REPLACE "(.+)" "$<LINK_LIBRARY:WHOLE_ARCHIVE,\\1>")
  target_link_libraries(${name}_app PRIVATE zelvan_paths ${arg_OURS} ${arg_PRIVATE})
  add_dependencies(${name}_app zelvan_assets)
  if(NOT ZELVAN_ONLY_APPS)
    file(GLOB scripts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/apps/${name}.sh ${CMAKE_SOURCE_DIR}/tests/apps/${name}-*.sh)
    foreach(script IN LISTS scripts)
      get_filename_component(test ${script} NAME_WE)
      add_test(NAME ${test}_app COMMAND ${script} $<TARGET_FILE:${name}_app> ${CMAKE_BINARY_DIR}/tests/${test})
      # Drawing is slow with the sanitizers. The cost makes ctest start these long tests first. Otherwise it does so only
      # once it has measured them, and most processors are idle at the end of the first run.
      set_tests_properties(${test}_app PROPERTIES TIMEOUT 2400 COST 100)
      if(test MATCHES "-pictures$")
        set_tests_properties(${test}_app PROPERTIES LABELS pictures)
      endif()
    endforeach()
  endif()
endfunction()

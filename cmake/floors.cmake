# A floor is a folder of src/ with a CMakeLists.txt that calls floor(), and a library of its own:
#
#   floor(USES engine/runtime LINKS PkgConfig::FREETYPE)
#
# It sees only the headers of the floors that it USES, and of those that they use: each floor's include directory contains only a link
# to its folder. LINKS names outside libraries, APART the files that other targets build.
#
# Files named *_test.cpp go into the test program NAME_tests, which game/NAME and ui/NAME share. TESTED_WITH names what that program
# also links; screens always link test_client. Files named *_bench.cpp go into the benchmarks.
function(floor)
    cmake_parse_arguments(arg "" "" "USES;LINKS;TESTED_WITH;APART" ${ARGN})
    set(folder ${CMAKE_CURRENT_SOURCE_DIR})
    file(RELATIVE_PATH path ${PROJECT_SOURCE_DIR}/src ${folder})
    get_filename_component(name ${path} NAME)
    string(REPLACE / _ library ${path})
    string(REGEX MATCH "^[a-z]+" storey ${path})
    set_property(GLOBAL APPEND PROPERTY floors_of_${storey} ${path})
    set_property(GLOBAL PROPERTY uses_of_${path} ${arg_USES})
    check_floor(${path} ${storey})
    list(TRANSFORM arg_USES REPLACE / _)

    file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
    set(tests ${sources})
    set(benches ${sources})
    list(FILTER tests INCLUDE REGEX "_test\\.cpp$")
    list(FILTER benches INCLUDE REGEX "_bench\\.cpp$")
    list(TRANSFORM arg_APART PREPEND ${folder}/)
    list(REMOVE_ITEM sources ${tests} ${benches} ${arg_APART} "")

    set(visible ${PROJECT_BINARY_DIR}/floors/${library})
    get_filename_component(parent ${visible}/${path} DIRECTORY)
    file(MAKE_DIRECTORY ${parent})
    file(CREATE_LINK ${folder} ${visible}/${path} SYMBOLIC)

    add_library(${library} STATIC ${sources})
    target_include_directories(${library} PUBLIC ${visible})
    if(NOT CMAKE_UNITY_BUILD)
        compile_lone_headers(${library} ${folder})
    endif()
    target_link_libraries(${library} PUBLIC ${arg_USES} ${arg_LINKS} PRIVATE warnings)
    check_as_one_batch(${library} ${sources})

    if(storey STREQUAL ui)
        list(APPEND arg_TESTED_WITH test_client)
    endif()
    if(tests)
        test_program(${name} SOURCES ${tests} USES ${library} ${arg_TESTED_WITH})
    endif()
    if(benches)
        benchmark(SOURCES ${benches} USES ${library} ${arg_TESTED_WITH})
    endif()
endfunction()

# Checks that each header compiles by itself. Most have a .cpp file that includes them first; the others get one here.
function(compile_lone_headers library folder)
    file(GLOB_RECURSE headers RELATIVE ${PROJECT_SOURCE_DIR}/src CONFIGURE_DEPENDS ${folder}/*.h)
    list(FILTER headers EXCLUDE REGEX "/Test[^/]*$") # these include what only tests link
    foreach(header ${headers})
        string(REGEX REPLACE "h$" "cpp" source ${header})
        if(NOT EXISTS ${PROJECT_SOURCE_DIR}/src/${source})
            file(CONFIGURE OUTPUT headers/${source} CONTENT "#include \"${header}\"\n")
            target_sources(${library} PRIVATE ${CMAKE_CURRENT_BINARY_DIR}/headers/${source})
        endif()
    endforeach()
endfunction()

# Checks all files of a floor as one batch, for `./test`. If two files share a name in unnamed namespaces, the build breaks only when a new
# file moves them into the same batch. This finds it sooner.
function(check_as_one_batch library)
    list(LENGTH ARGN count)
    if(NOT CMAKE_UNITY_BUILD OR count LESS_EQUAL CMAKE_UNITY_BUILD_BATCH_SIZE)
        return()
    endif()
    add_library(${library}_batch OBJECT EXCLUDE_FROM_ALL ${ARGN})
    target_link_libraries(${library}_batch PRIVATE ${library} warnings)
    target_include_directories(${library}_batch PRIVATE $<TARGET_PROPERTY:${library},INCLUDE_DIRECTORIES>)
    set_target_properties(${library}_batch PROPERTIES UNITY_BUILD_BATCH_SIZE 0 CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/cmake/onlyCheck.sh)
    add_dependencies(one_batch ${library}_batch)
endfunction()

# Refuses circles and wrong storeys. CMake itself would let static libraries use each other in a circle.
function(check_floor path storey)
    set(may_use_engine "^engine/")
    set(may_use_game "^(engine|game)/")
    set(may_use_ui "^(engine/|game/|ui/widgets$)")
    set(may_use_launcher "^engine/")
    get_property(pending GLOBAL PROPERTY uses_of_${path})
    while(pending)
        list(POP_FRONT pending used)
        if(used STREQUAL path)
            message(FATAL_ERROR "${path} uses a floor that uses ${path}")
        elseif(may_use_${storey} AND NOT used MATCHES "${may_use_${storey}}")
            message(FATAL_ERROR "${path} may not use ${used}")
        elseif(NOT used IN_LIST seen)
            list(APPEND seen ${used})
            get_property(further GLOBAL PROPERTY uses_of_${used})
            list(APPEND pending ${further})
        endif()
    endwhile()
endfunction()

# test_group(NAME [TARGETS ...] [TESTS ...]): `./test NAME` builds these targets and runs these tests. Call it where the tests are added.
function(test_group name)
    cmake_parse_arguments(arg "" "" "TARGETS;TESTS" ${ARGN})
    if(NOT TARGET group_${name})
        add_custom_target(group_${name})
    endif()
    if(arg_TARGETS)
        add_dependencies(group_${name} ${arg_TARGETS})
    endif()
    set_property(TEST ${arg_TESTS} APPEND PROPERTY LABELS ${name})
    set_property(TEST ${arg_TESTS} PROPERTY TIMEOUT 1500)
    set_property(TEST ${arg_TESTS} APPEND PROPERTY ENVIRONMENT SHOW_THREADS_AFTER=1400)
endfunction()

# test_program(NAME SOURCES ... USES ...): adds these files to the program NAME_tests, which is a single test for ctest.
function(test_program name)
    cmake_parse_arguments(arg "" "" "SOURCES;USES" ${ARGN})
    set(program ${name}_tests)
    if(NOT TARGET ${program})
        add_executable(${program})
        set_target_properties(${program} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/tests)
        target_link_libraries(${program} PRIVATE testing reports warnings)
        target_compile_options(${program} PRIVATE -O0) # optimising a test takes far longer than running it
        add_test(NAME ${program} COMMAND ${program} WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
        test_group(${name} TARGETS ${program} TESTS ${program})
    endif()
    target_sources(${program} PRIVATE ${arg_SOURCES})
    target_link_libraries(${program} PRIVATE ${arg_USES})
endfunction()

# benchmark(SOURCES ... USES ...): adds these files to the program of ./bench, which the sanitizer build leaves out.
function(benchmark)
    cmake_parse_arguments(arg "" "" "SOURCES;USES" ${ARGN})
    target_sources(benchmarks PRIVATE ${arg_SOURCES})
    target_link_libraries(benchmarks PRIVATE ${arg_USES})
endfunction()

# Adds every folder of the storey as a floor.
function(add_storey storey)
    file(GLOB floors CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/src/${storey}/*/CMakeLists.txt)
    list(TRANSFORM floors REPLACE "/CMakeLists.txt$" "")
    foreach(folder ${floors})
        add_subdirectory(${folder})
    endforeach()
endfunction()

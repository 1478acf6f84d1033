# A floor is a folder under src/ and a library of its own. It sees the headers of the floors that it names in USES and no others:
# each floor's include directory holds nothing but a link to its own folder, so "display/Stage.h" is found only by who links display.
#
#   floor(display USES runtime LINKS PkgConfig::freetype2)
#
# The library of a folder inside another, ui/login, is called ui_login.
# Files named *_test.cpp beside the code make the floor's test program, *_bench.cpp its share of the benchmarks. TESTED_WITH
# names what the tests link besides: a screen's tests run the whole client, `test_client`. APART names files that other targets build.
function(floor path)
    string(REPLACE / _ name ${path})
    cmake_parse_arguments(arg "" "" "USES;LINKS;TESTED_WITH;APART" ${ARGN})
    set(folder ${PROJECT_SOURCE_DIR}/src/${path})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    file(GLOB_RECURSE tests CONFIGURE_DEPENDS ${folder}/*_test.cpp)
    file(GLOB_RECURSE benches CONFIGURE_DEPENDS ${folder}/*_bench.cpp)
    list(TRANSFORM arg_APART PREPEND ${folder}/)
    list(REMOVE_ITEM sources ${tests} ${benches} ${arg_APART} "")

    set(visible ${PROJECT_BINARY_DIR}/floors/${name})
    get_filename_component(parent ${visible}/${path} DIRECTORY)
    file(MAKE_DIRECTORY ${parent})
    file(CREATE_LINK ${folder} ${visible}/${path} SYMBOLIC)

    add_library(${name} STATIC ${sources})
    target_include_directories(${name} PUBLIC ${visible})
    target_link_libraries(${name} PUBLIC ${arg_USES} ${arg_LINKS} PRIVATE warnings)

    if(tests)
        test_program(${name}_tests SOURCES ${tests} USES ${name} ${arg_TESTED_WITH})
    endif()
    if(benches)
        target_sources(benchmarks PRIVATE ${benches})
        target_link_libraries(benchmarks PRIVATE ${name})
    endif()
endfunction()

# test_program(name SOURCES ... USES ...): one program, one line in ctest.
function(test_program name)
    cmake_parse_arguments(arg "" "" "SOURCES;USES" ${ARGN})
    add_executable(${name} ${arg_SOURCES})
    target_link_libraries(${name} PRIVATE ${arg_USES} testing leaks warnings)
    target_compile_options(${name} PRIVATE -O0) # optimising a test takes far longer than running it
    add_test(NAME ${name} COMMAND ${name} WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
    set_tests_properties(${name} PROPERTIES TIMEOUT 300)
endfunction()

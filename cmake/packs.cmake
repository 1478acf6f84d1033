# pack_pictures(target folder output DEPENDS ...): packs a folder of PNG pictures, and each of its subfolders, as `output`, a .vmpk.
# The target stands for the finished pack. DEPENDS names what the pictures come from: themselves, or what the program that draws
# them leaves behind. The packer is built before, yet packs are only made anew when its own sources change.
function(pack_pictures target folder output)
    cmake_parse_arguments(PARSE_ARGV 3 arg "ALONE" "" "DEPENDS")
    file(GLOB packer ${PROJECT_SOURCE_DIR}/tools/pack/*.cpp ${PROJECT_SOURCE_DIR}/src/display/Astc.cpp)
    list(FILTER packer EXCLUDE REGEX "_(test|bench)\\.cpp$")
    get_filename_component(parent ${output} DIRECTORY)
    add_custom_command(OUTPUT ${output}
        COMMAND ${CMAKE_COMMAND} -E make_directory ${parent}
        COMMAND pack ${folder} ${output} $<$<BOOL:${arg_ALONE}>:--alone>
        DEPENDS ${packer} ${arg_DEPENDS}
        COMMENT "Packing ${output}" VERBATIM COMMAND_EXPAND_LISTS)
    add_custom_target(${target} DEPENDS ${output})
endfunction()

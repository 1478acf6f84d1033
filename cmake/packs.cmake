# pack_pictures(target folder output DEPENDS ...): packs a folder of PNG pictures, and each of its subfolders, as `output`, a .vmpk.
# The target stands for the finished pack. DEPENDS names what the pictures come from: themselves, or what the program that draws
# them leaves behind. The packer is built before, yet packs are only made anew when its own sources change.
function(pack_pictures target folder output)
    cmake_parse_arguments(PARSE_ARGV 3 arg "ALONE" "" "DEPENDS")
    file(GLOB packer ${PROJECT_SOURCE_DIR}/tools/pack/*.cpp ${PROJECT_SOURCE_DIR}/src/engine/display/Astc.cpp)
    list(FILTER packer EXCLUDE REGEX "_(test|bench)\\.cpp$")
    get_filename_component(parent ${output} DIRECTORY)
    add_custom_command(OUTPUT ${output}
        COMMAND ${CMAKE_COMMAND} -E make_directory ${parent}
        COMMAND pack ${folder} ${output} $<$<BOOL:${arg_ALONE}>:--alone>
        DEPENDS ${packer} ${arg_DEPENDS}
        COMMENT "Packing ${output}" VERBATIM COMMAND_EXPAND_LISTS)
    add_custom_target(${target} DEPENDS ${output})
endfunction()

# pack_map(target id picture cells platform): packs a map's picture and plan of cells as `platform`/map/`id`.zip, and puts its
# minimap picture into icon/minimap beside `platform`. As above, only the packer's own sources make it pack anew.
function(pack_map target id picture cells platform)
    get_filename_component(assets ${platform} DIRECTORY)
    set(outputs ${platform}/map/${id}.zip ${assets}/icon/minimap/map_minimap_${id}.jpg)
    add_custom_command(OUTPUT ${outputs}
        COMMAND packmap ${id} ${picture} ${cells} ${outputs}
        DEPENDS ${picture} ${cells} ${PROJECT_SOURCE_DIR}/tools/packmap/mapFiles.cpp
        COMMENT "Packing map ${id}" VERBATIM)
    add_custom_target(${target} DEPENDS ${outputs})
endfunction()

# paint_pictures(target program folder): lets a painting program fill `folder` afresh whenever the program has changed. What is made
# of the pictures depends on the target and on the file `folder`.done.
function(paint_pictures target program folder)
    add_custom_command(OUTPUT ${folder}.done
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${folder}
        COMMAND ${program} ${folder}
        COMMAND ${CMAKE_COMMAND} -E touch ${folder}.done
        DEPENDS ${program} COMMENT "Painting with ${program}")
    add_custom_target(${target} DEPENDS ${folder}.done)
endfunction()

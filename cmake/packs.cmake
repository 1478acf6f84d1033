# pack_map(target id picture cells platform): packs a map's picture and plan of cells as `platform`/map/`id`.zip, and puts its
# minimap picture into icon/minimap beside `platform`. Of the packer's sources, only a change of mapFiles.cpp repeats this.
function(pack_map target id picture cells platform)
    get_filename_component(assets ${platform} DIRECTORY)
    set(outputs ${platform}/map/${id}.zip ${assets}/icon/minimap/map_minimap_${id}.jpg)
    add_custom_command(OUTPUT ${outputs}
        COMMAND packmap ${id} ${picture} ${cells} ${outputs}
        DEPENDS ${picture} ${cells} ${PROJECT_SOURCE_DIR}/tools/packmap/mapFiles.cpp
        COMMENT "Packing map ${id}" VERBATIM)
    add_custom_target(${target} DEPENDS ${outputs})
endfunction()

# paint(NAME FILE...): the program paint_NAME, made of these files and the painting kit. The target NAME_pictures runs it
# whenever it has changed.
function(paint name)
    set(program paint_${name})
    add_executable(${program} ${ARGN})
    set_target_properties(${program} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/painters)
    target_link_libraries(${program} PRIVATE painter_main modelling painting warnings)
    target_compile_options(${program} PRIVATE -O1) # most of the time is spent in the libraries

    set(folder ${PROJECT_BINARY_DIR}/painted/${name})
    add_custom_command(OUTPUT ${folder}.done
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${folder}
        COMMAND ${CMAKE_COMMAND} -E make_directory ${folder}
        COMMAND ${program} ${folder}
        COMMAND ${CMAKE_COMMAND} -E touch ${folder}.done
        DEPENDS ${program} COMMENT "Painting ${name}" VERBATIM)
    add_custom_target(${name}_pictures DEPENDS ${folder}.done)
endfunction()

# painter(NAME FILE...): like paint(), and adds the pictures to the world.
function(painter name)
    paint(${name} ${ARGN})
    add_dependencies(world_parts ${name}_pictures)
    set_property(GLOBAL APPEND PROPERTY painted_folders ${PROJECT_BINARY_DIR}/painted/${name})
endfunction()

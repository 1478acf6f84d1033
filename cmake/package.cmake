# What players get: the program, its world and a menu entry. `cmake --install` puts them below any folder, `cpack` into a Debian package.
set(WORLD ${PROJECT_SOURCE_DIR}/build/world CACHE PATH "The world that players get: the folder that holds assets/")
set(place share/${PACKAGE_NAME})
# The world may be made after the configuration, so the installation checks it.
install(CODE "if(NOT EXISTS [[${WORLD}/assets]])
    message(FATAL_ERROR [[nothing is installed, because the folder WORLD, \"${WORLD}\", has no assets/]])
endif()")
install(PROGRAMS $<TARGET_FILE:morv> DESTINATION bin RENAME ${PACKAGE_NAME})
install(DIRECTORY ${WORLD}/ DESTINATION ${place})
if(UPDATE_WEB_SERVICE) # from this list the game knows which updates are older than the package
    set(list ${PROJECT_BINARY_DIR}/filesversion.json)
    install(CODE "execute_process(COMMAND [[$<TARGET_FILE:filelist>]] --package [[${WORLD}]] [[${list}]] COMMAND_ERROR_IS_FATAL ANY)")
    install(FILES ${list} DESTINATION ${place})
endif()
configure_file(${PROJECT_SOURCE_DIR}/src/app/morv.desktop.in ${PACKAGE_NAME}.desktop @ONLY)
install(FILES ${PROJECT_BINARY_DIR}/${PACKAGE_NAME}.desktop DESTINATION share/applications)
install(FILES ${WORLD}/icon.png DESTINATION share/icons/hicolor/256x256/apps RENAME ${PACKAGE_NAME}.png)

set(CPACK_GENERATOR DEB)
set(CPACK_PACKAGE_NAME ${PACKAGE_NAME})
set(CPACK_PACKAGE_VERSION ${APP_VERSION})
set(CPACK_PACKAGE_CONTACT ${PACKAGE_MAINTAINER})
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "Massively multiplayer online role-playing game")
set(CPACK_PRE_BUILD_SCRIPTS ${CMAKE_CURRENT_LIST_DIR}/finishPackage.cmake)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
# The game needs these only while it runs, where `SHLIBDEPS` can't see them. `xfonts-base` has the letters of the message box at a failed start;
# without it there may be no box at all.
set(CPACK_DEBIAN_PACKAGE_DEPENDS "fonts-noto-cjk, libegl1, libgl1, libgl1-mesa-dri, xdg-utils, xfonts-base")
include(CPack)

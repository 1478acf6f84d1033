# What players get: the program, its world and a menu entry. `cmake --install` puts them below any folder, `cpack` into a Debian package.
set(WORLD ${PROJECT_SOURCE_DIR}/build/world CACHE PATH "The world that players get: the folder that holds assets/")
install(TARGETS morv)
install(DIRECTORY ${WORLD}/ DESTINATION share/morv)
install(FILES ${PROJECT_SOURCE_DIR}/src/app/morv.desktop DESTINATION share/applications)
install(FILES ${WORLD}/icon.png DESTINATION share/icons/hicolor/256x256/apps RENAME morv.png)

set(CPACK_GENERATOR DEB)
set(CPACK_PACKAGE_VERSION ${APP_VERSION})
set(CPACK_PACKAGE_CONTACT Orvane)
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "Massively multiplayer online role-playing game")
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
# The game opens these only while it runs, where `SHLIBDEPS` can't see them.
set(CPACK_DEBIAN_PACKAGE_DEPENDS "fonts-noto-cjk, libegl1, libgl1-mesa-dri, xdg-utils")
include(CPack)

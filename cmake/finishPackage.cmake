# `cpack` runs this between installing the files into its own folder and packing them.
execute_process(COMMAND strip ${CPACK_TEMPORARY_DIRECTORY}${CPACK_PACKAGING_INSTALL_PREFIX}/bin/${CPACK_PACKAGE_NAME} COMMAND_ERROR_IS_FATAL ANY)
# With a strict umask, only root could open the package's folders.
file(CHMOD_RECURSE ${CPACK_TEMPORARY_DIRECTORY} DIRECTORY_PERMISSIONS
    OWNER_READ OWNER_WRITE OWNER_EXECUTE GROUP_READ GROUP_EXECUTE WORLD_READ WORLD_EXECUTE)

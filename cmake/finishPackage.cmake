# `cpack` runs this between installing the files into its own folder and packing them.
execute_process(COMMAND strip ${CPACK_TEMPORARY_DIRECTORY}/usr/bin/${CPACK_PACKAGE_NAME} COMMAND_ERROR_IS_FATAL ANY)

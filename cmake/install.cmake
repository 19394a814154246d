# What a host needs to build and run: both libraries side by side, the headers, and how to find them:
# find_package(talvordl) with the target talvordl::talvordl, or pkg-config talvordl. An installed copy may be
# moved as a whole.
include(CMakePackageConfigHelpers)

# Folders below the prefix may be given whole, and still move with it.
foreach(folder CMAKE_INSTALL_LIBDIR CMAKE_INSTALL_INCLUDEDIR)
    cmake_path(IS_PREFIX CMAKE_INSTALL_PREFIX "${${folder}}" NORMALIZE below_prefix)
    if(below_prefix)
        file(RELATIVE_PATH ${folder} "${CMAKE_INSTALL_PREFIX}" "${${folder}}")
    endif()
endforeach()

set_target_properties(talvordl dvplatform PROPERTIES INSTALL_RPATH "$ORIGIN")

install(TARGETS talvordl dvplatform EXPORT talvordl LIBRARY DESTINATION ${CMAKE_INSTALL_LIBDIR})
# Charts look for texts beside their library, built or installed.
configure_file(resources/kvres32x.txt ${CMAKE_BINARY_DIR}/kvres32x.txt COPYONLY)
install(FILES resources/kvres32x.txt DESTINATION ${CMAKE_INSTALL_LIBDIR})
install(FILES include/talvordl.h include/dvtypes.h include/dvmethods.h include/dvhost.h include/dvmsg.h
    DESTINATION ${CMAKE_INSTALL_INCLUDEDIR}/talvordl)

set(package_dir ${CMAKE_INSTALL_LIBDIR}/cmake/talvordl)
install(EXPORT talvordl NAMESPACE talvordl:: DESTINATION ${package_dir} FILE talvordl-config.cmake)
write_basic_package_version_file(${PROJECT_BINARY_DIR}/talvordl-config-version.cmake
    COMPATIBILITY SameMajorVersion)
install(FILES ${PROJECT_BINARY_DIR}/talvordl-config-version.cmake DESTINATION ${package_dir})

file(RELATIVE_PATH pc_to_headers ${CMAKE_INSTALL_FULL_LIBDIR}/pkgconfig ${CMAKE_INSTALL_FULL_INCLUDEDIR}/talvordl)
configure_file(cmake/talvordl.pc.in ${PROJECT_BINARY_DIR}/talvordl.pc @ONLY)
install(FILES ${PROJECT_BINARY_DIR}/talvordl.pc DESTINATION ${CMAKE_INSTALL_LIBDIR}/pkgconfig)

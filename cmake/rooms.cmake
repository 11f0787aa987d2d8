# A room of the program: the library NAZWA from all sources of the current folder and the folders below it.
# New files are found by themselves. LIBS are the libraries it stands on.
function(room NAZWA)
    cmake_parse_arguments(ARG "" "" "LIBS" ${ARGN})
    file(GLOB_RECURSE zrodla CONFIGURE_DEPENDS *.cpp)
    list(FILTER zrodla EXCLUDE REGEX "(_test|/exports)\\.cpp$")  # these belong to programs of their own
    add_library(${NAZWA} STATIC ${zrodla})
    target_link_libraries(${NAZWA} PUBLIC ${ARG_LIBS})
    target_precompile_headers(${NAZWA} REUSE_FROM precompiled)
endfunction()

# The tests that stand in a folder, as one program.
function(room_tests NAZWA FOLDER)
    cmake_parse_arguments(ARG "WITH_SUBFOLDERS" "" "LIBS" ${ARGN})
    if(ARG_WITH_SUBFOLDERS)
        file(GLOB_RECURSE zrodla CONFIGURE_DEPENDS ${FOLDER}/*_test.cpp)
    else()
        file(GLOB zrodla CONFIGURE_DEPENDS ${FOLDER}/*_test.cpp)
    endif()
    if(NOT zrodla)
        return()
    endif()
    add_executable(${NAZWA} ${zrodla})
    target_link_libraries(${NAZWA} ${ARG_LIBS} GTest::gtest_main)
    target_precompile_headers(${NAZWA} REUSE_FROM precompiled_tests)
    add_test(NAME ${NAZWA} COMMAND ${NAZWA})
endfunction()

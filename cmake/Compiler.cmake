# One kind of build serves playing, tests and benchmarks, so that each object is compiled once.
add_compile_options(-O1 -g1 -Wall -Wextra -Wno-missing-field-initializers -fno-omit-frame-pointer)
# Else ties, and so whole seeded games, differ between machines.
add_compile_options(-ffp-contract=off)
# Failed tests, stack traces and debuggers name files as they are seen from the project's folder.
add_compile_options(-ffile-prefix-map=../= -fdebug-compilation-dir=.)
# clang notes the time of the precompiled header, which would make each build a new one.
add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
add_link_options(-fuse-ld=mold)

if(SANITIZE)
    add_compile_options(-O0 -fsanitize=${SANITIZERS} -fno-sanitize-recover=undefined)
    # An empty optional or an index too high ends a test where it is used, and not only when memory happens to be bad.
    add_compile_definitions(_GLIBCXX_ASSERTIONS)
    add_link_options(-fsanitize=${SANITIZERS})
    # In every program: the tools that make assets run during the build.
    add_library(sanitized OBJECT ${PROJECT_SOURCE_DIR}/src/sanitized.cpp)
    link_libraries(sanitized)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/cmake/compile ${PROJECT_SOURCE_DIR})
endif()

add_library(precompiled OBJECT ${PROJECT_SOURCE_DIR}/src/Precompiled.cpp)
target_precompile_headers(precompiled PRIVATE <Precompiled.h>)

function(use_precompiled_header target)
    target_precompile_headers(${target} REUSE_FROM precompiled)
endfunction()

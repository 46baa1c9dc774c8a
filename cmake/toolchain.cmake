set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR})
set(CMAKE_OPTIMIZE_DEPENDENCIES ON)

# No fused multiply-add: stat totals must come out to the same whole number as the server's.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -ffp-contract=off -fno-math-errno -g1)
add_link_options(-Wl,--as-needed)

if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    # Objects that do not depend on where or when they were made can be shared between build folders by ccache.
    add_compile_options("SHELL:-Xclang -fno-pch-timestamp" -fdebug-compilation-dir=.)
    # The standard library of the distribution uses what it has deprecated itself, in std::stable_sort.
    add_compile_options(-Wno-deprecated-declarations)
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

add_library(checked INTERFACE)
if(MORVANE_SANITIZE)
    target_compile_options(checked INTERFACE -Werror -fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
    target_compile_definitions(checked INTERFACE _GLIBCXX_ASSERTIONS)
    # At a fixed address: else each test would begin by relocating fifty megabytes of the sanitizers' tables.
    target_link_options(checked INTERFACE -fsanitize=address,undefined -no-pie)
endif()

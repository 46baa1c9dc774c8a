pkg_check_modules(PACKER REQUIRED IMPORTED_TARGET librsvg-2.0 vorbisenc vorbis ogg)

# The packer knows nothing of src/. It is optimised and free of sanitizers in every build: everybody waits for it.
program(packer content/packer/*.cpp USES PkgConfig::PACKER PkgConfig::FILM PkgConfig::ARCHIVES OpenSSL::Crypto nlohmann_json::nlohmann_json
        Threads::Threads)
target_compile_options(packer PRIVATE -O2)
target_precompile_headers(packer PRIVATE ${PROJECT_SOURCE_DIR}/cmake/precompiled/standard.h)

# Where several people share a checkout, one's mistake is shown to all but stops nobody's build. The test below still fails.
if(DEFINED ENV{MORVANE_BUILD})
    set(leniently --keep-going)
endif()
add_custom_target(content ALL COMMAND packer ${leniently} ${PROJECT_BINARY_DIR}/content WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})

add_test(NAME content.complete COMMAND packer --check WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
add_test(NAME content.rules COMMAND ${PROJECT_SOURCE_DIR}/tests/packer/rules.sh $<TARGET_FILE:packer>)
add_test(NAME content.packer COMMAND ${PROJECT_SOURCE_DIR}/tests/packer/run.sh $<TARGET_FILE:packer>)
add_test(NAME content.cases COMMAND ${PROJECT_SOURCE_DIR}/tests/packer/cases.sh $<TARGET_FILE:packer>)

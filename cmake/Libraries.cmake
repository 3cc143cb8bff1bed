find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(benchmark REQUIRED)

pkg_check_modules(LIBRARIES REQUIRED IMPORTED_TARGET
    sdl2 SDL2_image egl glesv2 freetype2 harfbuzz icu-uc icu-i18n fmt openal vorbisfile vorbisenc
    libcurl openssl zlib libzip)
find_package(pugixml REQUIRED)
find_package(astcenc REQUIRED)
find_package(nlohmann_json REQUIRED)
link_libraries(PkgConfig::LIBRARIES pugixml::pugixml nlohmann_json::nlohmann_json astcenc::astcenc cpp-httplib Threads::Threads)
include_directories(${PROJECT_SOURCE_DIR}/src ${PROJECT_SOURCE_DIR})

#include "core/bundles/PackBundle.h"

#include <zip.h>

#include <memory>
#include <stdexcept>

namespace core
{

platform::Bytes PackBundle(const std::map<std::string, std::string>& files)
{
    const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> target(
        zip_source_buffer_create(nullptr, 0, 0, nullptr), zip_source_free);
    zip_source_keep(target.get()); // closing the archive lets go of it, too
    zip_t* archive = zip_open_from_source(target.get(), ZIP_TRUNCATE, nullptr);
    if (!archive) throw std::runtime_error("No archive can be made");

    constexpr std::time_t SomeTime = 1'000'000'000;
    for (const auto& [path, content] : files)
    {
        zip_source_t* source = zip_source_buffer(archive, content.data(), content.size(), 0);
        const auto index = zip_file_add(archive, path.c_str(), source, ZIP_FL_ENC_UTF_8);
        if (index < 0) throw std::runtime_error(zip_strerror(archive));
        zip_file_set_mtime(archive, zip_uint64_t(index), SomeTime, 0);
    }
    if (zip_close(archive) != 0) throw std::runtime_error(zip_strerror(archive));

    zip_stat_t about;
    zip_source_stat(target.get(), &about);
    platform::Bytes bytes(about.size);
    zip_source_open(target.get());
    zip_source_read(target.get(), bytes.data(), bytes.size());
    zip_source_close(target.get());
    return bytes;
}

} // namespace core

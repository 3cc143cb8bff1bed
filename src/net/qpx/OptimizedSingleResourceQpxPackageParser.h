#pragma once

#include "net/qpx/HashValue.h"
#include "net/qpx/QPXFile.h"

#include <filesystem>
#include <string>

namespace net
{

/// Takes a single resource out of a package without keeping its tables, and says what went wrong. On any
/// thread.
struct OptimizedSingleResourceQpxPackageParser
{
    using Outcome = persistence::Outcome;

    // By the hash of the resource's name.
    static Outcome TryGetBytes(
        const std::filesystem::path& package, std::uint32_t hash, platform::Bytes& bytes);
    static Outcome TryGetBytes(platform::BytesView package, std::uint32_t hash, platform::Bytes& bytes);
    static Outcome TryGetBytes(
        std::shared_ptr<const platform::IOpenedFile> package, std::uint32_t hash, platform::Bytes& bytes);

    template <class Package>
    static Outcome TryGetBytes(const Package& package, std::string_view name, platform::Bytes& bytes)
    {
        if (name.empty()) return Outcome::Failed("provided resource name is null or empty");
        return TryGetBytes(package, HashValue::Hash(name), bytes);
    }
    /// The key is a name or its hash.
    template <class Package, class Key>
    static Outcome TryGetString(const Package& package, const Key& key, std::string& text)
    {
        platform::Bytes bytes;
        const Outcome outcome = TryGetBytes(package, key, bytes);
        text.assign(bytes.begin(), bytes.end());
        return outcome;
    }
};

} // namespace net

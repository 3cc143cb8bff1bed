#pragma once

#include "modules/common/PackageFiles.h"
#include "persistence/records/Collections.h"

namespace modules::common
{

/// Knows which packages of a module are on the disk, by their names. Of each there is one version in use; a
/// newer one waits beside it until nobody is surprised by it.
///
/// Whenever the program ends, the module's record tells what is really there: while one version takes another
/// one's place, none is in use.
///
/// `Info` is what the module's record keeps of a version, such as what its service says; `Info::Version` is
/// compared as text.
template <class Info>
class PackageStore
{
public:
    struct Versions
    {
        persistence::Dictionary<std::string, Info> InUse;
        persistence::Dictionary<std::string, Info> Waiting;
    };
    enum class Fault
    {
        PutInUse,
        Update,
        Remove,
    };
    /// How the module keeps its record.
    struct Keeper
    {
        /// True when it is on the disk. Of one that gets there later a sudden end may leave an older state:
        /// then a package is fetched once more.
        std::function<bool(const Versions&)> Save;
        void (*Report)(Fault, const std::string& name, const std::error_code&) = nullptr;
        std::string (*NameOfVersion)(
            const std::string& name, const std::string& version) = PackageFiles::NameOfVersion;
    };

    PackageStore(const std::string& folder, Versions versions, Keeper keeper)
        : m_files(folder), m_versions(std::move(versions)), m_keeper(std::move(keeper))
    {
        EndReplacements();
    }
    PackageStore(const PackageStore&) = delete;
    PackageStore& operator=(const PackageStore&) = delete;

    std::filesystem::path GetPath(const std::string& name) const { return m_files.GetPath(name); }
    /// Where a version comes in, before anybody knows of it.
    std::filesystem::path GetPath(const std::string& name, const Info& info) const
    {
        return m_files.GetPath(FileOf(name, info));
    }

    /// Some version is in use.
    bool IsThere(const std::string& name) const
    {
        return m_versions.InUse.Contains(name) && m_files.IsFile(name);
    }
    /// A newer one than that.
    bool IsWaiting(const std::string& name) const
    {
        const Info* info = m_versions.Waiting.Find(name);
        return info && m_files.IsFile(FileOf(name, *info));
    }
    /// Of the one in use; empty without one.
    std::string GetVersion(const std::string& name) const
    {
        return IsThere(name) ? m_versions.InUse.Find(name)->Version() : std::string();
    }
    /// In use, or waiting.
    bool HasVersion(const std::string& name, const std::string& version) const
    {
        return GetVersion(name) == version ||
               (IsWaiting(name) && m_versions.Waiting.Find(name)->Version() == version);
    }

    enum class Taken
    {
        InUse,
        Waits,
        Damaged,
        Failed, ///< whole, but the disk didn't take it
    };
    /// Whether what has come in is a whole package: looks at it beside the main thread. Nobody is called back
    /// when the store has ended.
    void Check(const std::string& name, const Info& info, PackageFiles::Content content,
        std::function<void(bool isWhole)> onDone) const
    {
        m_files.Check(FileOf(name, info), content,
            [onDone = std::move(onDone), isThere = std::weak_ptr(m_isThere)](bool isWhole)
            {
                if (!isThere.expired()) onDone(isWhole);
            });
    }
    /// Takes it up: when another version is in use, it may have to wait. What is of no use is removed.
    Taken Take(const std::string& name, const Info& info, bool isWhole, bool mayWait = true)
    {
        const bool waits = mayWait && IsThere(name);
        const Info* waiting = m_versions.Waiting.Find(name);
        const Files older = waiting ? Files{FileOf(name, *waiting)} : Files();
        if (!isWhole || (!waits && !PutInUse(name, info, Fault::PutInUse)))
        {
            if (older == Files{FileOf(name, info)}) m_versions.Waiting.Remove(name);
            SaveAndRemove({FileOf(name, info)});
            return isWhole ? Taken::Failed : Taken::Damaged;
        }
        m_versions.Waiting.Remove(name);
        if (waits) m_versions.Waiting[name] = info;
        SaveAndRemove(older == Files{FileOf(name, info)} ? Files() : older);
        return waits ? Taken::Waits : Taken::InUse;
    }

    /// Puts into use what waits.
    void ApplyUpdates()
    {
        ApplyUpdates([](const std::string&) { return true; });
    }
    /// Of these packages alone.
    void ApplyUpdates(const std::vector<std::string>& names)
    {
        ApplyUpdates([&](const std::string& name) { return std::ranges::count(names, name) > 0; });
    }

    /// The version in use.
    void Remove(const std::string& name)
    {
        m_versions.InUse.Remove(name);
        SaveAndRemove({name});
    }
    void RemoveWaiting(const std::string& name)
    {
        const std::string file = FileOf(name, *m_versions.Waiting.Find(name));
        m_versions.Waiting.Remove(name);
        SaveAndRemove({file});
    }
    /// All others go, with what waits for them.
    void RemoveUnused(const std::vector<std::string>& used)
    {
        const auto isUnused = [&](const std::string& name) { return std::ranges::count(used, name) == 0; };
        Files files;
        for (const auto& [name, info] : Versions(m_versions).InUse)
            if (isUnused(name) && m_versions.InUse.Remove(name)) files.push_back(name);
        for (const auto& [name, info] : Versions(m_versions).Waiting)
            if (isUnused(name) && m_versions.Waiting.Remove(name)) files.push_back(FileOf(name, info));
        SaveAndRemove(files);
    }
    /// What was left half done when the program ended. Before anything is fetched, and only where nothing
    /// else lies in the module's folder.
    void RemoveStrayFiles()
    {
        Files known, strays;
        for (const auto& [name, info] : m_versions.InUse)
            known.push_back(name);
        for (const auto& [name, info] : m_versions.Waiting)
            known.push_back(FileOf(name, info));
        for (const std::string& file : m_files.List())
            if (std::ranges::count(known, file) == 0) strays.push_back(file);
        SaveAndRemove(strays);
    }

private:
    using Files = std::vector<std::string>;

    std::string FileOf(const std::string& name, const Info& info) const
    {
        return m_keeper.NameOfVersion(name, info.Version());
    }

    bool PutInUse(const std::string& name, const Info& info, Fault fault)
    {
        Versions before = m_versions;
        // One that was fetched once more makes no difference: the record is right before and after.
        if (GetVersion(name) != info.Version()) m_versions.InUse.Remove(name);
        m_versions.Waiting[name] = info;
        const std::error_code error = m_keeper.Save(m_versions) ? m_files.PutInUse(FileOf(name, info), name)
                                                                : std::make_error_code(std::errc::io_error);
        if (!error)
        {
            m_versions.InUse[name] = info;
            return true;
        }
        m_keeper.Report(fault, name, error);
        m_versions = std::move(before);
        m_keeper.Save(m_versions);
        return false;
    }

    /// Of a version that was taking another one's place when the program ended.
    void EndReplacements()
    {
        const auto isUnderWay = [this](const std::string& name) { return !m_versions.InUse.Contains(name); };
        for (const auto& [name, info] : m_versions.Waiting)
            if (isUnderWay(name) && !IsWaiting(name) && m_files.IsFile(name)) m_versions.InUse[name] = info;
        ApplyUpdates(isUnderWay);
    }

    void ApplyUpdates(const std::function<bool(const std::string& name)>& isMeant)
    {
        bool isNew = false;
        for (const auto& [name, info] : Versions(m_versions).Waiting)
        {
            if (!isMeant(name)) continue;
            const bool isDone = !IsWaiting(name) || PutInUse(name, info, Fault::Update);
            if (isDone) isNew |= m_versions.Waiting.Remove(name);
        }
        if (isNew) m_keeper.Save(m_versions);
    }

    /// In this order: a file that the record doesn't name does no harm.
    void SaveAndRemove(const Files& files)
    {
        if (!m_keeper.Save(m_versions)) return;
        for (const std::string& file : files)
            if (const auto error = m_files.Remove(file)) m_keeper.Report(Fault::Remove, file, error);
    }

    PackageFiles m_files;
    Versions m_versions;
    Keeper m_keeper;
    /// Nobody is called back without it.
    std::shared_ptr<const bool> m_isThere = std::make_shared<bool>(true);
};

} // namespace modules::common

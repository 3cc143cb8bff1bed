#pragma once

#include "engine/Random.h"
#include "platform/files/IFiles.h"

#include <functional>
#include <map>
#include <mutex>
#include <set>

namespace platform
{

/// A disk for tests: the program can end, and the power be lost, after any change to it.
class MemoryFiles final : public IFiles
{
public:
    enum class Change
    {
        Write,
        SetWriteTime,
        Flush,
        Rename,
        FlushFolder,
        Remove,
        MakeFolder,
        RemoveFolder,
    };

    /// The program ends after so many changes from now on: later ones don't happen. Half a file is a change,
    /// too.
    void StopAfter(int changes);
    bool HasStopped() const;
    /// The next run of the program.
    void Restart();
    /// The power was lost before the next run: chance decides how much outlasts it of what was never flushed.
    void RestartWithoutPower(engine::Random& chance);

    /// Asked before each change, on the thread that makes it; an error that it answers is that of the change.
    void SetFault(std::function<std::error_code(Change, const Path&)> fault);

    std::error_code Write(const Path& path, BytesView content) override;
    std::error_code Append(const Path& path, BytesView content) override;
    std::error_code SetWriteTime(const Path& path, engine::DateTime utc) override;
    std::error_code Flush(const Path& path) override;
    std::error_code Rename(const Path& from, const Path& to) override;
    std::error_code FlushFolder(const Path& folder) override;
    std::error_code Remove(const Path& path) override;
    std::error_code MakeFolder(const Path& folder) override;
    std::error_code RemoveFolder(const Path& folder) override;

    std::error_code Read(const Path& path, Bytes& content) const override;
    std::unique_ptr<IOpenedFile> Open(const Path& path) const override;
    std::error_code ReadBlocks(const Path& path, const std::function<void(BytesView)>& take) const override;
    bool IsFile(const Path& path) const override;
    bool IsFolder(const Path& path) const override;
    engine::DateTime WriteTime(const Path& path) const override;
    std::vector<std::string> List(const Path& folder) const override;
    std::vector<std::string> ListFolders(const Path& folder) const override;

private:
    struct Version
    {
        Bytes Content;
        engine::DateTime Time;
    };
    struct File
    {
        Version Now;
        Version Flushed;
    };
    struct Names
    {
        std::map<Path, std::shared_ptr<File>> Files;
        std::set<Path> Folders = {"/"};
    };

    /// Makes one change, unless the program has ended or a fault prevents it.
    std::error_code Try(Change change, const Path& path, const std::function<std::errc()>& make);
    std::errc WriteNow(const Path& path, BytesView content);
    std::errc CheckPlace(const Path& path) const;
    std::shared_ptr<File> Find(const Path& path) const;
    void NoteNames() { m_unflushed.push_back(m_names); }

    mutable std::mutex m_mutex;
    std::function<std::error_code(Change, const Path&)> m_fault;
    int m_changesLeft = -1; ///< below 0 the program never ends
    Names m_names;
    std::vector<Names> m_unflushed = {Names()}; ///< as last flushed, then after each change since
};

} // namespace platform

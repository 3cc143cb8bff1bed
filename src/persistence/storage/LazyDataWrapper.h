#pragma once

#include "persistence/storage/IO.h"

namespace persistence
{

/// A record that lies in a file of its own: read at its first use, then held and changed in place. Main
/// thread only.
template <class T>
class LazyDataWrapper
{
public:
    LazyDataWrapper() = default;
    virtual ~LazyDataWrapper() = default;
    LazyDataWrapper(const LazyDataWrapper&) = delete;
    LazyDataWrapper& operator=(const LazyDataWrapper&) = delete;

    void Initialize(IO& io, std::string path)
    {
        m_io = &io;
        m_path = std::move(path);
        OnInitialize();
    }

    T& Data()
    {
        if (!m_data) m_data = ReadOrCreate();
        return *m_data;
    }

    WriteResult Write()
    {
        const WriteResult result = m_io->Write(m_path, Serialize(Data()));
        if (!result.IsSuccess()) OnWriteFailed(result);
        return result;
    }
    /// Stores the record as it is now, whatever becomes of it meanwhile.
    std::future<WriteResult> WriteAsync(std::stop_token stop = {})
    {
        return m_io->WriteAsync(m_path, Serialize(Data()), std::move(stop),
            [self = std::weak_ptr(m_self)](const WriteResult& result)
            {
                if (const auto wrapper = self.lock()) (*wrapper)->OnWriteFailed(result);
            });
    }

    /// As it is now, for `IO::WriteTogether`.
    StoredFile ToStore() { return {m_path, Serialize(Data())}; }

    void Delete()
    {
        m_data = Create(); // what the disk doesn't let go must not come back
        m_io->DeleteFileWithBackups(m_path);
    }
    bool IsExistsOnDisk() const { return m_io->IsExists(m_path); }

protected:
    virtual T Create() = 0;
    /// None when the bytes hold no usable record: then the older copies get their turn.
    virtual std::optional<T> TryDeserialize(platform::BytesView bytes) = 0;
    /// Empty when the record can't be written; then the stored one stays.
    virtual platform::Bytes Serialize(const T& data) = 0;
    /// For a record that was read, not for one that was created.
    virtual void ValidateDataAfterRead(T& data) = 0;
    virtual T OnReadFailed(const ReadResult&) { return Create(); }
    virtual void OnWriteFailed(const WriteResult&) {}
    virtual void OnInitialize() {}

private:
    T ReadOrCreate()
    {
        if (!m_io->IsExists(m_path)) return Create();

        const ReadResult read = m_io->Read(m_path);
        std::optional<T> data;
        const auto take = [&](const ReadResult& copy)
        {
            data = TryDeserialize(copy.Content);
            return data.has_value();
        };
        if (read.IsSuccess() && !take(read)) m_io->TryBackups(read, take);
        if (!data) return OnReadFailed(read);

        ValidateDataAfterRead(*data);
        return std::move(*data);
    }

    IO* m_io = nullptr;
    std::string m_path;
    std::optional<T> m_data;
    std::shared_ptr<LazyDataWrapper*> m_self = std::make_shared<LazyDataWrapper*>(this);
};

} // namespace persistence

#pragma once

#include "profile/VavivodizaDataWrapper.h"

#include <memory>

namespace profile
{

/// A record behind the player's settings. How it gets onto the disk after a change is said once, here.
template <class T>
class StoredRecord
{
public:
    /// `write` is called after every change.
    explicit StoredRecord(std::function<void()> write) : m_write(std::move(write)) {}
    /// Written beside the main thread.
    StoredRecord() : m_write([this] { File().WriteAsync(); }) {}
    StoredRecord(const StoredRecord&) = delete;
    StoredRecord& operator=(const StoredRecord&) = delete;

    /// From then on the record is that of this file; nothing is read yet. False when it has been open before:
    /// it has stayed in memory, which on a full disk is the only place where it is.
    bool Open(
        persistence::LocalStorage& storage, const std::string& fileName,
        std::function<T()> create = [] { return T(); })
    {
        auto& file = m_files[fileName];
        const bool isNew = !file;
        if (isNew)
            file = storage.CreateDataWrapper<VavivodizaDataWrapper<T>>(
                VavivodizaDataWrapper<T>::Directory(), fileName, std::move(create));
        m_file = file.get();
        return isNew;
    }
    bool IsOpen() const { return m_file != nullptr; }
    VavivodizaDataWrapper<T>& File() const { return *m_file; }

    const T& Data() const { return m_file->Data(); }
    /// For a change, which `Write` must follow.
    T& Change() { return m_file->Data(); }
    void Write() const { m_write(); }

private:
    std::function<void()> m_write;
    std::map<std::string, std::unique_ptr<VavivodizaDataWrapper<T>>> m_files;
    VavivodizaDataWrapper<T>* m_file = nullptr;
};

namespace detail
{

template <class Record, class Value>
Record RecordOf(Value Record::*);
template <class Record, class Value>
Value ValueOf(Value Record::*);

} // namespace detail

/// One value of a record: reads like a variable; a real change is stored, then told.
template <auto Field, class Shown = decltype(detail::ValueOf(Field))>
class Setting
{
public:
    using Record = decltype(detail::RecordOf(Field));
    static_assert(persistence::IsStoredMember<Record, Field>,
        "The record's `Fields` lack this member: it would be forgotten when the program ends");

    explicit Setting(StoredRecord<Record>& record, std::function<void(Shown)> raise = {})
        : m_record(record), m_raise(std::move(raise))
    {
    }
    Setting(const Setting&) = delete;

    operator Shown() const { return Get(); }
    Shown Get() const
    {
        const auto& stored = m_record.Data().*Field;
        // Some flags are stored as numbers, and only 1 means yes.
        if constexpr (std::is_same_v<Shown, bool> && !std::is_same_v<decltype(detail::ValueOf(Field)), bool>)
            return stored == 1;
        else
            return stored;
    }

    Setting& operator=(const Shown& value)
    {
        if (Get() == value) return *this;

        m_record.Change().*Field = value;
        m_record.Write();
        if (m_raise) m_raise(value);
        return *this;
    }
    Setting& operator=(const Setting& other) { return *this = other.Get(); }
    Setting& operator+=(const Shown& value) { return *this = Shown(Get() + value); }

private:
    StoredRecord<Record>& m_record;
    std::function<void(Shown)> m_raise;
};

} // namespace profile

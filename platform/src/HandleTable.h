#pragma once

#include "platform/handles.h"

#include <concepts>
#include <cstdint>
#include <memory>
#include <utility>

namespace dvp {

/// What a handle stands for. Derive from Handled below, which ties a class to its kind of handle.
class HandleObject {
public:
    HandleObject(const HandleObject&) = delete;
    HandleObject& operator=(const HandleObject&) = delete;
    virtual ~HandleObject();

    HandleKind kind() const { return m_kind; }
    /// The number it was registered under, even when that has been removed since; 0 before.
    std::int32_t handle() const { return m_handle; }

protected:
    explicit HandleObject(HandleKind kind) : m_kind(kind) {}

private:
    friend class HandleTable;
    const HandleKind m_kind;
    std::int32_t m_handle = 0;
};

/// `class Pen : public Handled<Pen, HandleKind::Pen>`. Classes below Pen are registered and found as a Pen.
template <class T, HandleKind Kind>
class Handled : public HandleObject {
public:
    static constexpr HandleKind kHandleKind = Kind;
    using HandledAs = T;

protected:
    Handled() : HandleObject(Kind) {}
};

/// The one table of all handles. It shares ownership of what is behind them: whoever keeps the shared pointer
/// (a context what is selected in it) may go on using the object after its handle has been removed.
class HandleTable {
public:
    /// A new handle, or 0 when there is nothing to register or no number left.
    static std::int32_t add(std::shared_ptr<HandleObject> object);
    /// Null for 0, stale and foreign handles. The object stays only as long as its handle does: take a share
    /// before calling anything that may remove it.
    static HandleObject* find(HandleKind kind, std::int32_t handle);
    static std::shared_ptr<HandleObject> share(HandleKind kind, std::int32_t handle);
    /// False when there was no such handle. The handle is dead before the object goes.
    static bool remove(HandleKind kind, std::int32_t handle);
};

template <class T>
concept HasHandle = std::same_as<typename T::HandledAs, T>;

/// `auto pen = Register(std::make_shared<Pen>(...))`
inline std::int32_t Register(std::shared_ptr<HandleObject> object)
{
    return HandleTable::add(std::move(object));
}

/// The quick look-up, for use within one call: `if (const Pen* pen = Look<Pen>(handle))`.
template <HasHandle T>
T* Look(std::int32_t handle)
{
    return static_cast<T*>(HandleTable::find(T::kHandleKind, handle));
}

/// A share of the object, to keep it: `m_pen = Find<Pen>(handle)`.
template <HasHandle T>
std::shared_ptr<T> Find(std::int32_t handle)
{
    return std::static_pointer_cast<T>(HandleTable::share(T::kHandleKind, handle));
}

template <HasHandle T>
bool Remove(std::int32_t handle)
{
    return HandleTable::remove(T::kHandleKind, handle);
}

} // namespace dvp

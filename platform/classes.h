#pragma once

#include "platform/api.h"

#include <cstdint>
#include <new>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace dvp {

class CObject;

/// Name, schema and creation function of a class, chained to its base.
struct CRuntimeClass {
    const char* name = "";
    std::uint32_t schema = 0;
    CObject* (*create)() = nullptr;
    const CRuntimeClass* base = nullptr;

    bool IsDerivedFrom(const CRuntimeClass* other) const
    {
        for (const CRuntimeClass* c = this; c; c = c->base)
            if (c == other)
                return true;
        return false;
    }
};

class DVPLATFORM_API CObject {
public:
    CObject() = default;
    CObject(const CObject&) = delete;
    CObject& operator=(const CObject&) = delete;
    virtual ~CObject();
    virtual const CRuntimeClass* GetRuntimeClass() const;
    bool IsKindOf(const CRuntimeClass* other) const { return GetRuntimeClass()->IsDerivedFrom(other); }

    static const CRuntimeClass classCObject;
};

/// Bytes as they came from the host; decoded only to be drawn or shown.
using CString = std::string;

/// What the layer and the charts throw; exported functions catch it.
class DVPLATFORM_API CException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
    ~CException() override;
};
class DVPLATFORM_API CMemoryException : public CException {
public:
    CMemoryException();
    ~CMemoryException() override;
};
/// Does what takes memory; running out of it arrives as a CMemoryException.
template <class Work>
decltype(auto) TakeMemory(Work&& work)
{
    try {
        return std::forward<Work>(work)();
    } catch (const std::bad_alloc&) {
        throw CMemoryException();
    } catch (const std::length_error&) {
        throw CMemoryException();
    }
}
class DVPLATFORM_API CArchiveException : public CException {
public:
    enum class Cause { EndOfData, BadData };
    explicit CArchiveException(Cause cause);
    ~CArchiveException() override;
    Cause cause() const { return m_cause; }

private:
    Cause m_cause;
};
class DVPLATFORM_API CFileException : public CException {
public:
    using CException::CException;
    ~CFileException() override;
};
class DVPLATFORM_API CResourceException : public CException {
public:
    using CException::CException;
    ~CResourceException() override;
};

} // namespace dvp

using namespace dvp;

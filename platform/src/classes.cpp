/*
 * Defines the root of the run-time class records and the destructors of the object and exception
 * classes. An archive exception picks its text by its cause.
 */
#include "platform/classes.h"

namespace dvp {

const CRuntimeClass CObject::classCObject{"CObject", 0, nullptr, nullptr};

CObject::~CObject() = default;

// Classes that do not override this answer as CObject.
const CRuntimeClass* CObject::GetRuntimeClass() const
{
    return &classCObject;
}

CException::~CException() = default;

CMemoryException::CMemoryException() : CException("out of memory") {}
CMemoryException::~CMemoryException() = default;

CArchiveException::CArchiveException(Cause cause)
    : CException(cause == Cause::EndOfData ? "the data end early" : "the data are damaged"), m_cause(cause)
{}
CArchiveException::~CArchiveException() = default;

CFileException::~CFileException() = default;
CResourceException::~CResourceException() = default;

} // namespace dvp

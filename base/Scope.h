#pragma once

#include "platform/gdi.h"
#include "platform/window.h"

#include <utility>

/// Raises a flag for the time of a scope and puts the old value back.
template <class Flag>
class Raised {
public:
    explicit Raised(Flag& flag) : m_flag(flag), m_before(std::exchange(flag, Flag(1))) {}
    ~Raised() { m_flag = m_before; }
    Raised(const Raised&) = delete;
    Raised& operator=(const Raised&) = delete;

private:
    Flag& m_flag;
    Flag m_before;
};

/// Gives a variable another value for the time of a scope.
template <class Value>
class Substituted {
public:
    Substituted(Value& variable, Value value)
        : m_variable(variable), m_before(std::exchange(variable, std::move(value)))
    {}
    ~Substituted() { m_variable = std::move(m_before); }
    Substituted(const Substituted&) = delete;
    Substituted& operator=(const Substituted&) = delete;

private:
    Value& m_variable;
    Value m_before;
};

/// Selects a new pen, brush or font for the time of a scope, then puts the old one back and deletes it.
class Selected {
public:
    Selected(HDC dc, HGDIOBJ object) : m_dc(dc), m_object(object), m_before(SelectObject(dc, object)) {}
    ~Selected()
    {
        SelectObject(m_dc, m_before);
        DeleteObject(m_object);
    }
    Selected(const Selected&) = delete;
    Selected& operator=(const Selected&) = delete;

private:
    HDC m_dc;
    HGDIOBJ m_object;
    HGDIOBJ m_before;
};

/// Selects an object that belongs to others for the time of a scope.
class Borrowed {
public:
    Borrowed(HDC dc, HGDIOBJ object) : m_dc(dc), m_before(SelectObject(dc, object)) {}
    ~Borrowed() { SelectObject(m_dc, m_before); }
    Borrowed(const Borrowed&) = delete;
    Borrowed& operator=(const Borrowed&) = delete;

private:
    HDC m_dc;
    HGDIOBJ m_before;
};

/// The pointer shows that the user has to wait.
class WaitCursor {
public:
    WaitCursor() { BeginWaitCursor(); }
    ~WaitCursor() { EndWaitCursor(); }
    WaitCursor(const WaitCursor&) = delete;
    WaitCursor& operator=(const WaitCursor&) = delete;
};

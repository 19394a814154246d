#pragma once

#include "dvhost.h"
#include "talvordl.h"

#include <cstdint>
#include <gtest/gtest.h>
#include <string>
#include <utility>

constexpr int kKinds[] = {DVOT_GRAPH, DVOT_PIECHART, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_SGRAPH3D};
constexpr DVRECT kPlace = {0, 0, 400, 300};

/// A chart without a window, for the time of a test.
class HostChart {
public:
    explicit HostChart(int kind = DVOT_GRAPH) : m_handle(DVcreate(kind, 0, &kPlace, 0, 1)) {}
    ~HostChart() { DVdestroy(m_handle); }
    HostChart(const HostChart&) = delete;
    HostChart& operator=(const HostChart&) = delete;
    operator DVH() const { return m_handle; }

private:
    DVH m_handle;
};

/// One chart takes over all that another one is and has, as from a file.
inline void loadFrom(DVH source, DVH chart)
{
    DVHGLOBAL state = 0;
    std::uint32_t size = 0;
    EXPECT_EQ(DVstore(source, &state, &size), 1);
    EXPECT_EQ(DVload(chart, &state), 1);
    dvhost_free(state);
}

/// Collects the debug messages of its time, without what all of them begin and end with.
class Messages {
public:
    Messages()
    {
        dvhost_on_debug([](const char* text, void* user) { static_cast<Messages*>(user)->add(text); }, this);
        DVnset(m_switch, DVP_nDEBUGOUTPUTON, 1);
    }
    ~Messages()
    {
        DVnset(m_switch, DVP_nDEBUGOUTPUTON, 0);
        dvhost_on_debug(nullptr, nullptr);
    }
    Messages(const Messages&) = delete;
    Messages& operator=(const Messages&) = delete;
    /// What came since the last call, parted by blanks and bars.
    std::string take() { return std::exchange(m_text, {}); }

private:
    void add(std::string text)
    {
        const std::string start = "TALVORIN.DLL ";
        text.erase(0, text.starts_with(start) ? start.size() : 0);
        m_text += (m_text.empty() ? "" : " | ") + text.substr(0, text.find('\n'));
    }

    HostChart m_switch;
    std::string m_text;
};

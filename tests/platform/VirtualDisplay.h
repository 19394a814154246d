#pragma once

#include "dvhost.h"
#include "platform/SecondProcess.h"

#include <csignal>
#include <cstdlib>
#include <functional>
#include <gtest/gtest.h>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

/// A display without a screen, for as long as this lives.
class VirtualDisplay {
public:
    VirtualDisplay()
    {
        int ends[2];
        if (::pipe(ends) != 0)
            return;
        const std::string where = std::to_string(ends[1]);
        // Without -noreset it turns new programs away for a moment when the last one has gone.
        m_server = start({"Xvfb", "-displayfd", where.c_str(), "-screen", "0", "800x600x24", "-nolisten",
            "tcp", "-noreset"});
        ::close(ends[1]);
        char number[16] = {};
        if (::read(ends[0], number, sizeof number - 1) > 0)
            m_name = ":" + std::to_string(std::atoi(number));
        ::close(ends[0]);
    }
    ~VirtualDisplay()
    {
        if (m_server > 0) {
            ::kill(m_server, SIGTERM);
            ::waitpid(m_server, nullptr, 0);
        }
    }
    VirtualDisplay(const VirtualDisplay&) = delete;
    VirtualDisplay& operator=(const VirtualDisplay&) = delete;

    const std::string& name() const { return m_name; }

    static bool isInstalled(const char* program)
    {
        return std::system(("command -v " + std::string(program) + " >/dev/null").c_str()) == 0;
    }

private:
    static pid_t start(std::initializer_list<const char*> command)
    {
        std::vector<char*> arguments;
        for (const char* word : command)
            arguments.push_back(const_cast<char*>(word));
        arguments.push_back(nullptr);
        const pid_t process = ::fork();
        if (process == 0) {
            [[maybe_unused]] const auto* quiet = std::freopen("/dev/null", "w", stderr);
            ::execvp(arguments[0], arguments.data());
            ::_exit(127);
        }
        return process;
    }

    pid_t m_server = 0;
    std::string m_name;
};

/// Runs the test again in a process that has a display; `before` is a command that starts there first.
inline void runOnDisplay(const std::string& before = "")
{
    const VirtualDisplay display;
    ASSERT_FALSE(display.name().empty());
    // No desktop session is there to be asked for themes or assistance.
    runAgain("DISPLAY=" + display.name() + " QT_QPA_PLATFORM=xcb DBUS_SESSION_BUS_ADDRESS=disabled:",
        before.empty() ? before : "export DISPLAY=" + display.name() + "; " + before);
}

/// Lets events come until that is so. Only what never happens takes a minute.
inline bool waitFor(const std::function<bool()>& isSo)
{
    for (int tries = 0; tries < 3000; ++tries) {
        if (isSo())
            return true;
        dvhost_pump(20);
    }
    return false;
}

/// A tool acts as the user.
inline bool act(const std::string& action)
{
    return std::system(("xdotool " + action).c_str()) == 0;
}

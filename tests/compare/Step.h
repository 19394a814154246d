#pragma once

#include "dvhost.h"
#include "dvmsg.h"
#include "talvordl.h"

#include <functional>
#include <string>
#include <vector>

/// A call of a host, or a few that belong together: what they do, and the same as C code.
struct Step {
    std::string code;
    std::function<void(DVH)> run;
    std::string name;          ///< what it is about, for lists of findings
    std::vector<Step> parts{}; ///< of a joined one
};
using Steps = std::vector<Step>;

/// A step that is written down just as it runs; `chart` is the chart.
#define STEP(name, ...)                                                                                      \
    Step                                                                                                     \
    {                                                                                                        \
        "{ " #__VA_ARGS__ " }", [](DVH chart) { __VA_ARGS__ }, name                                          \
    }

struct Property {
    const char* name;
    uint32_t id;
};
#define PROPERTY(name)                                                                                       \
    Property                                                                                                 \
    {                                                                                                        \
        "DVP_" #name, DVP_##name                                                                             \
    }

#define SET(name, ...) set(PROPERTY(name), __VA_ARGS__)

using Texts = std::vector<std::string>;
Step set(Property, int);
Step set(Property, float);
Step set(Property, double);
Step set(Property, const std::string&);
Step set(Property, const Texts&);
Step set(Property, const std::vector<int>&);
Step set(Property, const std::vector<float>&);
Step set(Property, const std::vector<double>&);

/// The chart's window gets a message.
Step message(const std::string& name, const char* messageName, uint32_t number, int wparam, int lparam);

/// One step of several that make no sense alone
Step joined(const std::string& name, const Steps&);

void run(const Steps&, DVH);

/*
 * Builds steps that carry a call to the chart twice, as a function to run and as C source that
 * does the same. The type of the value chooses the library call and how the value is written.
 * Functions own copies of their values, so a step can be stored, copied and run long after its
 * arguments are gone. Whoever changes one form has to change the other with it.
 */
#include "Step.h"

#include <charconv>
#include <cmath>

namespace {

template <class Number>
std::string written(Number value)
{
    char text[40];
    // to_chars writes no terminating zero, so the string is made from the two ends. For floating
    // point it gives the shortest digits that read back as the same value.
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

std::string written(float value)
{
    // The explicit <float> selects the template; a plain call would come back to this function
    // forever. 2 becomes 2.0f, because 2f is no C, while 0.5 just becomes 0.5f.
    const std::string digits = written<float>(value);
    return digits + (digits.find_first_of(".e") == std::string::npos ? ".0f" : "f");
}

std::string quoted(const std::string& text)
{
    std::string all = "\"";
    // Tabs separate the texts of a list, so they must appear as escapes in the source.
    for (const char c : text)
        all += c == '\t' ? "\\t" : c == '"' ? "\\\"" : std::string(1, c);
    return all + '"';
}

template <class Number>
Step setNumber(Property property, const char* type, Number value)
{
    return {std::string("{ const ") + type + " v = " + written(value) + "; DVvset(chart, " + property.name +
                ", &v, 1); }",
        [=](DVH chart) { DVvset(chart, property.id, &value, 1); }, property.name};
}

template <class Number>
Step setArray(Property property, const char* type, const std::vector<Number>& values)
{
    std::string code = std::string("{ static const ") + type + " v[] = {";
    for (const Number value : values)
        code += written(value) + ", ";
    // Drops the last comma and blank, which an empty list doesn't have.
    code.resize(code.size() - (values.empty() ? 0 : 2));
    code += std::string("}; DVvset(chart, ") + property.name + ", v, " + written(values.size()) + "); }";
    return {code,
        [=](DVH chart) { DVvset(chart, property.id, values.data(), static_cast<int>(values.size())); },
        property.name};
}

} // namespace

Step set(Property property, int value)
{
    return {std::string("DVnset(chart, ") + property.name + ", " + written(value) + ");",
        [=](DVH chart) { DVnset(chart, property.id, value); }, property.name};
}

Step set(Property property, float value)
{
    return setNumber(property, "float", value);
}

Step set(Property property, double value)
{
    return setNumber(property, "double", value);
}

Step set(Property property, const std::string& text)
{
    return {std::string("DVszset(chart, ") + property.name + ", " + quoted(text) + ");",
        [=](DVH chart) { DVszset(chart, property.id, text.c_str()); }, property.name};
}

Step set(Property property, const Texts& texts)
{
    std::string all;
    // A tab follows each text, also the last: "a" and "b" become a, tab, b, tab, with a count of
    // 2.
    for (const std::string& text : texts)
        all += text + '\t';
    return {std::string("DVvset(chart, ") + property.name + ", " + quoted(all) + ", " +
                written(texts.size()) + ");",
        [=](DVH chart) { DVvset(chart, property.id, all.c_str(), static_cast<int>(texts.size())); },
        property.name};
}

Step set(Property property, const std::vector<int>& values)
{
    return setArray(property, "int", values);
}

Step set(Property property, const std::vector<float>& values)
{
    return setArray(property, "float", values);
}

Step set(Property property, const std::vector<double>& values)
{
    return setArray(property, "double", values);
}

Step message(const std::string& name, const char* messageName, uint32_t number, int wparam, int lparam)
{
    // A negative wparam is written as it is, and widened with its sign when it is sent.
    return {std::string("dvhost_send(chart, ") + messageName + ", " + std::to_string(wparam) + ", " +
                std::to_string(lparam) + ");",
        [=](DVH chart) { dvhost_send(chart, number, static_cast<uint64_t>(wparam), lparam); }, name};
}

Step joined(const std::string& name, const Steps& steps)
{
    std::string code;
    for (const Step& step : steps)
        code += (code.empty() ? "" : "\n    ") + step.code;
    // The steps are kept twice: in the function, which runs them in order, and as parts, where
    // callers can get at each.
    return {code, [=](DVH chart) { run(steps, chart); }, name, steps};
}

void run(const Steps& steps, DVH chart)
{
    for (const Step& step : steps)
        step.run(chart);
}

/*
 * Reads the public header as text and compares its property names with what the library does.
 * Header splits the definitions into numbers and second names once, and all tests share that
 * result. The first test matches the type prefix of a name with the field behind it in the
 * property tables; the others check the columns of kinds in the comments, the numbered second
 * names and the names mentioned in comments.
 */
#include "interface/properties/Tables.h"
#include "kinds/Kinds.h"
#include "talvordl.h"

#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <regex>
#include <set>
#include <string>

namespace {

/// The public header as hosts read it: names with their numbers, or with another name for the same number.
struct Header {
    Header()
    {
        std::ifstream file(TEST_DATA "/../../include/talvordl.h");
        // The groups are the name, its value and the rest of the line. Lines of other shapes go
        // into text alone.
        const std::regex id(R"(#define (DV[A-Z]+_\w+) +(\w+)(.*))");
        std::smatch found;
        for (std::string line; std::getline(file, line);) {
            text += line + '\n';
            if (!std::regex_match(line, found, id))
                continue;
            // A value that starts with a digit is a number, anything else is another name. Base 0
            // also accepts hexadecimal values. The third group keeps its leading blank, which the
            // test of the kinds relies on.
            if (std::isdigit(static_cast<unsigned char>(found.str(2)[0])))
                numbers[found[1]] = std::stoul(found[2], nullptr, 0), comments[found[1]] = found[3];
            else
                twins[found[1]] = found[2];
        }
    }
    std::string text;
    std::map<std::string, unsigned long> numbers;
    std::map<std::string, std::string> twins, comments;
};

const Header& header()
{
    // Read at the first call and kept until the program ends, so references and iterators into it
    // stay valid.
    static const Header read;
    return read;
}

/// What the name of an id says of its type.
std::string typeIn(const std::string& name)
{
    // Takes the small letters behind the first underscore: DVP_szMAINTITLE gives "sz",
    // DVP_nPIELEGENDSHOWN gives "n".
    const std::size_t first = name.find('_') + 1;
    return name.substr(first, name.find_first_not_of("abcdefghijklmnopqrstuvwxyz", first) - first);
}

/// The prefixes that fit where a chart keeps the property.
struct Prefixes {
    using Set = std::set<std::string>;
    // std::visit picks the overload by the type of the field. An int may be a number, a color or a
    // handle, hence three prefixes; "blk" fits several kinds of arrays.
    Set operator()(int*) const { return {"n", "dw", "h"}; }
    Set operator()(float*) const { return {"f"}; }
    Set operator()(double*) const { return {"d"}; }
    Set operator()(CString*) const { return {"sz"}; }
    Set operator()(NCUIntArray*) const { return {"na"}; }
    Set operator()(NCFloatArray*) const { return {"fa", "blk"}; }
    Set operator()(NCDoubleArray*) const { return {"da", "blk"}; }
    Set operator()(DWordArrayMember*) const { return {"dwa", "blk"}; }
    Set operator()(CLabelArray*) const { return {"sza", "blk"}; }
    Set operator()(properties::Record) const { return {"st", "rc"}; }
    Set operator()(const properties::Answer&) const { return {"st", "rc"}; }
    Set operator()(const std::vector<RECT>*) const { return {"rca"}; }
    Set operator()(std::vector<double>*) const { return {"da"}; }
    Set operator()(std::array<double, 140>*) const { return {"da"}; }
    Set operator()(PolygonList*) const { return {"sta"}; }
};

TEST(PropertyNames, EachPropertyHasOneReadableNameOfItsType)
{
    std::map<unsigned long, std::string> names;
    for (const auto& [name, number] : header().numbers) {
        if (!name.starts_with("DVP_"))
            continue;
        // emplace refuses a number that is already there, so two names for one number show up
        // here.
        EXPECT_TRUE(names.emplace(number, name).second) << name << " and " << names[number];
    }
    // Each table goes with a kind whose charts have its fields, because a row finds its field in a
    // living chart.
    const struct {
        int kind;
        std::span<const properties::Property> rows;
    } tables[] = {{DVOT_GRAPH, properties::entityProperties()}, {DVOT_GRAPH, properties::axisProperties()},
        {DVOT_GRAPH, properties::tableProperties()}, {DVOT_GRAPH, properties::axesProperties()},
        {DVOT_SGRAPH3D, properties::axesProperties()}, {DVOT_GRAPH, properties::graphProperties()},
        {DVOT_PGRAPH, properties::polarProperties()}, {DVOT_PIECHART, properties::pieProperties()},
        {DVOT_SGRAPH3D, properties::surfaceProperties()}};
    std::set<unsigned long> kept;
    for (const auto& table : tables) {
        const auto chart = findKind(table.kind)->create();
        for (const properties::Property& row : table.rows) {
            kept.insert(row.id);
            // Has to stop the test: names[row.id] below would add an empty name for an unknown id.
            ASSERT_TRUE(names.contains(row.id)) << row.id;
            const auto fitting = std::visit(Prefixes{}, row.field(*chart));
            EXPECT_TRUE(fitting.contains(typeIn(names[row.id]))) << names[row.id];
        }
    }
    // The opposite direction: a name in the header that no table serves is an error too.
    for (const auto& [number, name] : names)
        EXPECT_TRUE(kept.contains(number)) << name << " is behind no table";
}

TEST(PropertyNames, TheHeaderSaysWhichKindsHaveAProperty)
{
    constexpr unsigned long ofAllKinds = 3000; // those below
    const std::pair<int, std::string> kinds[] = {{DVOT_GRAPH, "G"}, {DVOT_SGRAPH, "S"}, {DVOT_PGRAPH, "P"},
        {DVOT_SGRAPH3D, "3"}, {DVOT_PIECHART, "pie"}};
    for (const auto& [name, number] : header().numbers) {
        if (!name.starts_with("DVP_"))
            continue;
        // Each kind adds its letters, or as many blanks, and one more blank. A property of the
        // first and the last kind alone gives "G", seven blanks and "pie ", so the columns stay
        // aligned.
        std::string column;
        for (const auto& [type, letters] : kinds)
            column +=
                (DVValidateProperty(type, static_cast<uint32_t>(number)) ? letters
                                                                         : std::string(letters.size(), ' ')) +
                ' ';
        // Ids below the limit must work for all five kinds and need no column in the header; the
        // others must show it at the start of their comment.
        if (number < ofAllKinds)
            EXPECT_EQ(column, "G S P 3 pie ") << name;
        else
            EXPECT_TRUE(header().comments.at(name).starts_with(" /* " + column)) << name << ": " << column;
    }
}

TEST(PropertyNames, NumberedNamesAreTheSameIds)
{
    // Guards against a header that wasn't found or read, with which the loop would pass without
    // checking anything.
    ASSERT_GT(header().twins.size(), 500u);
    for (const auto& [numbered, name] : header().twins) {
        // Comes first because at() below throws for a name without a number.
        ASSERT_TRUE(header().numbers.contains(name)) << numbered;
        // What follows "PROP" must be the number itself, in decimal and without leading zeros.
        const std::size_t digits = numbered.find("PROP") + 4;
        EXPECT_EQ(numbered.substr(digits), std::to_string(header().numbers.at(name))) << numbered;
        EXPECT_EQ(typeIn(numbered), typeIn(name)) << numbered;
    }
}

TEST(PropertyNames, CommentsNameWhatExists)
{
    const std::string& text = header().text;
    // At least one character must follow the underscore, so a mention such as DVP_* isn't taken
    // for a name.
    const std::regex mention(R"(\bDV(P|GPM|OT|N)_\w+)");
    for (std::sregex_iterator at(text.begin(), text.end(), mention), end; at != end; ++at)
        EXPECT_TRUE(header().numbers.contains(at->str()) || header().twins.contains(at->str())) << at->str();
}

} // namespace

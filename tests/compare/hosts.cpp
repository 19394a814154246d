#include "Comparison.h"

#include <QWidget>

#include <algorithm>
#include <fstream>
#include <sstream>

// Charts must not care what their hosts do between two pictures.

namespace {

struct TypedProperty {
    std::string type; ///< the small letters in its name
    uint32_t id = 0;
};

std::vector<TypedProperty> readHeader()
{
    std::vector<TypedProperty> properties;
    std::ifstream header(PUBLIC_HEADER);
    for (std::string line, define, name; std::getline(header, line);) {
        std::istringstream words(line);
        constexpr std::string_view prefix = "DVP_";
        if (uint32_t id = 0; words >> define >> name >> id && name.starts_with(prefix)) {
            const auto end = std::ranges::find_if(name.begin() + prefix.size(), name.end(), isupper);
            properties.push_back({{name.begin() + prefix.size(), end}, id});
        }
    }
    return properties;
}

/// Reads a property of one chart as its type says, and sets it in another.
void copy(const TypedProperty& property, DVH from, DVH to)
{
    const auto& [type, id] = property;
    if (type == "n" || type == "dw" || type == "h") {
        DVnset(to, id, DVnget(from, id));
    } else if (type == "sz") {
        char text[256] = "";
        DVszget(from, id, text);
        DVszset(to, id, text);
    } else if (type == "sza") {
        DVvset(to, id, "", 0);
        for (int i = 0; i < DVvgetEx(from, id, 0, 0, nullptr); ++i) {
            char text[1024] = "";
            DVvgetcell(from, id, i, text);
            DVvsetcell(to, id, i, text);
        }
    } else if (type != "blk") {
        std::vector<char> bytes(static_cast<std::size_t>(std::max(DVvget(from, id, nullptr), 0)));
        DVvget(from, id, bytes.data());
        const std::size_t size = type == "da" ? sizeof(double) : sizeof(float);
        DVvset(to, id, bytes.data(), static_cast<int>(bytes.size() / size));
    }
}

/// What hosts don't carry over with the others
constexpr struct {
    unsigned kinds;
    uint32_t property;
} kLeftOut[] = {
    {All, DVP_nQUICKSTYLE},                                              // changes others
    {All, DVP_nWORKINGAXIS}, {All, DVP_nWORKINGTABLE}, {G, DVP_faZDATA}, // the counts of a histogram
};

bool isLeftOut(const Kind& kind, uint32_t id)
{
    return std::ranges::any_of(
        kLeftOut, [&](const auto& row) { return row.property == id && row.kinds & kind.set; });
}

} // namespace

void copyProperties(const Kind& kind, DVH from, DVH to, uint32_t first, uint32_t last)
{
    static const std::vector<TypedProperty> properties = readHeader();
    for (const TypedProperty& property : properties)
        if (property.id >= first && property.id <= last && !isLeftOut(kind, property.id) &&
            DVValidateProperty(kind.type, property.id))
            copy(property, from, to);
}

namespace {

/// The properties that each axis and table has of its own are among these.
constexpr struct {
    uint32_t working;
    int count;
    uint32_t first, last;
} kParts[] = {
    {DVP_nWORKINGAXIS, 6, DVP_nOBJECTTYPE, DVP_nZWHOLESTEPS},
    {DVP_nWORKINGTABLE, 20, DVP_nTABLEROWS, DVP_szaTABLECELLFONTFACES},
};

/// In no property: a zoom into a circle or into some of several axes, and how a user has turned the x labels
/// of a scientific graph. Where ranges come from the view the heights of a zoom have no use.
bool hasUsersOwn(const Kind& kind, DVH chart)
{
    if (kind.set == S && DVnget(chart, DVP_nUSERSETACTIVE) && DVnget(chart, DVP_nSGRAPHPOINTLABELORIENTATION))
        return true;
    return kind.set & Axes && DVnget(chart, DVP_nZOOMED) > 0 &&
           (kind.set == P || DVnget(chart, DVP_nRANGESFROMVIEW) ||
               DVvget(chart, DVP_naSUBSETSPERAXIS, nullptr) > static_cast<int>(sizeof(int)));
}

/// Scrolling subsets leaves the cursor at its point, also where the next one has no data. Hosts can't put it
/// there. Without a window it goes nowhere by itself.
bool isCursorElsewhere(const Recipe& recipe, DVH chart)
{
    const int subset = DVnget(chart, DVP_nCURSORSUBSET), point = DVnget(chart, DVP_nCURSORPOINT);
    if (!(recipe.kind->set & Axes) || !DVnget(chart, DVP_nCURSORMODE))
        return false;
    return recipe.place == Place::Nowhere ||
           (subset >= 0 && subset < DVnget(chart, DVP_nSUBSETS) && point >= 0 &&
               point < DVnget(chart, DVP_nPOINTS) && isMissing(valueOf(chart, Y, subset, point)));
}

} // namespace

std::optional<Difference> copiedAndSource(const Trial& trial)
{
    const Kind& kind = *trial.recipe.kind;
    // No property says which subsets a chart has computed.
    const Recipe recipe = trial.recipe + Steps{SET(naAUTOSTATSUBSETS, std::vector<int>())};
    const SeenChart source(recipe);
    source.make();
    run(trial.history, source);
    dvhost_send(source, WM_MOUSEMOVE, 0, 0); // takes the values under it away
    DVnset(source, DVP_nFOCUSFRAMESHOWN, 0); // only one of them was clicked
    DVreinitialize(source);                  // appended values change no ranges
    source.renew();
    if (hasUsersOwn(kind, source) || isCursorElsewhere(trial.recipe, source))
        return {};
    Recipe empty = trial.recipe;
    empty.steps.clear();
    const SeenChart copied(empty);
    DVnset(copied, DVP_nQUICKSTYLE, DVnget(source, DVP_nQUICKSTYLE));
    for (const auto& [working, count, first, last] : kParts)
        for (int part = count - 1; part >= 0; --part) {
            DVnset(source, working, part);
            DVnset(copied, working, part);
            copyProperties(kind, source, copied, first, last);
        }
    copied.make();
    // The cursor needs to know what is in view, and brings its page with it.
    copyProperties(kind, source, copied, DVP_nCURSORSUBSET, DVP_nCURSORPOINT);
    copyProperties(kind, source, copied, DVP_nFIRSTPOINTSHOWN, DVP_nFIRSTPOINTSHOWN);
    copyProperties(kind, source, copied, DVP_dXZOOMMIN, DVP_dXZOOMMAX);
    copyProperties(kind, source, copied, DVP_dTOPXZOOMMIN, DVP_dTOPXZOOMMAX);
    copied.make();
    return compareSights(copied.sight(), source.sight());
}

namespace {

/// Those that change others, or what others mean, come before them.
constexpr struct {
    const char* name;
    int rank;
} kRanks[] = {
    {"data", -3}, {"DVP_nPOINTS", -3}, {"DVP_nSTACKEDMETHODSLOCKED", -3}, {"DVP_nBITMAPSANDGRADIENTS", -3},
    {"DVP_nQUICKSTYLE", -2},
    // Until these are set, the chart writes what it has found.
    {"DVP_nYMANUALLIMITS", -1}, {"DVP_nRIGHTYMANUALLIMITS", -1}, {"DVP_nYMANUALSTEPS", -1},
    {"DVP_nAXESSEPARATED", -1},        // legends beside axes are for these only
    {"DVP_nSCROLLINGSUBSETS", 1},      // high-low items switch it off for good
    {"DVP_naAUTOSTATSUBSETS", 2},      // become subsets, with labels
    {"DVP_naRANDOMSUBSETSTOGRAPH", 3}, // may name those
};

int rankOf(const Step& step)
{
    const auto* row = std::ranges::find(kRanks, step.parts.back().name, [](const auto& r) { return r.name; });
    return row == std::end(kRanks) ? 0 : row->rank;
}

/// Each setting by itself, with the axis that it is for; data as a whole or in parts
Steps singleSteps(const Steps& steps, bool hasWholeData)
{
    Steps single;
    Step axis = SET(nWORKINGAXIS, 0);
    for (const Step& step : steps)
        if (step.name == axis.name)
            axis = step;
        else if (!step.parts.empty() && !hasWholeData)
            std::ranges::copy(singleSteps(step.parts, false), std::back_inserter(single));
        else
            single.push_back(joined(step.name + " of " + axis.code, {axis, step}));
    std::ranges::stable_sort(single, {}, rankOf);
    return single;
}

} // namespace

std::optional<Difference> inAnyOrder(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    const bool hasPictures = trial.seed % 2; // which make no sense before the data are complete
    recipe.steps = singleSteps(recipe.steps, hasPictures);
    const SeenChart usual(recipe), other(recipe);
    usual.make();
    Steps steps = recipe.steps;
    // What is left when a trial is shortened stays in order.
    const auto chanceOf = [&](const Step& step) {
        return Random(std::hash<std::string>{}(step.name) + static_cast<std::size_t>(trial.seed));
    };
    std::ranges::stable_sort(steps, {}, [&](const Step& step) {
        return std::pair{rankOf(step), chanceOf(step).next()};
    });
    std::string order;
    for (const Step& step : steps) {
        step.run(other);
        order += "\n   " + step.parts.back().code.substr(0, 100);
        if (!hasPictures || !chanceOf(step).chance(20))
            continue;
        DVreinitialize(other);
        other.renew();
        order += " shown";
    }
    DVreinitialize(other);
    other.renew();
    auto difference = compareSights(other.sight(), usual.sight());
    if (difference)
        difference->what += order;
    return difference;
}

namespace {

void sameLabel(DVH chart, int notification)
{
    DVLABEL label = {};
    if (notification == DVN_CUSTOMLABEL && DVvget(chart, DVP_stLABELEXCHANGE, &label) == 0)
        DVvset(chart, DVP_stLABELEXCHANGE, &label, 1);
}

void letMessagesThrough(DVH chart, int)
{
    DVMSG key = {chart, WM_KEYDOWN, VK_TAB, 0, 0, 0, 0};
    DVfilterdllmsg(&key);
    DVprocessdllidle();
    dvhost_pump(0);
}

void setSame(DVH chart, int)
{
    DVnset(chart, DVP_nFONTSIZE, DVnget(chart, DVP_nFONTSIZE));
}

void look(DVH chart, int)
{
    DVgetmeta(chart);
    DVHGLOBAL block = 0;
    uint32_t size = 0;
    DVstore(chart, &block, &size);
    dvhost_free(block);
}

/// What a host does makes the chart tell it things, too.
template <class Work>
void once(Work&& work)
{
    static bool isAtWork = false;
    if (std::exchange(isAtWork, true))
        return;
    work();
    isAtWork = false;
}

void makePicture(DVH chart, int)
{
    once([=] {
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
    });
}

void makeFiles(DVH chart, int)
{
    once([=] {
        const DVSIZE size = {200, 150};
        DVcopypngtofile(chart, &size, "asked.png");
    });
}

void resize(DVH chart, int)
{
    once([=] {
        const QSize size = static_cast<QWidget*>(dvhost_widget(chart))->size();
        if (size.width() > 1000) // at each of thousands of labels that takes too long
            return;
        dvhost_move(chart, 0, 0, size.width() + 90, size.height() + 50);
        dvhost_move(chart, 0, 0, size.width(), size.height());
    });
}

const struct {
    const char* name;
    bool areLabelsOffered;
    void (*react)(DVH chart, int notification);
} kHosts[] = {
    {"answers with the same labels", true, sameLabel},
    {"ignores labels", true, [](DVH, int) {}},
    {"lets messages through", true, letMessagesThrough},
    {"sets what there is", false, setSame},
    {"makes a picture", false, makePicture},
    {"writes files", true, makeFiles},
    {"resizes the chart", true, resize},
    {"looks at the chart", true, look},
};

constexpr Property kOffers[] = {PROPERTY(nYLABELSOFFERED), PROPERTY(nRIGHTYLABELSOFFERED),
    PROPERTY(nXLABELSOFFERED), PROPERTY(nTOPXLABELSOFFERED), PROPERTY(nZLABELSOFFERED)};

} // namespace

std::optional<Difference> answeredAndSilent(const Trial& trial)
{
    const auto& [name, areLabelsOffered, react] =
        kHosts[static_cast<std::size_t>(trial.seed) % std::size(kHosts)];
    const auto sightOf = [&](bool isOffering, SeenChart::Reaction reaction) {
        Recipe recipe = trial.recipe;
        for (const Property offer : kOffers)
            recipe.steps.push_back(set(offer, isOffering));
        const SeenChart chart(recipe, std::move(reaction));
        chart.make();
        for (const Step& step : trial.history) {
            step.run(chart);
            if (!areLabelsOffered) { // settings make axes fit again, also to appended values
                DVreinitialize(chart);
                chart.renew();
            }
        }
        Sight sight = chart.sight();
        sight.settings.clear();
        return sight;
    };
    auto difference = compareSights(sightOf(areLabelsOffered, react), sightOf(false, {}));
    if (difference)
        difference->what += std::string(", for a host that ") + name;
    return difference;
}

namespace {

/// Everything that scrolls, turns or pages
void scroll(DVH chart)
{
    for (const uint32_t message : {WM_HSCROLL, WM_VSCROLL})
        for (const int code : {SB_LINEDOWN, SB_PAGEDOWN, SB_BOTTOM})
            dvhost_send(chart, message, static_cast<uint64_t>(code), 0);
    for (const int key : {VK_RIGHT, VK_DOWN, VK_NEXT})
        dvhost_send(chart, WM_KEYDOWN, static_cast<uint64_t>(key), 0);
    dvhost_pump(0);
}

/// Nothing moves that the host has refused to move.
std::optional<Difference> refusedAndStill(const Recipe& recipe)
{
    const SeenChart chart(recipe, [](DVH told, int notification) {
        if (notification == DVN_HORZSCROLL || notification == DVN_VERTSCROLL)
            DVnset(told, DVP_nNOTIFYVALUE1, -1);
    });
    chart.make();
    const Sight still = chart.sight();
    scroll(chart);
    return compareSights(chart.sight(), still);
}

/// What the host sets when settings come into force is in the next picture.
std::optional<Difference> setWhenToldAndBefore(const Recipe& recipe, const Step& setting)
{
    Recipe before = recipe;
    before.steps.push_back(setting);
    bool isTold = true;
    const SeenChart late(recipe, [&](DVH chart, int notification) {
        if (notification == DVN_CUSTOMSAPPLIED && !std::exchange(isTold, true))
            setting.run(chart);
    });
    late.make();
    isTold = false;
    DVreinitialize(late);
    late.renew();
    const Sight left = late.sight();
    const SeenChart early(before);
    early.make();
    return compareSights(left, early.sight());
}

/// A chart may end at each notification.
void destroyWhenTold(const Recipe& recipe, int notifications)
{
    const SeenChart chart(recipe, [&](DVH told, int) {
        if (notifications-- == 0)
            DVdestroy(told);
    });
    chart.make();
    scroll(chart);
}

} // namespace

std::optional<Difference> heededAndAsked(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    recipe.steps.push_back(SET(nCURSORMODE, 0)); // keys would move it
    recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0));
    Random random(static_cast<std::uint64_t>(trial.seed));
    Step setting = makeSetting(*recipe.kind, random);
    while (setting.name == "DVP_nFOCUSFRAMESHOWN") // belongs to who shows the chart
        setting = makeSetting(*recipe.kind, random);
    switch (trial.seed % 3) {
    case 0:
        return refusedAndStill(recipe);
    case 1:
        return setWhenToldAndBefore(recipe, setting);
    default:
        for (const Property offer : kOffers)
            recipe.steps.push_back(set(offer, 1));
        destroyWhenTold(recipe, random.below(40));
        return {};
    }
}

std::optional<Difference> besideAnother(const Trial& trial)
{
    Random random(static_cast<uint64_t>(trial.seed) + 1);
    Recipe neighborsRecipe = makeRecipe(random.pick(kKinds), random);
    neighborsRecipe.place = trial.recipe.place;
    Recipe recipe = trial.recipe;
    recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0)); // only one of them has it
    const SeenChart chart(recipe), neighbor(neighborsRecipe);
    const Steps &own = recipe.steps, &others = neighborsRecipe.steps;
    for (std::size_t i = 0; i < std::max(own.size(), others.size()); ++i) {
        if (i < others.size())
            others[i].run(neighbor);
        if (i < own.size())
            own[i].run(chart);
    }
    for (const SeenChart* one : {&neighbor, &chart})
        DVreinitialize(*one);
    for (const SeenChart* one : {&chart, &neighbor, &chart})
        one->renew();
    const SeenChart alone(recipe);
    alone.make();
    return compareSights(chart.sight(), alone.sight());
}

#include "Comparison.h"

#include "tests/host/OldStates.h"

#include <algorithm>
#include <cstring>

namespace {

constexpr const char* kFile = "chart.dat";

std::string bytesOf(DVHGLOBAL block, std::size_t size)
{
    const std::string all(static_cast<const char*>(dvhost_lock(block)), size);
    dvhost_unlock(block);
    dvhost_free(block);
    return all;
}

/// Without the size of the picture, which belongs to the chart that loads
std::string stateOf(DVH chart, bool isPartial)
{
    DVHGLOBAL block = 0;
    uint32_t size = 0;
    (isPartial ? DVstorepartial : DVstore)(chart, &block, &size);
    std::string state = bytesOf(block, size);
    std::size_t at = 20;
    for (int list = 0; !isPartial && list < 3; ++list) {
        uint32_t count = 0;
        std::memcpy(&count, state.data() + at, sizeof count);
        at += sizeof count * (1 + count);
    }
    return state.replace(at + 96, 8, 8, '\0');
}

void load(DVH chart, const std::string& state)
{
    const DVHGLOBAL block = dvhost_alloc(state.size());
    std::ranges::copy(state, static_cast<char*>(dvhost_lock(block)));
    dvhost_unlock(block);
    DVload(chart, &block);
    dvhost_free(block);
}

/// The ends of an axis that counts points leave the room that the last picture had.
void loadFile(DVH chart)
{
    DVloadfromfile(chart, kFile);
    DVreinitialize(chart);
    DVresetimage(chart, 0, 0);
}

template <auto store, auto load>
void passOn(DVH source, DVH other)
{
    DVHGLOBAL block = 0;
    uint32_t size = 0;
    store(source, &block, &size);
    load(other, &block);
    dvhost_free(block);
}

/// Ways from one chart to the other
constexpr struct {
    bool isPartial;
    void (*go)(DVH source, DVH other);
} kWays[] = {
    {false, passOn<DVstore, DVload>},
    {true, passOn<DVstorepartial, DVloadpartial>},
    {false,
        [](DVH source, DVH other) {
            DVsavetofile(source, kFile);
            loadFile(other);
        }},
    {false,
        [](DVH source, DVH other) {
            const DVRECT place = {0, 0, 1000, 700}; // small pies limit the room for labels
            const DVHWND window = dvhost_window(0, place.right, place.bottom, 1, nullptr, nullptr);
            DVsavetofile(source, kFile);
            const DVH made = DVcreatefromfile(kFile, window, &place, 9);
            DVsavetofile(made, kFile);
            DVdestroy(made);
            dvhost_destroy(window);
            loadFile(other);
        }},
    {false,
        [](DVH source, DVH other) {
            constexpr std::size_t header = 23;
            DVHGLOBAL whole = 0;
            const auto size = static_cast<std::size_t>(DVserializetohglobal(source, &whole));
            load(other, bytesOf(whole, size).substr(header));
        }},
};

std::optional<Difference> compareStates(
    const std::string& what, const std::string& before, const std::string& after, const SeenChart& chart)
{
    if (before == after)
        return {};
    const auto at = std::ranges::mismatch(before, after).in1 - before.begin();
    return marked(
        what + ", at " + std::to_string(at) + " of " + std::to_string(before.size()), chart.picture(), {});
}

} // namespace

void choicesToCome(Trial& trial, Random& random)
{
    userChoices(trial, random);
    for (int count = random.below(4); count > 0; --count)
        trial.history.push_back(makeSetting(*trial.recipe.kind, random));
}

std::optional<Difference> storedAndLeftAlone(const Trial& trial)
{
    struct Outcome {
        Sight now, next;
        std::string state;
    };
    const auto outcome = [&trial](bool isStored) {
        const SeenChart chart(trial.recipe);
        chart.make();
        run(trial.history, chart);
        if (isStored)
            for (const bool isPartial : {false, true})
                stateOf(chart, isPartial);
        Outcome found{chart.sight(), {}, {}};
        DVreinitialize(chart);
        chart.renew();
        found.next = chart.sight();
        found.state = stateOf(chart, false);
        return found;
    };
    const Outcome stored = outcome(true), other = outcome(false);
    if (auto difference = compareSights(stored.now, other.now))
        return difference;
    if (auto difference = compareSights(stored.next, other.next))
        return difference;
    if (stored.state == other.state)
        return {};
    return Difference{"next state", stored.next.picture, other.next.picture};
}

std::optional<Difference> storedAgain(const Trial& trial)
{
    Recipe empty = trial.recipe;
    empty.steps.clear();
    const SeenChart source(trial.recipe), other(empty);
    source.make();
    other.make();
    copyNotStored(other, source, trial.recipe);
    DVnset(source, DVP_nPOINTSCROLLSTARTSATEND, 0); // only charts in a window do
    DVreinitialize(source);
    source.renew();
    run(trial.history, other);
    takeChoicesBack(other, trial.recipe);
    copyNotStored(source, other, trial.recipe);
    const auto& [isPartial, go] = kWays[trial.seed % std::size(kWays)];
    const std::string before = stateOf(source, isPartial);
    go(source, other);
    return compareStates("state", before, stateOf(other, isPartial), source);
}

std::optional<Difference> oldState(const Trial& trial)
{
    const int type = trial.recipe.kind->type;
    Recipe empty = trial.recipe;
    empty.steps.clear();
    const SeenChart source(trial.recipe), other(empty);
    source.make();
    other.make();
    run(trial.history, other);
    const uint32_t version = Random(static_cast<uint64_t>(trial.seed)).pick(states::groupsOf(type)).since;
    const auto kept = [&](DVH chart) { return states::asStoredBy(version, stateOf(chart, false), type); };
    const std::string before = kept(source);
    load(other, before);
    const std::string after = kept(other);
    DVreinitialize(other);
    other.renew(); // whatever the state lacks
    return compareStates("state of version " + std::to_string(version), before, after, source);
}

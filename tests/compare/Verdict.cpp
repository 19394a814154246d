#include "Verdict.h"

#include <QPainter>

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <cstring>
#include <fcntl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

constexpr rlim_t SECONDS = 10; ///< of work, whatever else the machine does

/// Both pictures, and where they differ, side by side
void save(const Difference& difference, const std::string& path)
{
    const auto& [what, left, right] = difference;
    QImage marked(left.size(), QImage::Format_RGB32);
    marked.fill(Qt::white);
    for (int y = 0; y < std::min(left.height(), right.height()); ++y)
        for (int x = 0; x < std::min(left.width(), right.width()); ++x)
            if (left.pixel(x, y) != right.pixel(x, y))
                marked.setPixel(x, y, 0xFF0000);
    QImage sheet(
        2 * left.width() + right.width(), std::max(left.height(), right.height()), QImage::Format_RGB32);
    sheet.fill(Qt::gray);
    QPainter painter(&sheet);
    painter.drawImage(0, 0, left);
    painter.drawImage(left.width(), 0, right);
    painter.drawImage(left.width() + right.width(), 0, marked);
    painter.end();
    sheet.save(QString::fromStdString(path + ".png"));
}

/// Leaves out what it can: halves first, then ever smaller parts.
template <class StillBad>
void shorten(Steps& steps, StillBad&& isStillBad)
{
    for (std::size_t part = (steps.size() + 1) / 2; part > 0; part /= 2)
        for (std::size_t at = 0; at < steps.size();) {
            const Steps all = steps;
            const auto first = steps.begin() + static_cast<std::ptrdiff_t>(at);
            steps.erase(first, first + static_cast<std::ptrdiff_t>(std::min(part, steps.size() - at)));
            if (!isStillBad()) {
                steps = all;
                at += part;
            }
        }
}

} // namespace

std::string verdict(const Trial& trial, const Comparison& comparison, const std::string& path)
{
    int ends[2];
    if (pipe(ends) != 0)
        return "no pipe";
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) {
        const rlimit limit = {SECONDS, SECONDS};
        setrlimit(RLIMIT_CPU, &limit);
        alarm(60 * SECONDS);
        if (path.empty())
            dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);
        if (const auto difference = comparison.compare(trial)) {
            if (!path.empty())
                save(*difference, path);
            if (write(ends[1], difference->what.data(), difference->what.size()) < 0)
                _exit(2);
        }
        _exit(0);
    }
    close(ends[1]);
    std::string said;
    char some[400];
    for (ssize_t count = 0; (count = read(ends[0], some, sizeof some)) > 0;)
        said.append(some, static_cast<std::size_t>(count));
    close(ends[0]);
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFSIGNALED(status))
        return WTERMSIG(status) == SIGALRM || WTERMSIG(status) == SIGKILL
                   ? "never ends"
                   : std::string("crashes: ") + strsignal(WTERMSIG(status));
    return status == 0 ? said : "ends with an error";
}

std::string sortOf(const std::string& verdict)
{
    // Settings are told apart by their numbers, places and values aren't.
    const std::size_t end =
        verdict.starts_with("setting") ? verdict.find(':') : verdict.find_first_of(",:/0123456789");
    return verdict.substr(0, end);
}

Trial shortened(Trial trial, const Comparison& comparison, const std::string& sort)
{
    const auto isStillBad = [&] { return sortOf(verdict(trial, comparison)) == sort; };
    const auto tryOut = [&](auto& place, auto value) {
        std::swap(place, value);
        if (!isStillBad())
            std::swap(place, value);
    };
    tryOut(trial.recipe.place, comparison.places.front());
    tryOut(trial.recipe.size, DVSIZE{400, 300});
    for (std::size_t before = 0; before != trial.history.size() + trial.recipe.steps.size();) {
        before = trial.history.size() + trial.recipe.steps.size();
        shorten(trial.history, isStillBad);
        shorten(trial.recipe.steps, isStillBad);
    }
    return trial;
}

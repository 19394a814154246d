/*
 * Runs comparisons in forked processes and turns what they write into a pipe, together with how
 * they ended, into a count or a verdict. A crash or an endless loop thus ends only the child, and
 * the parent reads it from the wait status. While a trial is shortened, each candidate goes
 * through verdict again, and a change stays only if sortOf still gives the wanted sort.
 */
#include "Verdict.h"

#include <QPainter>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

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
    // Five steps are tried in parts of 3, then of 1. A single step gives (1 + 1) / 2 = 1 and is
    // tried too; no steps give 0, which ends the loop at once.
    for (std::size_t part = (steps.size() + 1) / 2; part > 0; part /= 2)
        for (std::size_t at = 0; at < steps.size();) {
            const Steps all = steps;
            const auto first = steps.begin() + static_cast<std::ptrdiff_t>(at);
            steps.erase(first, first + static_cast<std::ptrdiff_t>(std::min(part, steps.size() - at)));
            if (!isStillBad()) {
                steps = all;
                // Only after a failed removal: otherwise the next steps have moved up to this
                // place.
                at += part;
            }
        }
}

struct Ending {
    std::string said;
    int status;
};

/// Runs in a process of its own, which writes what it has to say.
template <class Work>
Ending apart(Work&& work)
{
    int ends[2];
    if (pipe(ends) != 0)
        std::abort();
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) {
        work([out = ends[1]](const std::string& text) {
            if (write(out, text.data(), text.size()) < 0)
                _exit(2);
        });
        _exit(0);
    }
    // Reading ends only once no process holds the writing end, so the parent's copy has to go
    // first.
    close(ends[1]);
    Ending ending{};
    char some[400];
    for (ssize_t count = 0; (count = read(ends[0], some, sizeof some)) > 0;)
        ending.said.append(some, static_cast<std::size_t>(count));
    close(ends[0]);
    // Waits only after reading to the end: a child with more to say than the pipe holds would
    // block forever.
    waitpid(child, &ending.status, 0);
    return ending;
}

} // namespace

void limitTime()
{
    // Of work, whatever else the machine does. The slowest chart takes two on a fast one.
    constexpr int seconds = 60;
    // Counts processor time. The alarm below counts real time, 60 * 60 s or one hour, and ends a
    // child that waits without working. Each call starts both anew, so equalOnes grants the limit
    // per trial.
    const itimerval limit = {{}, {seconds, 0}};
    setitimer(ITIMER_PROF, &limit, nullptr);
    alarm(60 * seconds);
}

void beQuiet()
{
    dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);
}

std::size_t equalOnes(std::span<const Trial> trials)
{
    // One character per equal trial makes the length the answer: if the third one crashes, "=="
    // has come through, which gives 2.
    const Ending ending = apart([&](auto say) {
        beQuiet();
        for (const Trial& trial : trials) {
            limitTime();
            if (trial.comparison->compare(trial))
                return;
            say("=");
        }
    });
    return ending.said.size();
}

std::string verdict(const Trial& trial, const std::string& path)
{
    const auto [said, status] = apart([&](auto say) {
        if (path.empty())
            beQuiet();
        limitTime();
        const auto difference = trial.comparison->compare(trial);
        if (difference && !path.empty())
            save(*difference, path);
        if (difference)
            say(difference->what);
    });
    if (!WIFSIGNALED(status))
        return status == 0 ? said : "ends with an error";
    const int signal = WTERMSIG(status);
    return signal == SIGPROF || signal == SIGALRM ? kNeverEnds : std::string("crashes: ") + strsignal(signal);
}

std::string sortOf(const std::string& verdict)
{
    // Settings are told apart by their numbers, places and values aren't.
    const std::size_t end =
        verdict.starts_with("setting") ? verdict.find(':') : verdict.find_first_of(",:/0123456789");
    // "picture, at 3, 7" becomes "picture". When none of the marks is found, end is npos and the
    // whole text stays.
    return verdict.substr(0, end);
}

Trial shortened(Trial trial, const std::string& sort)
{
    const auto isStillBad = [&] { return sortOf(verdict(trial)) == sort; };
    const auto tryOut = [&](auto& place, auto value) {
        std::swap(place, value);
        if (!isStillBad())
            std::swap(place, value);
    };
    tryOut(trial.recipe.place, trial.comparison->places.front());
    tryOut(trial.recipe.size, DVSIZE{400, 300});
    // Steps left out of one list may make some in the other needless, so both are gone through
    // until a round removes nothing.
    for (std::size_t before = 0; before != trial.history.size() + trial.recipe.steps.size();) {
        before = trial.history.size() + trial.recipe.steps.size();
        shorten(trial.history, isStillBad);
        shorten(trial.recipe.steps, isStillBad);
    }
    return trial;
}

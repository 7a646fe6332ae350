/*
 * Runs the client in one of three ways, chosen by the options: testing samples, obeying orders
 * line by line, or opening the window. Each way builds its own GameRun, which lives until that way
 * ends. The exit status is 0 for success, 1 for a failed order, sample or start, and 2 for
 * arguments or a script that cannot be used.
 */
#include "app/driver/driver.h"
#include "app/driver/mirror.h"
#include "app/game_run.h"
#include "app/options.h"
#include "app/samples/proof.h"
#include "base/log.h"

#include <cstdio>
#include <exception>
#include <fstream>
#include <iostream>

namespace
{

using namespace qv;

/// Answers each order with a line. A script ends at its first failure.
int drive(const Options& options)
{
    std::ifstream file;
    if (!options.script.empty()) {
        file.open(options.script);
        if (!file) {
            std::cerr << "there is no file " << options.script << '\n';
            return 2;
        }
    }
    std::istream& lines = options.script.empty() ? std::cin : file;

    GameRun run(options);
    Driver driver(run);
    std::string line;
    // Lines without an answer are counted too, so the number in a message is the line's place in
    // the script.
    for (int number = 1; !run.engine().ended() && std::getline(lines, line); ++number) {
        const Value answer = driver.order(line);
        if (answer.isNone())
            continue;
        std::cout << writeJson(answer) << std::endl;
        // Orders from standard input go on after a failure, and such a run ends with 0.
        if (!options.script.empty() && !answer["ok"].toBool()) {
            std::cerr << options.script << ':' << number << ": " << line << '\n';
            return 1;
        }
    }
    if (options.script.empty())
        return 0;
    // Reached only when every order of the script succeeded. A client that has ended or has no
    // record of its own is not compared.
    if (!run.engine().ended() && hasOwnRecord())
        if (const Result<void> same = checkMirror(run); !same) {
            std::cerr << options.script << ": at its end the record is not the server's:\n"
                      << same.error() << '\n';
            return 1;
        }
    // An error that no order has asked about fails the script even if all its answers were good.
    const auto errors = takeLoggedErrors();
    if (!errors.empty())
        std::cerr << options.script
                  << ": errors were logged that no order read, the first: " << errors.front() << '\n';
    return errors.empty() ? 0 : 1;
}

int prove(const Options& options)
{
    GameRun run(options);
    const std::vector<std::string> faults = proveSamples(run, options.prove);
    for (const std::string& fault : faults)
        std::cout << fault << '\n';
    return faults.empty() ? 0 : 1;
}

} // namespace

int main(int count, char** arguments)
{
    const auto options = qv::readOptions({arguments + 1, arguments + count});
    if (!options) {
        std::cerr << options.error() << "\n\n" << qv::usage;
        return 2;
    }
    try {
        // Has to come before the test of drive, because --prove sets that as well.
        if (!options->prove.empty())
            return prove(*options);
        if (options->drive)
            return drive(*options);
        qv::GameRun run(*options);
        run.engine().runWindow();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "the client cannot start: " << error.what() << '\n';
        return 1;
    }
}

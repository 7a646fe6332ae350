"""./check [NAME...]

Runs all steps: format, lint, build, data, unit, play, samples. With names, only these steps, or only the unit tests,
play scripts and samples whose path contains a name:

    ./check format lint
    ./check login               everything about the login
    ./check client/tables       one folder

Tables and texts have orders of their own:

    ./check data DIR            those of another data folder
    ./check data --write        write those that have recipes, then check
    ./check data --pictures     also list the effects of the battle; one that is not made is a fault
    ./check data --curves       cost, time, strength and reward by level, nation beside nation
    ./check data --columns [TABLE]
"""

import os
import re
import subprocess
import sys
import time
from concurrent.futures import ThreadPoolExecutor
from itertools import groupby
from pathlib import Path

import lint

ROOT = Path(__file__).resolve().parent.parent
BUILD = ROOT / "build/check"
ROOMS = ["base", "engine", "client", "server", "app", "art", "tests"]
# The search for leaks misjudges the thread storage of the graphics driver, and then crashes at some addresses. Less
# freed memory kept apart, and shorter notes on who asked for it, save an eighth of the time.
SANITIZERS = {"UBSAN_OPTIONS": "print_stacktrace=1",
              "ASAN_OPTIONS": "intercept_tls_get_addr=0:quarantine_size_mb=32:malloc_context_size=12"}
STEPS = ["format", "lint", "build", "data", "unit", "play", "samples"]
JOBS = len(os.sched_getaffinity(0))
LONGEST_TEST = 400  # seconds, so that a test that hangs ends the check, but none that shares a busy machine
SAMPLE_FILES_IN_A_RUN = 10  # of one folder; they share a login
# Long ones run side by side in several parts of so many cases; each part takes a second or two to start.
CASES_IN_A_RUN = {"app/driver/follower_test.cpp": 1, "app/gallery/gallery_test.cpp": 1,
                  "app/lost_answers_test.cpp": 1,
                  "client/battle/host/fight_world_test.cpp": 4, "client/formation/fight_world_embattle_test.cpp": 4}


class Failed(Exception):
    pass


def files(*patterns):
    """From the root, such as client/entry/login_scene.cpp."""
    return sorted(str(file.relative_to(ROOT)) for room in ROOMS for pattern in patterns
                  for file in (ROOT / room).rglob(pattern))


def format_step(_):
    sources = files("*.h", "*.cpp")

    def wrong(some):
        done = subprocess.run(["clang-format", "--dry-run", *some], cwd=ROOT, stderr=subprocess.PIPE, text=True)
        return set(re.findall(r"^(.+?):\d+:\d+: ", done.stderr, re.MULTILINE))

    with ThreadPoolExecutor(JOBS) as pool:
        found = set().union(*pool.map(wrong, [sources[i::JOBS] for i in range(JOBS)]))
    if found:
        raise Failed("Put right with:\n  clang-format -i " + " ".join(sorted(found)))
    return f"{len(sources)} files"


def lint_step(_):
    sources = files("*.h", "*.cpp")
    if found := lint.check(ROOT, sources):
        raise Failed("\n".join(found))
    return f"{len(sources)} files"


def build_step(tests):
    """Only what the tests need; everything when all of them run."""
    targets = []
    if tests.chosen:
        targets = sorted({program(test) for test in tests.unit + tests.play + tests.samples}) + ["art"]
        targets += ["quorvale-serve"] if "app/serve_test.cpp" in tests.unit else []
    build(targets)
    return ""


def build(targets):
    # The lock: another ./check may be building.
    ninja = subprocess.Popen(["flock", BUILD / ".lock", "ninja", "-k", "12", "-C", BUILD, *targets],
                             env=os.environ | {"NINJA_STATUS": "[%f/%t] "}, stdout=subprocess.PIPE,
                             stderr=subprocess.STDOUT, text=True, errors="replace")
    output = []
    for line in ninja.stdout:
        if progress := re.match(r"\[(\d+/\d+)\] ", line):
            if sys.stdout.isatty():
                print(f"\rbuild   {progress[1]} ", end="", flush=True)
        elif not line.startswith((str(ROOT / "tools/compile"), ": &&", "-- ", "ninja: ")):  # command lines, cmake's news
            output.append(line)
    if ninja.wait() != 0:
        if "\nQV_FIRST_BUILD:BOOL=ON" not in (BUILD / "CMakeCache.txt").read_text():
            raise Failed("".join(output))
        # Perhaps some sources only do not go together.
        subprocess.run(["cmake", "-DQV_FIRST_BUILD=OFF", BUILD], check=True, stdout=subprocess.DEVNULL)
        build(targets)


def data_step(_):
    build(["data-check", "art"])
    done = subprocess.run([sys.executable, ROOT / "tools/recipes", "--check"], stdout=subprocess.PIPE, text=True)
    if done.returncode != 0:
        raise Failed(f"Not as their recipes say. Put right with ./check data --write:\n{done.stdout}")
    done = subprocess.run([BUILD / "data-check"], stdout=subprocess.PIPE, text=True)
    if done.returncode != 0:
        raise Failed(done.stdout)
    return done.stdout.strip()


def data_order(arguments):
    """./check data with arguments of its own."""
    if "--write" in arguments:
        subprocess.run([sys.executable, ROOT / "tools/recipes"], check=True)
        arguments.remove("--write")
    try:
        build(["data-check"] if {"--curves", "--columns"} & set(arguments) else ["data-check", "art"])
    except Failed as failed:
        sys.exit(str(failed))
    sys.exit(subprocess.run([BUILD / "data-check", *arguments]).returncode)


def program(test):
    """The program that runs a file of unit tests, a play script or files of samples."""
    return test.split("/")[0] + "_test" if test.endswith("_test.cpp") else "quorvale"


def runs(test):
    """The arguments of each start of its program."""
    if test.endswith(".play"):
        return [["--drive", ROOT / test]]
    if test.endswith("_sample.cpp"):
        return [["--prove", test]]
    if test not in CASES_IN_A_RUN:
        return [[f"--source-file=*{test}"]]
    cases = len(re.findall(r"^TEST_CASE\w*\(", (ROOT / test).read_text(), re.MULTILINE))
    part = CASES_IN_A_RUN[test]
    return [[f"--source-file=*{test}", f"--first={case}", f"--last={case + part - 1}"]
            for case in range(1, cases + 1, part)]


def run(test, arguments):
    """(whether it passed, what it printed)"""
    try:
        done = subprocess.run([BUILD / program(test), *arguments], cwd=BUILD, timeout=LONGEST_TEST,
                              env=os.environ | SANITIZERS, stdin=subprocess.DEVNULL,
                              stdout=subprocess.PIPE, stderr=subprocess.STDOUT)
    except subprocess.TimeoutExpired as late:
        return False, f"{(late.stdout or b'').decode(errors='replace')}\nNot done after {LONGEST_TEST} s."
    output = done.stdout.decode(errors="replace")
    return done.returncode == 0 and "test cases: 0 " not in output, output


def batches(samples):
    for _, some in groupby(samples, key=lambda file: file.split("/")[1]):
        some = list(some)
        for i in range(0, len(some), SAMPLE_FILES_IN_A_RUN):
            yield ",".join(some[i:i + SAMPLE_FILES_IN_A_RUN])


class Runs:
    """All that is to be run, begun together, so that no step waits for the last test of another. The long ones first."""

    def __init__(self, tests, steps):
        some = {"samples": list(batches(tests.samples)), "play": tests.play, "unit": tests.unit}
        self.pool = ThreadPoolExecutor(JOBS)
        self.jobs = {step: [(test, self.pool.submit(run, test, arguments))
                            for test in some[step] for arguments in runs(test)]
                     for step in some if step in steps}

    def result(self, step):
        results = [(test, *job.result()) for test, job in self.jobs[step]]
        failed = [f"--- {test}\n{output}\n" for test, passed, output in results if not passed]
        if failed:
            self.pool.shutdown(wait=False, cancel_futures=True)
            raise Failed("".join(failed) + f"{len(results) - len(failed)} passed, {len(failed)} failed")
        return f"{len(results)} passed"


class Tests:
    """All tests, or those whose path contains one of the words."""

    def __init__(self, words):
        self.chosen = bool(words)
        every = files("*_test.cpp", "*.play", "*_sample.cpp")
        for word in words:
            if not any(word in test for test in every):
                sys.exit(f"No step, unit test, play script or file of samples is called {word}.\n\n{__doc__}")
        some = [test for test in every if not words or any(word in test for word in words)]
        self.unit = [test for test in some if test.endswith("_test.cpp")]
        self.samples = [test for test in some if test.endswith("_sample.cpp")]
        self.play = [test for test in some if test.endswith(".play")]


def main(names):
    if names[:1] == ["data"] and names[1:] and not set(names[1:]) & set(STEPS):
        data_order(names[1:])
    if any(name.startswith("-") for name in names):
        sys.exit(__doc__)
    tests = Tests([name for name in names if name not in STEPS])
    steps = set(names) & set(STEPS) if names else set(STEPS)
    if tests.chosen:
        steps |= {step for step in ("unit", "play", "samples") if getattr(tests, step)}
    if steps & {"unit", "play", "samples"}:
        steps.add("build")

    begun = None
    for step in (step for step in STEPS if step in steps):
        start = time.monotonic()
        failure = None
        try:
            if step in ("unit", "play", "samples"):
                begun = begun or Runs(tests, steps)
                result = begun.result(step)
            else:
                result = globals()[step + "_step"](tests)
        except Failed as failed:
            result, failure = "failed", failed
        clear = "\r\033[K" if sys.stdout.isatty() else ""
        print(f"{clear}{step:8}{time.monotonic() - start:6.1f} s  {result}", flush=True)
        if failure:
            print(f"\n{failure}")
            sys.exit(1)


main(sys.argv[1:])

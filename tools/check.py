"""./check [NAME...]

Runs all steps: format, lint, build, unit, play. With names, only these steps, or only the unit tests and play
scripts whose path contains a name:

    ./check format lint
    ./check login               everything about the login
    ./check client/tables       one folder
"""

import os
import re
import subprocess
import sys
import time
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import lint

ROOT = Path(__file__).resolve().parent.parent
BUILD = ROOT / "build/check"
ROOMS = ["base", "engine", "client", "server", "app", "art", "tests"]
STEPS = ["format", "lint", "build", "unit", "play"]
JOBS = len(os.sched_getaffinity(0))
LONGEST_TEST = 120  # seconds; a test that hangs must not hang the check

# What a sanitizer finds fails the test. Headless, and drawing with two threads for each test.
ENVIRONMENT = os.environ | {
    "LSAN_OPTIONS": f"suppressions={ROOT}/tools/lsan.supp:print_suppressions=0",
    "UBSAN_OPTIONS": "print_stacktrace=1",
    "SDL_VIDEODRIVER": "offscreen",
    "SDL_AUDIODRIVER": "dummy",
    "LP_NUM_THREADS": "2",
}


class Failed(Exception):
    pass


def sources(*endings):
    return sorted(file for room in ROOMS for ending in endings for file in (ROOT / room).rglob("*" + ending))


def short(file):
    return str(file.relative_to(ROOT))


def format_step(_):
    """clang-format on all sources, in one process for each processor."""
    files = [short(file) for file in sources(".h", ".cpp")]

    def wrong(some):
        run = subprocess.run(["clang-format", "--dry-run", *some], cwd=ROOT, capture_output=True, text=True)
        return set(re.findall(r"^(.+?):\d+:\d+: ", run.stderr, re.MULTILINE))

    with ThreadPoolExecutor(JOBS) as pool:
        found = sorted(set().union(*pool.map(wrong, [files[i::JOBS] for i in range(JOBS)])))
    if found:
        raise Failed("Put these right with\n  clang-format -i " + " ".join(found))
    return f"{len(files)} files"


def lint_step(_):
    files = sources(".h", ".cpp")
    found = lint.check(ROOT, files)
    if found:
        raise Failed("\n".join(found))
    return f"{len(files)} files"


def test_program(test):
    return test.relative_to(ROOT).parts[0] + "_test"


def build_step(chosen):
    """Everything, or what the chosen tests need."""
    if chosen["all"]:
        targets = []
    else:
        targets = sorted({test_program(test) for test in chosen["unit"]}) + ["art"]
        targets += ["quorvale"] if chosen["play"] else []
    ninja = subprocess.Popen(["flock", BUILD / ".lock", "ninja", "-C", BUILD, *targets], text=True,
                             env=os.environ | {"NINJA_STATUS": "[%f/%t] "}, stdout=subprocess.PIPE,
                             stderr=subprocess.STDOUT)
    output = []
    for line in ninja.stdout:
        if progress := re.match(r"\[(\d+/\d+)\] ", line):
            if sys.stdout.isatty():
                print(f"\rbuild   {progress[1]} ", end="", flush=True)
        elif not line.startswith(("env ", ": &&", "-- ", "ninja: ")):  # the compiler's command lines, cmake's news
            output.append(line)
    if ninja.wait() != 0:
        raise Failed("".join(output))
    return ""


def run_tests(tests, command_of, judge):
    """Runs them side by side; shows what those print that fail."""

    def one(test):
        try:
            done = subprocess.run(command_of(test), cwd=BUILD, env=ENVIRONMENT, stdin=subprocess.DEVNULL,
                                  stdout=subprocess.PIPE, stderr=subprocess.STDOUT, timeout=LONGEST_TEST)
        except subprocess.TimeoutExpired as late:
            return test, False, (late.stdout or b"").decode(errors="replace") + f"\nNot done after {LONGEST_TEST} s."
        output = done.stdout.decode(errors="replace")
        return test, done.returncode == 0 and judge(output), output

    with ThreadPoolExecutor(JOBS) as pool:
        failed = [(test, output) for test, passed, output in pool.map(one, tests) if not passed]
    if failed:
        raise Failed("\n".join(f"--- {short(test)}\n{output}" for test, output in failed)
                     + f"\n{len(tests) - len(failed)} passed, {len(failed)} failed")
    return f"{len(tests)} passed"


def unit_step(chosen):
    """Each file of tests runs on its own. One that runs no test case counts as failed."""
    return run_tests(chosen["unit"],
                     lambda test: [BUILD / test_program(test), f"--source-file=*{short(test)}"],
                     lambda output: not re.search(r"test cases: +0 ", output))


def play_step(chosen):
    return run_tests(chosen["play"], lambda script: [BUILD / "quorvale", "--drive", script], lambda _: True)


def choose(names):
    """The steps to run, and the unit tests and play scripts."""
    unit, play = sources("_test.cpp"), sorted((ROOT / "tests/play").glob("**/*.play"))
    steps = [name for name in names if name in STEPS]
    words = [name for name in names if name not in STEPS]
    for word in words:
        if not any(word in short(test) for test in unit + play):
            sys.exit(f"No step, unit test or play script is called {word}.\n\n{__doc__}")
    if words:
        unit, play = ([test for test in tests if any(word in short(test) for word in words)] for tests in (unit, play))
        steps += [step for step, tests in (("unit", unit), ("play", play)) if tests]
    if "unit" in steps or "play" in steps:
        steps.append("build")
    return {"all": not words, "unit": unit, "play": play}, [step for step in STEPS if step in steps or not names]


def report(step, start, result):
    clear = "\r\033[K" if sys.stdout.isatty() else ""
    print(f"{clear}{step:8}{time.monotonic() - start:6.1f} s  {result}", flush=True)


def main(names):
    if any(name.startswith("-") for name in names):
        sys.exit(__doc__)
    chosen, steps = choose(names)
    for step in steps:
        start = time.monotonic()
        try:
            result = globals()[step + "_step"](chosen)
        except Failed as failure:
            report(step, start, f"failed\n\n{failure}")
            sys.exit(1)
        report(step, start, result)


main(sys.argv[1:])

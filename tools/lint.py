"""Holds the tables of docs/design.md, a list of calls that are not used here, and keys of texts to those that exist.
Called by ./check lint."""

import json
import re
from fnmatch import fnmatch

# What it looks like, what to do instead, and the folders that may.
BANNED = [
    (r"\b(system_clock|steady_clock|gettimeofday|clock_gettime|localtime|gmtime|mktime)\b|std::time\(",
     "use the Clock: tests and driven runs set the time", ["app", "engine/engine.cpp"]),
    (r"\b(sleep_for|sleep_until|usleep|nanosleep|SDL_Delay)\b", "nothing may block: use a Timer", ["app", "engine/engine.cpp"]),
    (r"\bs?rand\(|\b(random_device|mt19937\w*|default_random_engine|random_shuffle)\b",
     "use Random: runs must repeat", []),
    (r"std::(j?thread|async|mutex|condition_variable|atomic)\b", "everything runs on one thread: use callbacks",
     ["art/cores.cpp", "engine/draw/read_ahead.cpp"]),
    (r"\b(v?f?printf|f?puts|putchar|perror)\(|std::(cout|cerr|clog)\b",
     "use logInfo or logError: errors in the log fail tests", ["app", "art/main.cpp", "base/log.cpp"]),
    (r"\bv?sn?printf\(", "use concat or formatText", ["base/text.cpp"]),
    (r"\b(atoi|atol|atof|strto\w+|std::sto\w+)\b", "use Value(text).toInt() or toReal(): they cannot fail", ["base"]),
    (r"\bassert\(", "use ensure: the frame loop reports it and goes on", []),
    (r"\b(std::system|popen)\(", "a text from outside could become a command: use fork and exec", []),
    (r"\b(getenv|setlocale)\(", "use the Host or an option: runs must repeat", ["app", "engine/host"]),
    (r"\bdelete\s+\w|\b(malloc|calloc|realloc)\(", "use std::unique_ptr or a container", []),
    (r"\busing namespace std\b", "write std::", []),
]

# (file, a word of the line, reason): lines that may stay all the same.
EXCEPTIONS = [
    ("engine/draw/bitmap.cpp", "std::malloc", "stb frees it"),
    ("engine/draw/bitmap.cpp", "std::realloc", "stb frees it"),
]

TEXT_KEY = re.compile(r'\b(?:getTipStr|getConfigText|getLangStr|getAssistMsgStr|getCurSkillLangStr)'
                      r'\(\s*(?:"(\w+)"|(\d+))\s*[,)]')
FEATURES = 3  # their floor
FRONT = re.compile(r"client/(\w+)/(\1\.h|rpc_\w+\.h|models/.+)")
IS_TEST = re.compile(r"_test\.cpp$|^tests/")
# Comments and texts hold no calls. A quotation mark as a character ('"') opens no text.
SILENT = re.compile(r"""//[^\n]*|/\*.*?\*/|R"(\w*)\(.*?\)\1"|"(?:\\.|[^"\\\n])*"|'(?:\\.|[^'\\\n])+'""", re.DOTALL)
INCLUDE = re.compile(r'^\s*#\s*include\s*([<"])([^>"]+)[>"]', re.MULTILINE)


def table(text, heading):
    """Rows of the first table below a heading, each cell as the list of its `words` or its number."""
    rows = [line.split("|")[1:-1] for line in text.split(f"\n## {heading}\n")[1].split("\n## ")[0].splitlines()
            if line.startswith("|")]
    return [[int(cell) if cell.strip().isdigit() else re.findall(r"`([^`]+)`", cell) for cell in row]
            for row in rows[2:]]


def inside(path, folder):
    return path == folder or path.startswith(folder + "/")


class Rules:
    def __init__(self, root):
        design = (root / "docs/design.md").read_text()
        self.rooms = {folder[0]: allowed for folder, _, allowed in table(design, "Rooms")}
        self.floors = {folder: (floor, folders[0]) for floor, folders, _ in table(design, "Floors")
                       for folder in folders}
        self.libraries = [(header, folders) for _, headers, folders in table(design, "Libraries")
                          for header in headers]
        self.texts = {key for file in (root / "data/texts/en").glob("*.json") if file.stem != "update"
                      for key in json.loads(file.read_text())}

    def room(self, path):
        return max((room for room in self.rooms if inside(path, room)), key=len, default=None)

    def floor(self, path):
        """(floor, the folder that names its feature) of a file of the client."""
        floor, first = self.floors[max((folder for folder in self.floors if inside(path, folder)), key=len)]
        return floor, "/".join(path.split("/")[:2]) if first == "client" else first

    def stairs(self, path, header):
        """What is wrong with an include within the client, or nothing."""
        (own, own_feature), (other, other_feature) = self.floor(path), self.floor(header)
        if other > own:
            return f'"{header}" lies on floor {other}, above this file on floor {own}'
        if other == FEATURES and other_feature != own_feature and not FRONT.fullmatch(header):
            return f'"{header}": reach another feature by its front header, its models or its commands'
        return None

    def include(self, path, quote, header):
        """What is wrong with an include, or nothing."""
        if quote == "<":
            for pattern, folders in self.libraries:
                if fnmatch(header, pattern) and not any(inside(path, folder) for folder in folders):
                    return f"<{header}> belongs into {' or '.join(folders)}"
            return None
        if "/" not in header:
            return f'"{header}": write the path from the root'
        own, other = self.room(path), self.room(header)
        if other is None:
            return f'"{header}" is in none of the rooms'
        if not any(inside(header, folder) for folder in [own, *self.rooms[own]]):
            return f"{own} may not include {other}"
        return self.stairs(path, header) if inside(path, "client") and inside(header, "client") else None


def line_of(text, position):
    return text.count("\n", 0, position) + 1


def check_file(path, text, rules):
    """(line, what is wrong) for one file."""
    test = IS_TEST.search(path)
    for match in INCLUDE.finditer(text):
        wrong = None if test or path.endswith("_sample.cpp") else rules.include(path, *match.groups())
        if wrong:
            yield line_of(text, match.start(2)), wrong
    if path.endswith(".h") and "#pragma once" not in text:
        yield 1, "#pragma once is missing"
    for match in TEXT_KEY.finditer("" if test else text):
        if (key := match[1] or match[2]) not in rules.texts:
            yield line_of(text, match.start()), f"data/texts has no text {key}"
    code = SILENT.sub(lambda silent: "\n" * silent.group().count("\n") or " ", text)
    for pattern, instead, folders in BANNED:
        if test or any(inside(path, folder) for folder in folders):
            continue
        for match in re.finditer(pattern, code):
            yield line_of(code, match.start()), f"{match.group().strip('(')}: {instead}"


def check(root, paths):
    """All that is wrong, as "file:line: text"."""
    rules = Rules(root)
    unused, found = set(EXCEPTIONS), []
    for path in paths:
        text = (root / path).read_text()
        for line, wrong in check_file(path, text, rules):
            excuses = {entry for entry in EXCEPTIONS if entry[0] == path and entry[1] in text.splitlines()[line - 1]}
            unused -= excuses
            if not excuses:
                found.append(f"{path}:{line}: {wrong}")
    for readme in {(root / path).parent / "README.md" for path in paths}:
        if readme.exists() and not readme.read_text().startswith("# "):
            found.append(f"{readme.relative_to(root)}:1: has no title; clang-format spoils such files")
    return found + [f"tools/lint.py: nothing needs the exception for {path}, {word}" for path, word, _ in unused]

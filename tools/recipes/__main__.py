"""python3 tools/recipes [--check]: writes the tables and texts that have recipes, or names those that are stale."""

import importlib
import sys
from pathlib import Path

sys.dont_write_bytecode = True
import recipe

HERE = Path(__file__).resolve().parent
DATA = HERE.parent.parent / "data"

for file in sorted(HERE.glob("*.py")):
    if file.stem not in ("__main__", "recipe"):
        importlib.import_module(file.stem)

stale = [file for file, text in recipe.written.items()
         if not (DATA / file).is_file() or (DATA / file).read_text() != text]
for file in stale:
    print(f"data/{file}")
    if "--check" not in sys.argv:
        (DATA / file).write_text(recipe.written[file])
sys.exit(bool(stale) and "--check" in sys.argv)

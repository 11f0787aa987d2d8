#!/usr/bin/env python3
"""A room includes only the rooms before it in ROOMS. Tests and measurements may include any."""
import pathlib
import re
import subprocess
import sys

ROOMS = [
    "base/core", "base/text", "base/system", "base/crypto", "base/model", "base/serialization", "base/component",
    "base/records", "resources", "services", "db", "persistence", "platform", "export", "customs/codes", "customs/declaration",
    "customs/messages", "customs/clients", "gui", "closer", "example", "testing",
]
BORDER = {"closer/exports.h", "services/interfaces/translator.h"}  # all that the host sees of the library


def rank(path):
    return next((i for i, room in enumerate(ROOMS) if path.startswith(room + "/")), None)


def allowed(source, header):
    if source.startswith("host/"):
        return header.startswith("host/") or header in BORDER
    return rank(source) is not None and rank(header) is not None and rank(header) <= rank(source)


faults = 0
for source in subprocess.check_output(["git", "ls-files", "-co", "--exclude-standard", "*.h", "*.cpp"], text=True).split():
    path = pathlib.Path(source)
    if source.endswith("_test.cpp") or source.startswith("bench/") or not path.exists():
        continue
    for header in re.findall(r'^#include "([^"]+\.h)"', path.read_text(), re.MULTILINE):
        if not allowed(source, header):
            print(f"{source}: may not include {header}")
            faults += 1
sys.exit(1 if faults else 0)

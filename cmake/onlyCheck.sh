#!/usr/bin/env bash
# Runs the given compiler command, but only to check the file, and leaves an empty object. The command ends with -o OBJECT -c FILE.
"$@" -fsyntax-only && touch "${@: -3:1}"

#!/usr/bin/env bash
# Stands before the compiler, lets it only check the file, and leaves an empty object. The command ends with -o OBJECT -c FILE.
"$@" -fsyntax-only && touch "${@: -3:1}"

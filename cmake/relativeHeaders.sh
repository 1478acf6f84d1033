#!/usr/bin/env bash
# Runs the given compiler command, and then makes the project's paths relative in the list of headers that it has written. Ninja before 1.13
# misreads & and ' there, and would compile everything again each time.
"$@" || exit
project=$(realpath "$0") project=${project%/*/*}
any='.{0,2}' # the list has a backslash before some characters
[[ ! "$*" =~ \ -MF\ ([^ ]+) ]] || sed -Ei "s:${project//[^[:alnum:]\/]/$any}/:$(realpath --relative-to=. "$project")/:g" "${BASH_REMATCH[1]}"

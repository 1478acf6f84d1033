#!/usr/bin/env bash
# check.sh ROBOT NAME.txt [OPTION…]: runs the script with the robot's options, and compares what it prints with
# NAME.out where there is one.
# check.sh ROBOT NAME.txt --twice: compares it with what a second run prints.
set -euo pipefail
run=("$@")
[[ ${3:-} != --twice ]] || run=("$1" "$2")
printed=$("${run[@]}")
expected=${2%.txt}.out
if [[ ${3:-} == --twice ]]; then
    again=$("${run[@]}")
    diff -u <(echo "$again") - <<<"$printed"
elif [[ -f $expected ]]; then
    diff -u "$expected" - <<<"$printed"
fi

#!/usr/bin/env bash
# check.sh ROBOT NAME.txt: runs the script, and compares what it prints with NAME.out where there is one.
set -euo pipefail
printed=$("$1" "$2")
expected=${2%.txt}.out
[[ ! -f $expected ]] || diff -u "$expected" - <<<"$printed"

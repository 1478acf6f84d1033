#!/usr/bin/env bash
# records.sh list SRC     writes a header that names every struct of the record headers
# records.sh strays SRC   fails for messages that are declared where that list doesn't look
set -euo pipefail
cd "$2"
mapfile -t headers < <(find . -name records.h -o -name '*Records.h' | cut -c3- | sort)

if [[ $1 == list ]]; then
    printf '#include "%s"\n' "${headers[@]}"
    echo "using AllRecords = Records<$(sed -nE 's/^struct (\w+)[^;]*\{.*/\1/p' "${headers[@]}" | paste -sd,)>;"
elif grep -rnE '^[^/]*constexpr MsgId value\b' --exclude={records.h,'*Records.h','*_test.cpp','*_bench.cpp'} .; then
    echo "These messages are not fuzzed: they belong in a header named records.h or …Records.h."
    exit 1
fi

#!/usr/bin/env bash
# orders.sh ROBOT [STATES [ORDERS]]: plays the states of orders.txt with the orders there, or those whose names match. README.md tells more.
set -euo pipefail
export robot=$1 states=${2:-} orders=${3:-}

# One script for each pair. Its first line is a comment with both names.
mapfile -t -d '' pairs < <(awk -F ': ' '
    /^(#|$)/ { next }
    {
        name = $1
        sub(/^[a-z]+ /, "", name)
        count = split($2, steps, " ; ")
        all = ""
        for (i = 1; i <= count; i++) all = all (steps[i] in script ? script[steps[i]] : steps[i] "\n")
        script["@" name] = all
    }
    /^(led|busy|rested) / && name ~ ENVIRON["states"] { before[name] = all; takes[name] = /^led/ ? "order" : /^busy/ ? "order|stay" : "order|stay|idle" }
    /^(order|stay|idle) / && name ~ ENVIRON["orders"] {
        for (state in before)
            if ($0 ~ "^(" takes[state] ") ")
                printf "# %s | %s:\ncrowd 0\n%s%sclear\n%s%c", state, name, before[state] ~ /^enter/ ? "" : "enter 云无涯\n", before[state], all, 0
    }' "$(dirname "$(realpath "$0")")/orders.txt")
((${#pairs[@]})) || { echo "orders.txt has no such pair" >&2 && exit 2; }

play_pair() {
    local why
    why=$(timeout 600 "$robot" /dev/stdin <<<"$1" 2>&1 >/dev/null) && return
    why=$(sed -E '/^[0-9]{4}-/d; s|^/dev/stdin:[0-9]+: ||' <<<"$why") # without the log
    why=${why/$'\n    '/: }
    echo "$(sed -n '1s/# //p' <<<"$1") ${why:-the robot has broken off}"
}
export -f play_pair
failures=$(mktemp)
trap 'rm "$failures"' EXIT
play() { xargs -0 -r -n 1 -P "${JOBS:-$(nproc)}" bash -c 'play_pair "$1"' _ | tee -a "$failures"; }

# An order that fails after the state `fresh` would fail after all others.
printf '%s\0' "${pairs[@]}" | sed -nz '/^# fresh /p' | play
printf '%s\0' "${pairs[@]}" | sed -z '/^# fresh /d' |
    { grep -zvFf <(sed -n 's/^fresh\( | [^:]*:\).*/\1/p' "$failures") || true; } | play
echo "$(wc -l <"$failures") of ${#pairs[@]} pairs fail"
[[ ! -s $failures ]]

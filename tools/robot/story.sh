#!/usr/bin/env bash
# story.sh ROBOT [DETOURS [SECONDS [DELAY]]]: plays a newcomer's story again and again, with each detour of story.txt (or those whose names
# match) 8 seconds later each time, or SECONDS. The server answers after 150 ms, or DELAY. See README.md.
set -euo pipefail
export robot=$1 delay=${4:-150} lines=$(dirname "$(realpath "$0")")/story.txt

steps_of() { sed -n "s/^$1: //p" "$lines" | sed 's/ ; /\n/g'; }

play_detour() { # SECONDS NAME
    local why
    why=$({ echo "crowd 0" && steps_of beginning && echo "pass $1" && steps_of "$2" && steps_of end; } |
        timeout 600 "$robot" --delay "$delay" /dev/stdin 2>&1 >/dev/null) && { echo ends && return; }
    why=$(sed -E '/^[0-9]{4}-/d' <<<"$why") # without the log
    # Not every detour can be made at any moment. But a `wait` of 100 seconds or more must succeed, and the log may have no error.
    local -r longWait=$'^/dev/stdin:[0-9]+: wait [^\n]* [0-9]{3}\n'
    [[ $why != /dev/stdin:* || $why =~ $longWait || $why == *"not announced"* ]] || { echo "left out" && return; }
    why=${why/$'\n    '/: }
    echo "after $1 s, $2: ${why#/dev/stdin:*: }"
}
export -f steps_of play_detour

played=$(sed -nE '/^(#|$|beginning:|end:)/d; s/: .*//p' "$lines" | { grep -E -- "${2:-}" || true; } | while read -r name; do
    for at in $(seq 1 "${3:-8}" 240); do printf '%s\0%s\0' "$at" "$name"; done
done | xargs -0 -r -n 2 -P "${JOBS:-$(nproc)}" bash -c 'play_detour "$@"' _)
made=$(grep -cv '^left out' <<<"$played" || true)
failures=$(grep '^after' <<<"$played" | sort -t, -k2 -V || true)
[[ -z $failures ]] || echo "$failures"
echo "$(grep -c . <<<"$failures" || true) of $made detours end his story"
((made)) && [[ -z $failures ]]

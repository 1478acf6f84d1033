#!/usr/bin/env bash
# cuts.sh ROBOT [SCRIPT[:NUMBER]…]: plays these journeys, or all, over and over, and each time the line breaks elsewhere. README.md tells more.
set -euo pipefail
export robot=$1
shift

# Behind which lines of a script the line breaks, or in which seconds.
numbers_of() {
    local last
    last=$(sed -n 's/^cut \([1-9]\)/\1/p' "$1")
    if [[ $last ]]; then seq "$last"
    else awk '/^(enter|wait dialog welcomedialog)/ { inGame = 1 } inGame && /^tap/ { print NR }' "$1"; fi
}

# Plays what it reads, and leaves the reason in `why`. Without a delay the first answer would come with the tap itself, before the line breaks.
comes_true() {
    why=$(timeout 600 "$robot" --delay 1 /dev/stdin 2>&1 >/dev/null) && return
    local status=$?
    why=$(sed -E '/^[0-9]{4}-/d; s|^/dev/stdin:[0-9]+:|   |' <<<"$why") # without the log
    why=${why:-    the robot has ended with $status}
    return 1
}

# After the loss the script goes on behind the tap. If that fails, the player taps again, or begins up to four taps before.
survives_tap() { # SCRIPT LINE, then what to do with the tap
    local first='' from
    for from in $(($2 + 1)) $(sed -n "1,$2{/^tap/=}" "$1" | tail -n 5 | tac); do
        # A notice that was lost isn't told again.
        comes_true < <(sed -e "$2$3" -e "$2q" "$1" && sed "1,$((from - 1))d" "$1" | sed '0,/^tap/{/^wait notice/d}') && return
        first=${first:-$why}
    done
    why=$first
    return 1
}

play_cut() { # SCRIPT:NUMBER
    local script=${1%:*} number=${1##*:} failed=0 why
    fails() { echo "$script:$number: $1"$'\n'"$why" && failed=1; }
    if grep -q '^cut [1-9]' "$script"; then
        comes_true < <(sed "s/^cut [1-9].*/cut $number/" "$script") || fails "the line breaks in that second"
    else
        survives_tap "$script" "$number" 'acut 0' || fails "$(sed -n "${number}p" "$script"): the answer is lost"
        survives_tap "$script" "$number" 's/^tap/unheard/' || fails "$(sed -n "${number}p" "$script"): the tap is lost"
    fi
    return $failed
}
export -f comes_true survives_tap play_cut

(($#)) || set -- tests/robot/cuts/to_level_20.txt sample/features/*/journeys/*.txt
for script in "$@"; do
    if [[ $script == *:* ]]; then echo "$script"
    else numbers_of "$script" | sed "s|^|$script:|"; fi
done | xargs -P "${JOBS:-$(nproc)}" -I{} bash -c 'play_cut "$1"' _ {}

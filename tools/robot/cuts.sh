#!/usr/bin/env bash
# cuts.sh ROBOT [SCRIPT[:NUMBER]…]: plays these journeys, or all, over and over. Each time the connection breaks at another step. See README.md.
set -euo pipefail
export robot=$1
shift

# After these taps a journey can't go on, for a good reason. Most open something that the server offers only once.
no_faults='
rings.txt: tap 1024 125 = the announcement comes once, and then the icon leads on to the rings
offline.txt: tap Offlinedialog2 53 = the jade offers itself once, and then waits in the bag
offline.txt: tap SpecItemUseTips "使用" = the same
offline.txt: tap SuperExpJade 11 = the same
opening.txt: tap KaiFuHuoDong 44#1 = the reward offers itself once, and then waits in the bag
worship.txt: tap MoBaiChengZhu 43 = the window closes, since nothing tells whether it was paid
demon_slaying.txt: tap ChuMoDialog 55 = the same
joining.txt: tap guild2Dialog "烟雨楼"/38 = the guild admits him meanwhile
joining.txt: tap guild2Dialog "已申请" = the same
joining.txt: tap alertdialog "确定" = the invitation comes once
team.txt: tap TeamDialog 55 = the same
firsthero.txt: tap HeroDialog 184 = the gold is gone by the time he is back
secondhero.txt: tap HeroDialog 598 = the hero is presented once
guide.txt: tap welcomedialog 2 = he is back on the first cell of his walk
settings.txt: tap alertdialog "确定" = his last choice is not sent if he leaves while the connection is lost
trial_tower.txt: tap ShiLianTaDialog 89 = the way back costs him the first place
trials.txt: tap KuaFuZhanChang 6 = a sign-up that nobody has heard ends after a minute
bag.txt: tap bag 112 = the summary comes once
bargains.txt: tap treasuredialog 143 = the same
privilege.txt: tap JingYingQuest 86 = the choice of the reward comes once, and then the NPC has it
privilege.txt: tap randomOverOneKey 16 = the window closes, since nothing tells whether it was paid
vip.txt: tap ZunGuiTeQuan 10 = the offer comes once, and then the window has it
vip.txt: tap TeQuanBuyTip 5 = the same
'

# Prints the lines of a script at which the connection is to break, or the seconds.
numbers_of() {
    local last
    last=$(sed -n 's/^cut \([1-9]\)/\1/p' "$1")
    if [[ $last ]]; then seq "$last"
    else no_faults=$no_faults awk -v name="${1##*/}" '/^(enter|wait dialog welcomedialog)/ { inGame = 1 }
        inGame && /^tap/ && !index(ENVIRON["no_faults"], "\n" name ": " $0 " = ") { print NR }' "$1"; fi
}

# Plays the script on its input; `why` then has the reason of a failure. Without a delay the tap would be answered before the connection breaks.
comes_true() {
    why=$(timeout 600 "$robot" --delay 1 /dev/stdin 2>&1 >/dev/null) && return
    local status=$?
    why=$(sed -E '/^[0-9]{4}-/d; s|^/dev/stdin:[0-9]+:|   |' <<<"$why") # without the log
    why=${why:-    the robot has ended with $status}
    return 1
}

# After the loss the script goes on with the step after the tap. If that fails, the player taps again, or begins up to four steps before.
survives_tap() { # SCRIPT LINE, then what to do with the tap
    local first='' from
    for from in $(($2 + 1)) $(sed -nE "1,$2{/^(tap|type|open|command)/=}" "$1" | tail -n 5 | tac); do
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
        comes_true < <(sed "s/^cut [1-9].*/cut $number/" "$script") || fails "the connection is lost in that second"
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
    else numbers_of "$script" | while read -r number; do echo "$script:$number"; done; fi
done | xargs -d '\n' -P "${JOBS:-$(nproc)}" -I{} bash -c 'play_cut "$1"' _ {}

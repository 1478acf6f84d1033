#!/usr/bin/env bash
# ./robot SCRIPT [--phone android|ios] [--server HOST:PORT] [--assets DIR] [--data DIR] [--cdn URL]: runs the client without a window, as the script says.
# ./robot --cuts [SCRIPT[:NUMBER]…]: plays these journeys, or all, over and over. Each time the connection breaks at another step.
# ./robot --orders [STATES [ORDERS]]: tests that an order works whatever the character has done before. Plays all pairs, or those that match.
# ./robot --story [DETOURS [SECONDS [DELAY]]]: tests that a newcomer's story reaches its end whatever he does. Plays all detours, or those that match.
caller=$PWD
source "$(dirname "$(realpath "$0")")/tools/setup.sh"
build release robot world >&2
case ${1:-} in --cuts | --orders | --story) exec "tools/robot/${1#--}.sh" build/release/tools/robot/robot "${@:2}" ;; esac
project=$PWD
cd "$caller"
exec "$project/build/release/tools/robot/robot" --assets "$project/build/world" "$@"

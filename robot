#!/usr/bin/env bash
# ./robot SCRIPT [--phone android|ios] [--server HOST:PORT] [--assets DIR] [--data DIR] [--cdn URL]: runs the client without a window, as the script says.
# ./robot --cuts [SCRIPT[:NUMBER]…]: plays these journeys, or all, over and over, and each time the line breaks elsewhere.
caller=$PWD
source "$(dirname "$0")/tools/setup.sh"
build release robot world >&2
[[ ${1:-} != --cuts ]] || exec tools/robot/cuts.sh build/release/tools/robot/robot "${@:2}"
project=$PWD
cd "$caller"
exec "$project/build/release/tools/robot/robot" --assets "$project/build/world" "$@"

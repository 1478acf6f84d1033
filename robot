#!/usr/bin/env bash
# ./robot SCRIPT [--phone android|ios] [--server HOST:PORT] [--assets DIR] [--data DIR] [--cdn URL]: runs the client without a window, as the script says.
caller=$PWD
source "$(dirname "$0")/tools/setup.sh"
build release robot world >&2
project=$PWD
cd "$caller"
exec "$project/build/release/tools/robot/robot" --assets "$project/build/world" "$@"

#!/usr/bin/env bash
# update.sh ROBOT SERVER FILELIST: plays tests/robot/update/ one after the other, each as a new start of the same installation.
set -euo pipefail
update=build/update
data=$(mktemp -d)
trap 'rm -rf "$data"' EXIT

export no_proxy=127.0.0.1,${no_proxy:-${NO_PROXY:-}}
coproc server { exec "$2" --port 0 --content $update/content; } # it ends when its input closes
read -r _ _ address _ web _ certificate <&"${server[0]}"
for script in tests/robot/update/*.txt; do
    "$1" "$script" --assets $update/package --data "$data" --server "$address" --web "$web" --trust "$certificate" \
        --update-key "$("$3" --key $update/key)"
done

#!/usr/bin/env bash
# starts.sh MORVANE: every start that cannot become a game says why and fails.
set -euo pipefail
game=$1
alone=$(mktemp -d)
trap 'rm -rf "$alone"' EXIT
cp "$game" "$alone/game"
unset DISPLAY WAYLAND_DISPLAY SDL_VIDEODRIVER
export MORVANE_LANG=en MORVANE_STORAGE=$alone/storage

refuses() {
    local why=$1 said
    shift
    if said=$(timeout 60 env "$@" 2>&1) || [[ $? == 124 || $said != *"$why"* ]]; then
        echo "expected \"$why\", and got: $said" >&2
        exit 1
    fi
}
refuses 'There is no display' "$game"
refuses 'needs OpenGL ES 3.0' SDL_VIDEODRIVER=offscreen SDL_VIDEO_EGL_DRIVER=/none "$game"
refuses 'The folder "content"' "$alone/game"
refuses 'and is game.example/' MORVANE_SERVER=game.example "$game"
refuses 'in the folder /proc/none' MORVANE_STORAGE=/proc/none "$game"
exec 9<"$alone/storage" && flock 9
refuses 'already running' "$game"

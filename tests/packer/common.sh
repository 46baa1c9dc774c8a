# Sourced by the scripts beside it: an empty project in a folder of its own, and the packer that their first argument names.
set -euo pipefail
packer=$1
cd "$(mktemp -d)"
trap 'rm -rf "$PWD"' EXIT
trap 'echo "$0:$LINENO: failed: $BASH_COMMAND" >&2' ERR

put() { mkdir -p "$(dirname "$1")" && printf '%b' "$2" >"$1"; }
guide=content/tables/guideData
texts_in() { tr -cs '[:print:]' , <"out/storage/assets/data/$1.zkd"; }

put content/palette.txt 'ink #000'
put content/templates/box.svg '<template fill="ink"><rect width="{w}" height="{h}" fill="{fill}"/></template>'

# Sourced by ./play, ./test, ./bench and .ci/run, which also calls these functions where bash ignores -e.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/../.." && pwd)

install_missing_packages()
{
    local wanted installed missing
    wanted=$(sed 's/#.*//' "$root/tools/setup/packages.txt" | xargs -n 1)
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' $wanted 2> /dev/null | sed -n 's/^installed //p')
    missing=$(comm -23 <(sort <<< "$wanted") <(sort <<< "$installed") | xargs)
    [[ -n $missing ]] || return 0

    local as_root=(env DEBIAN_FRONTEND=noninteractive) log
    if ((EUID != 0)); then
        command -v sudo > /dev/null || { echo "Please install as root: apt-get install $missing" >&2; return 1; }
        as_root=(sudo "${as_root[@]}")
    fi
    echo "Installing $missing" >&2
    log=$(mktemp)
    if ! { "${as_root[@]}" apt-get -o DPkg::Lock::Timeout=300 update \
        && "${as_root[@]}" apt-get -o DPkg::Lock::Timeout=300 install -y --no-install-recommends $missing; } \
        < /dev/null &> "$log"; then
        tail -n 20 "$log" >&2
        return 1
    fi
    rm "$log"
}

# build_in FOLDER TARGET...: the folders and their settings stand in CMakePresets.json.
build_in()
{
    local folder=$root/$1 quiet=()
    install_missing_packages || return
    [[ -f $folder/build.ninja ]] || cmake -S "$root" --preset "$1" > /dev/null || return
    [[ -t 2 ]] || quiet=(--quiet)
    flock "$folder" ninja -C "$folder" ${CI:+-k 0} "${quiet[@]}" "${@:2}" >&2
}

# What the commands in the root folder share. They read it in with that folder as the current one.

say() { printf '%s\n' "$*" >&2; }

# need NAME:PACKAGE...  A program or library, and the Debian package that brings it. What is missing is installed where that is possible.
need() {
    command -v dotnet > /dev/null || { say "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download"; exit 1; }
    [ "$(uname)" = Linux ] || return 0
    local thing packages=() libraries
    libraries=$(/sbin/ldconfig -p)
    for thing; do
        command -v "${thing%:*}" > /dev/null || [[ $libraries == *"${thing%:*} "* ]] || packages+=("${thing#*:}")
    done
    [ ${#packages[@]} = 0 ] && return
    local admin=()
    [ "$(id -u)" = 0 ] || admin=(sudo)
    if command -v apt-get > /dev/null && { [ "$(id -u)" = 0 ] || command -v sudo > /dev/null; }; then
        say "Installing ${packages[*]} ..."
        { "${admin[@]}" apt-get update -qq; "${admin[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qq -y --no-install-recommends "${packages[@]}"; } > /dev/null 2>&1 && return
    fi
    say "Please install what is missing here; Debian's packages are called ${packages[*]}."
    exit 1
}

need_drawing() { need libfontconfig.so.1:libfontconfig1; }

need_window() {
    need libfontconfig.so.1:libfontconfig1 libX11.so.6:libx11-6 libXext.so.6:libxext6 libXcursor.so.1:libxcursor1 libXi.so.6:libxi6 \
        libXfixes.so.3:libxfixes3 libXrandr.so.2:libxrandr2 libXss.so.1:libxss1 "$@"
}

# build [PROJECT]  With all analyzers, and silent when all is well.
build() { dotnet msbuild "$@" -restore -m -v:q -nologo -p:Configuration=Release; }

# virtual_display WIDTHxHEIGHT  Starts a display that nobody sees, for as long as the script runs.
virtual_display() {
    need Xvfb:xvfb
    local number
    number=$(mktemp)
    Xvfb -displayfd 3 -noreset -nolisten tcp -screen 0 "$1x24" 3> "$number" 2> /dev/null &
    server=$!
    trap 'kill $server 2> /dev/null' EXIT
    until [ -s "$number" ]; do
        kill -0 $server 2> /dev/null || { say "The virtual display (Xvfb) doesn't start."; exit 1; }
        sleep .05
    done
    DISPLAY=:$(cat "$number")
    export DISPLAY
    unset WAYLAND_DISPLAY
    rm "$number"
}

# Builds out/game/Windlings when its sources have changed: ahead of time where a C compiler is there, as that starts twice as fast.
build_game() {
    local changed publish
    changed=$(find src content Directory.* global.json \( -name bin -o -name obj -o -path src/Server \) -prune -o -type f -newer out/game/.built -print -quit 2> /dev/null || echo all)
    [ -e out/game/.built ] && [ -z "$changed" ] && return
    say "Building the game ..."
    publish=(dotnet publish src/App -c Release --use-current-runtime -o out/game -p:RunAnalyzers=false -v q --nologo -clp:ErrorsOnly)
    rm -rf out/game
    mkdir -p out
    touch out/.building         # what changes from now on is for the next time
    { command -v clang || command -v gcc; } > /dev/null && "${publish[@]}" -p:PublishAot=true > out/ahead-of-time.log 2>&1 || "${publish[@]}" >&2 || exit 1
    mv out/.building out/game/.built
}

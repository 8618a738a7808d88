# What the commands in the root folder share. They read it in with that folder as the current one.

export DOTNET_CLI_TELEMETRY_OPTOUT=1       # the SDK would report each build to its maker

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

# Builds out/game/Windlings when its sources have changed. out/game is a link to one of out/builds: a game that is running goes on
# reading its own, which stays for as long as the script that asked for it, or the game that this has become.
build_game() {
    game_is_current || (
        need_window
        mkdir -p out/builds
        await_turn
        game_is_current || publish_game
    ) || exit 1
    : 2> /dev/null > out/game/.used-by-$$ || true
}

# Every start passes here, so no program is called: that alone would take longer than the whole loop.
game_is_current() {
    local source IFS=$'\n'
    [ -f out/game/.sources ] || return
    for source in $(< out/game/.sources); do [[ ! $source -nt out/game/.built ]] || return; done
}

# One build at a time. The lock is a link that names its owner, since macOS has no flock; that of a dead owner doesn't count.
await_turn() {
    local owner told=
    until ln -s $$ out/builds/lock 2> /dev/null; do
        [ -w out/builds ] || { say "The game can't be built: out/builds is read-only."; exit 1; }
        owner=$(readlink out/builds/lock) || { sleep .3; continue; }
        if ! kill -0 "$owner" 2> /dev/null; then rm -f out/builds/lock; continue; fi
        [ -n "$told" ] || say "Waiting for another build of the game (process $owner) ..."
        told=yes
        sleep .3
    done
    trap 'rm -f out/builds/lock' EXIT
}

c_compiler() { command -v clang || command -v gcc; }

# Ahead of time where a C compiler is there, as that starts twice as fast.
publish_game() {
    local old new project publish compiler
    say "Building the game ..."
    for old in out/builds/game.*; do [ "$old" -ef out/game ] || is_used "$old" || rm -rf "$old"; done
    new=out/builds/game.$(date +%s).$$
    mkdir "$new" || exit 1
    for project in src/*/; do mkdir -p "$project"{bin,obj}; done        # made by the build, they would count as a change
    touch "$new/.built"         # what changes from now on is for the next time
    publish=(dotnet publish src/App -c Release --use-current-runtime -o "$new" -p:RunAnalyzers=false -v q --nologo -clp:ErrorsOnly)
    compiler=$(c_compiler) &&
        "${publish[@]}" -p:PublishAot=true -p:PackRelocations="$(packs_relocations "$compiler")" > out/ahead-of-time.log 2>&1 ||
        "${publish[@]}" >&2 || exit 1
    # Where the build can share the files of content (hard links), an edit reaches it by itself, and only their folders need watching.
    if cp -Rlf content "$new" 2> /dev/null; then sources -type d; else sources; fi > "$new/.sources" || exit 1
    [ -L out/game ] || rm -rf out/game
    ln -sfn "${new#out/}" out/game
}

# sources [TEST]  What the game is made of; of content only what passes find's TEST. A folder's time tells that a file came or went.
sources() {
    find src Directory.* global.json -type d \( -name bin -o -name obj -o -path src/Server \) -prune -o -print && find content "$@"
}

# packs_relocations COMPILER  Says true if a program that is linked so runs here: it takes binutils 2.38 and glibc 2.36.
packs_relocations() {
    { "$1" -x c - -fPIE -pie -Wl,--fatal-warnings,-z,pack-relative-relocs -o out/builds/probe <<< 'int main(void) { return 0; }' &&
        out/builds/probe; } 2> /dev/null && echo true || echo false
    rm -f out/builds/probe
}

is_used() {
    local mark
    for mark in "$1"/.used-by-*; do kill -0 "${mark##*-}" 2> /dev/null && return; done
    return 1
}

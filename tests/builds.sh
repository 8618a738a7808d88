#!/usr/bin/env bash
# When ./play builds the game and what becomes of the builds, tried in a small house of its own with a stand-in for the compiler.
. "$(dirname "$0")/../tools/setup.sh"
houses=$(mktemp -d)
trap 'rm -rf "$houses"' EXIT

need_window() { :; }
packs_relocations() { echo false; }
dotnet() {
    while [ "$1" != -o ]; do shift; done
    mkdir -p src/Game/obj && touch src/Game/obj/made
    [ ! -e broken ] && cp -R content "$2" && cat src/Game/*.cs > "$2/Windlings" && echo >> builds
}

# What each ./play is: a process of its own, which the lock and the marks can name.
export -f $(compgen -A function)
play() { bash -ec build_game 2> /dev/null; }

# Makes all that is there old, so that no case waits for a coarse clock.
time_passes() { find . ! -type l -exec touch -t 200001010000 {} +; }

builds() { [ "$(wc -l < builds)" -eq "$1" ]; }

# try NAME BEFORE CHANGE OUTCOME  Plays, changes something, and plays again.
try() {
    (
        cd "$(mktemp -d "$houses/XXXXXX")" && mkdir -p src/Game src/Server content/Levels || exit
        echo first | tee src/Game/Game.cs "src/Game/Two words.cs" src/Server/Server.cs content/Levels/1.xml Directory.Build.props > global.json
        eval "$2"
        play && time_passes && eval "$3" && play && eval "$4"
    ) || { echo "Failed: $1"; failed=yes; }
}

no_links='cp() { [[ $1 != *l* ]] && command cp "$@"; }; export -f cp'
edit='echo second > src/Game/Game.cs'
edit_level='echo second > content/Levels/1.xml'

try "nothing changed"             :           :                                             'builds 1'
try "the build's own folders"     play        :                                             'builds 1'
try "the server changed"          :           'touch src/Server/Server.cs'                  'builds 1'
try "a source was edited"         :           "$edit"                                       'grep -q second out/game/Windlings'
try "a name with a space"         :           'touch "src/Game/Two words.cs"'               'builds 2'
try "a source came"               :           'touch src/Game/New.cs'                       'builds 2'
try "a source went"               :           'rm "src/Game/Two words.cs"'                  'builds 2'
try "the settings changed"        :           'touch Directory.Build.props'                 'builds 2'
try "a level was edited"          :           "$edit_level"                                 'grep -q second out/game/content/Levels/1.xml'
try "... on a disk without links" "$no_links" "$edit_level"                                 'grep -q second out/game/content/Levels/1.xml'
try "a level was replaced"        :           'echo second > 1.xml; mv 1.xml content/Levels' 'grep -q second out/game/content/Levels/1.xml'
try "a failed build isn't kept"   :           "$edit; touch broken; ! play && rm broken"    'grep -q second out/game/Windlings'
try "two at once build once"      :           "$edit; play & play && wait \$!"              'builds 2'
try "a dead builder's lock"       :           "$edit; ln -s \$(bash -c 'echo \$\$') out/builds/lock" 'builds 2'

running='own=out/$(readlink out/game); touch $own/.used-by-$$; rm content/Levels/1.xml; play; time_passes'
try "a running game keeps its own" : "$running; $edit" 'builds 3 && [ -f $own/content/Levels/1.xml ]'

[ -z "$failed" ]

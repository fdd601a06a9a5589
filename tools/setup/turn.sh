# What installs, builds or packs includes this: when two are started at once, the second waits for the first and all that
# it has begun. What an earlier one left in disorder is put right before.

# For what only root may do: need_root "what for" "what he would type when sudo doesn't do"
is_root() { [ "$UID" = 0 ] || sudo -n true 2>/dev/null; } # or may become it without a question
need_root() {
    export SUDO_PROMPT="Your password, to $1: "
    is_root || { command -v sudo && sudo -v; } >/dev/null || {
        printf 'Please run this once as root, and then start again:\n%s\n' "$2" >&2
        exit 1
    }
}

# Writes everything to the disk in the background. By the time that is done, another turn may have begun.
end_turn() {
    [ -n "${turn-}" ] || return 0 # it is that of whoever has started this
    { sync && [ "$(readlink build/unfinished)" = "$mark" ] && rm build/unfinished; } {turn}>&- >/dev/null 2>&1 &
}

if [ -z "${HAS_TURN-}" ]; then
    export PATH=/usr/bin:$PATH # what Debian installs, before an older Node.js from elsewhere
    # Compilers ask for memory all the time. On a virtual machine, large pages and large steps spare them a quarter of their work.
    export GLIBC_TUNABLES=glibc.malloc.top_pad=67108864:glibc.malloc.hugetlb=1
    [ -w . ] || { echo "Nothing can be written to $PWD: copy the game to your home folder, and start it there." >&2; exit 1; }
    [[ $PWD != *[\"\#\;\\]* ]] || { echo "The game can't be built in $PWD: take the letters \" # ; \\ out of the folder's name." >&2; exit 1; }
    mkdir -p build
    if [ "$UID" != 0 ] && [ -n "$(find build tools/pack -maxdepth 2 -user root -print -quit)" ]; then # after a start with sudo
        need_root "take back what a start with sudo left to root" "chown -R $UID ${PWD@Q}/build ${PWD@Q}/tools/pack"
        sudo chown -R "$UID" build tools/pack
    fi
    exec {turn}>>build/turn
    flock --nonblock "$turn" || { say "Something else is being installed or built here. This goes on after it."; flock "$turn"; }
    export HAS_TURN=yes

    # When the machine stops without warning, the files that came last are empty or cut off: all is made anew then. The mark
    # of a turn that has not ended is a link, for which there is room on a full disk, too.
    boot=$(</proc/sys/kernel/random/boot_id)
    mark="$boot $$"
    last=$(readlink build/unfinished || true)
    [[ ${last:-$boot} = "$boot"* ]] || rm -rf build/{content,dev,release,sanitize,threads} tools/pack/node_modules
    ln -sfn "$mark" build/unfinished
    trap end_turn EXIT
fi

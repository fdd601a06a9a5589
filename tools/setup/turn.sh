# What installs, builds or packs includes this: when two are started at once, the second waits for the first and all that
# it has begun.
if [ -z "${HAS_TURN-}" ]; then
    mkdir -p build
    exec {turn}>>build/turn
    flock --nonblock "$turn" || { say "Something else is being installed or built here. This goes on after it."; flock "$turn"; }
    export HAS_TURN=yes
fi

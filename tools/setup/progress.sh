# How far long work is, on one line for all that goes on at the same time. Who starts the work calls show_progress and, at
# its end, end_progress; each script that does a part of it tells: tell 45 "building the game". Without a terminal, a line
# comes for each quarter.

tell() { [ -z "${PROGRESS_FD-}" ] || echo "$1 $2" >&"$PROGRESS_FD"; }

# A sentence that stays: say "This goes on later."
say() { if [ -n "${PROGRESS_FD-}" ]; then tell - "$1"; else echo "$1" >&2; fi; }

show_progress() {
    exec {PROGRESS_FD}> >(draw_progress)
    export PROGRESS_FD
    progress=$!
}

end_progress() {
    [ -n "${PROGRESS_FD-}" ] || return 0
    exec {PROGRESS_FD}>&-
    unset PROGRESS_FD
    wait "$progress" 2>/dev/null || true
}

draw_progress() {
    local percent what seconds part line clear=
    trap '' INT # it ends with those that tell it something
    [ ! -t 1 ] || clear=$'\r\e[K'
    local -A percents=() quarters=() began=()
    local -a parts=()
    while read -r percent what; do
        if [ "$percent" = - ]; then
            echo "$clear$what"
            continue
        fi
        [ "${percents[$what]-}" != "$percent" ] || continue
        [ -n "${percents[$what]-}" ] || { parts+=("$what"); began[$what]=$SECONDS; }
        percents[$what]=$percent
        # An update that compiles or draws all anew takes as long as the first start. When it takes more than a minute, the
        # player is told.
        seconds=$((SECONDS - ${began[$what]}))
        if [ -z "${warned-}" ] && ((seconds >= 10 && seconds * (100 - percent) > 60 * percent)); then
            warned=yes
            echo "${clear}This takes a few minutes."
        fi
        if [ ! -t 1 ]; then
            [ "${quarters[$what]-}" = $((percent / 25)) ] || echo "$what: $percent %"
            quarters[$what]=$((percent / 25))
            continue
        fi
        line=
        for part in "${parts[@]}"; do
            [ "${percents[$part]}" = 100 ] || line+="${line:+, }$part ${percents[$part]} %"
        done
        printf '\r%s\e[K' "${line^}"
    done
    printf %s "$clear"
}

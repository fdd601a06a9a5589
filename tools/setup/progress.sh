# How far long work is, on one line for all that goes on at the same time. Who starts the work calls show_progress and, at
# its end, end_progress; each script that does a part of it tells: tell 45 "building the game". Without a terminal, a line
# comes for each quarter.

tell() { [ -z "${PROGRESS_FD-}" ] || echo "$*" >&"$PROGRESS_FD"; }

show_progress() {
    exec {PROGRESS_FD}> >(draw_progress)
    export PROGRESS_FD
    progress=$!
}

end_progress() {
    exec {PROGRESS_FD}>&-
    unset PROGRESS_FD
    wait "$progress" || true
}

draw_progress() {
    local percent what part line
    local -A percents=() quarters=()
    local -a parts=()
    while read -r percent what; do
        [ "${percents[$what]-}" != "$percent" ] || continue
        [ -n "${percents[$what]-}" ] || parts+=("$what")
        percents[$what]=$percent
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
    [ ! -t 1 ] || printf '\r\e[K'
}

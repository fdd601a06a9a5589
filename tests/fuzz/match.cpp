// The battle server is no part of the game, so it comes along here.
#include "battle/Match.cpp"
#include "battle/Packet.cpp"

static void Expect(bool holds) {
    if (!holds) __builtin_trap();
}

// Each line is sent by one of two players, as its first letter says. What they get is sound, and a match ends once.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    int ends = 0;
    const auto hear = [&](const Packet& packet) {
        Expect(packet.begin().key() == "command");
        Expect(Packet::accept(Packets::ToText(packet)));
        ends += packet["command"] == "end";
    };
    const Match::Stakes stakes = {[] {}, [](auto) { return std::array<Packet, 2>(); }};
    Match match({Match::Player{"one", 1000, hear}, Match::Player{"other", 1000, hear}}, stakes,
        {.loading = 50, .opening = 50, .battle = 50, .timeUp = 5, .leaving = 1, .closing = 10}, 0);
    double now = 0;
    std::string_view text(reinterpret_cast<const char*>(data), size);
    while (!text.empty()) {
        std::string line(text.substr(0, text.find('\n')));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        match.Tick(++now);
        if (line.empty()) continue;
        const int player = line[0] & 1;
        line.erase(0, 1);
        if (line == "leave") match.Leave(player);
        if (const auto packet = Packets::Read(line)) match.Receive(player, *packet);
    }
    Expect(ends <= 2);
    return 0;
}

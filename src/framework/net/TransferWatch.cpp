/*
 * Measures how long a transfer's progress hasn't grown, and keeps its log lines at least a second
 * apart; Begin has to come first for each transfer.
 */
#include "framework/net/TransferWatch.h"
#include "framework/log/Log.h"

namespace Kesh {

void TransferWatch::Begin() {
    last = 0;
    // Both start at now, so a transfer that never grows is timed from its beginning.
    growTime = logTime = Clock::RealSeconds();
}

bool TransferWatch::HasGrown(float progress) {
    if (progress <= last) return false;
    last = progress;
    growTime = Clock::RealSeconds();
    return true;
}

double TransferWatch::Stalled() const {
    return (Clock::RealSeconds() - growTime) * 1000;
}

bool TransferWatch::IsTimeToTell() {
    if (Clock::RealSeconds() - logTime < 1) return false;
    logTime = Clock::RealSeconds();
    return true;
}

void TransferWatch::Tell() {
    if (IsTimeToTell()) Log::Info("progress:{0} waittime:{1:0.00}", last, Stalled() / 1000);
}

} // namespace Kesh

#include "engine/text/LineBreaks.h"
#include "engine/core/Report.h"

#include <memory>
#include <unicode/brkiter.h>

std::vector<size_t> FindLineBreaks(std::string_view text) {
    UErrorCode status = U_ZERO_ERROR;
    thread_local const std::unique_ptr<icu::BreakIterator> breaks(
        icu::BreakIterator::createLineInstance(icu::Locale("ja@lb=strict"), status));
    if (!breaks) throw FatalError("the rules for Japanese line breaks are missing");

    UText bytes = UTEXT_INITIALIZER;
    utext_openUTF8(&bytes, text.data(), int64_t(text.size()), &status);
    breaks->setText(&bytes, status);
    utext_close(&bytes);
    std::vector<size_t> places;
    if (U_FAILURE(status)) return places;
    for (int at = breaks->next(); at != icu::BreakIterator::DONE; at = breaks->next()) places.push_back(size_t(at));
    return places;
}

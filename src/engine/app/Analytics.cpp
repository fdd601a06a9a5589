/*
 * Turns each note of use into one line of text for Report::Plain and keeps nothing between calls,
 * so they can come in any order.
 */
#include "engine/app/Analytics.h"
#include "engine/core/Report.h"
#include "engine/data/Format.h"

// Without a value the line ends in 0, as in "analytics: event shop/open 0".
void Analytics::Event(std::string_view category, std::string_view name, int64_t value) {
    Report::Plain(Format("analytics: event {0}/{1} {2}", category, name, value));
}
void Analytics::Action(std::string_view name) {
    Report::Plain(Format("analytics: action {0}", name));
}
void Analytics::Purchase(std::string_view productId, double price, std::string_view currency) {
    Report::Plain(Format("analytics: purchase {0} {1} {2}", productId, price, currency));
}
void Analytics::Spending(std::string_view category, std::string_view name, int64_t value) {
    Report::Plain(Format("analytics: spending {0}/{1} {2}", category, name, value));
}

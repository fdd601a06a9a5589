/*
 * Holds the reply to a payment age check: a status, a date as text and two monthly numbers.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"

namespace Game {

struct PaymentAgeCheckResponse : ServerApiResponseBase {
    int status = 0;
    std::string monthly_age_date;
    int monthly_payment_point = 0, monthly_payment_limit = 0;
    FIELDS(ServerApiResponseBase, status, monthly_age_date, monthly_payment_point, monthly_payment_limit)
};

} // namespace Game

/*
 * Shows the proceeds of a sale beside the gold owned.
 */
#include "units/enhance/window/SellMoneyView.h"
#include "framework/log/Log.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void SellMoneyView::Show(int sellMoney) const {
    constexpr int goldMax = 9'999'999;
    const int gold = UserDataManager::Get()->userInfoData->userGold;
    Kesh::Log::Info("所持金:{0} 売却合計:{1}", gold, sellMoney);
    window->SetMoney(sellMoney, gold, true, "売却で得られるゴールド");
    // Reaching the limit exactly is fine: 9,999,000 and 999 give no warning, 9,999,000 and 1,000
    // do.
    warning->SetActive(gold + sellMoney > goldMax);
}

} // namespace Game

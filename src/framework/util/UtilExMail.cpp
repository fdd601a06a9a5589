/*
 * Opens the device's mail program with a subject and a body already filled in. The two public
 * calls differ in their form and in the label of the account; OpenMail adds the account, system,
 * app version and device, and hands everything over as one mailto address.
 */
#include "engine/app/Device.h"
#include "engine/app/Settings.h"
#include "engine/data/TextTools.h"
#include "framework/util/UtilEx.h"

namespace Kesh {

static Setting<std::string> supportAddress(
    "support-address", "support@gloamrift.example", "where players write to when they need help");

// Ends with what the support must know of the player and the device.
static void OpenMail(
    const std::string& subject, std::string body, std::string_view accountLabel, std::string_view account) {
    // The Japanese line asks the player to leave what follows in place, so the details come after
    // it and below his own text.
    body += "====================\n"
            "以下は削除せずにそのままお送りください。\n\n";
    body += Format("{0} {1}\n", accountLabel, account);
    body += Format("[OS] {0}\n[App_ver] {1}\n[device] {2}\n\n", Device::SystemName(),
        UtilEx::AndroidVersion::GetVersionCode(), Device::Model());
    // Subject and body are escaped because a "&" or a line break in them would otherwise cut the
    // address short.
    Device::OpenAddress("mailto:" + *supportAddress + "?subject=" + TextTools::EscapeData(subject) +
                        "&body=" + TextTools::EscapeData(body));
}

void UtilEx::OpenMailer(std::string_view account) {
    OpenMail("【Gloamrift】お問い合わせ",
        "こちらにお問い合わせ内容をご記入ください。\n\n"
        "■問題が発生した日時\n\n"
        "■どのような操作を行った際に、どのような事象が発生したのか\n\n"
        "■エラーが表示された場合、正確なエラー文言\n\n"
        "■お問い合わせ内容\n\n"
        "※可能でしたら問題が発生した際の画面キャプチャーの添付もお願いします\n\n",
        "[お問い合わせID]", account);
}

void UtilEx::OpenRefundMailer(std::string_view account) {
    OpenMail("【Gloamrift】払戻し受付",
        "こちらに必要事項をご記入ください\n\n"
        "■氏名：\n\n"
        "■返信用メールアドレス：\n\n"
        "■日本国内銀行口座情報\n"
        "金融機関名：\n\n"
        "支店名：\n\n"
        "支店コード：\n\n"
        "口座種別：\n\n"
        "口座番号：\n\n"
        "口座名義（漢字）：\n\n"
        "口座名義（カタカナ）：\n\n",
        "[ユーザID]", account);
}

} // namespace Kesh

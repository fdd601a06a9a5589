/*
 * Plays the platform's store inside the game. Call picks a handler by name, the handler fills one
 * Answer, and Send posts it to the scene object as a later message. A purchase goes a longer way:
 * Purchase asks the player, and a yes that meets no fault leads to Sell, which signs the sale and
 * records it through StoreFiles. The record on the disk is the state that the calls share: it
 * makes a product count as purchased, in later runs too, until Consume takes it out. The fault
 * setting decides which of these steps goes wrong.
 */
#include "engine/store/SimulatedStore.h"
#include "engine/app/Device.h"
#include "engine/app/Settings.h"
#include "engine/core/Background.h"
#include "engine/crypto/Base64.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/files/Resources.h"
#include "engine/files/TextFile.h"
#include "engine/scene/Scenes.h"
#include "engine/store/StoreFiles.h"
#include "engine/time/Clock.h"

#include <sstream>

// An unknown name gives false and leaves the fault as it was.
static bool ReadSetting(std::string_view text, StoreFault& fault) {
    const auto named = EnumFromName<StoreFault>(text);
    fault = named.value_or(fault);
    return named.has_value();
}
static Setting<StoreFault> fault("store-fault", StoreFault::none,
    "what goes wrong in the pretend store: setup, inventory, purchase, signature, consume, memory or stop");

// One record for all answers: each reader takes what belongs to its event.
struct SimulatedStore::Answer {
    std::string eventName;
    bool success = true;
    std::string message;
    std::vector<StoreProduct> products;
    // Tells how a purchase ended: 0 is a sale, the others are in ResultCode. A refused purchase
    // leaves success at true, so its reader must look here.
    int resultCode = 0;
    std::string sku;
    StoreProduct product;
    FIELDS(NoBase, eventName, success, message, products, resultCode, sku, product)
};
namespace {
enum ResultCode : int { cancelled = 100, wrongSignature = 200, failed = 300 };

struct Message {
    std::string eventName, body;
    FIELDS(NoBase, eventName, body)
};
struct Catalogue {
    std::vector<StoreProduct> products;
    FIELDS(NoBase, products)
};
struct SignedPurchase { // a text of its own: its signature is for these very letters
    std::string packageName = "gloamrift", productId;
    int64_t purchaseTime = 0;
    int purchaseState = 0;
    std::string developerPayload, purchaseToken, orderId;
    FIELDS(NoBase, packageName, productId, purchaseTime, purchaseState, developerPayload, purchaseToken, orderId)
};

std::optional<StoreProduct> FindProduct(const std::string& id) {
    const auto file = Resources::Load<TextFile>("Store/Products");
    for (auto& product : FromJson<Catalogue>(file->text).products) {
        if (product.sku != id) continue;
        // A recorded sale goes before the catalogue's entry, as it carries the purchased flag and
        // the signed purchase. The catalogue is still asked first: a sale whose product is no
        // longer listed there isn't found.
        for (auto& sale : StoreFiles::Sales())
            if (sale.sku == id) return sale;
        return product;
    }
    return std::nullopt;
}
} // namespace

void SimulatedStore::Call(std::string_view method, const std::vector<std::string>& texts) {
    // With too few texts, at() throws std::out_of_range before the handler starts.
    if (method == "startSetup") return StartSetup(texts.at(0));
    if (method == "queryInventory") return QueryInventory(texts.at(0));
    if (method == "purchase") return Purchase(texts.at(0), texts.at(1));
    if (method == "consume") return Consume(texts.at(0));
    if (method == "dispose") return Dispose();
    throw FatalError("The store has no method " + std::string(method));
}

void SimulatedStore::Send(const Answer& answer) {
    // The body is JSON kept as a string within JSON, so the receiver parses twice: the message
    // first, then its body.
    const std::string text = ToJson(Message{answer.eventName, ToJson(answer)});
    // Takes copies and the shared flag, not the store itself, which may be gone when the message
    // is due. After Dispose the flag is false and the message is dropped.
    Background::Run([] {},
        [isOpen = _isOpen, object = _object, method = _method, text] {
            if (*isOpen) Scenes::Find(object)->SendMessage(method, text);
        });
}

// The destructor comes here as well, so this may run twice. Nothing sets the flag to true again: a
// call made afterwards still does its work, but its answer is dropped.
void SimulatedStore::Dispose() {
    *_isOpen = false;
    if (_question) _question->Object()->Destroy();
}

void SimulatedStore::StartSetup(const std::string& key) {
    // The key is compared with this one text only; any other passes.
    const bool isReady = *fault != StoreFault::setup && key != "APIKEY_IS_NULL";
    Send({.eventName = "startSetupResult", .success = isReady, .message = isReady ? "" : "The store can't be reached"});
}

// Ids that the catalogue lacks are left out without an error: "a,b,c" with no b there gives a and
// c, in this order. A product not consumed yet comes with its signed purchase, which is how a game
// finds what it had paid for before a restart.
void SimulatedStore::QueryInventory(const std::string& ids) {
    Answer answer{.eventName = "queryInventoryResult"};
    answer.success = *fault != StoreFault::inventory;
    std::istringstream list(ids);
    for (std::string id; std::getline(list, id, ',');)
        if (auto product = FindProduct(id)) answer.products.push_back(*product);
    Send(answer);
}

void SimulatedStore::Purchase(const std::string& id, const std::string& payload) {
    const auto refuse = [this, id](int code, const char* reason) {
        Send({.eventName = "purchaseResult", .message = reason, .resultCode = code, .sku = id});
    };
    const auto product = FindProduct(id);
    if (!product) return refuse(failed, "There is no such product");
    // A product can be sold again only after Consume has removed its record.
    if (product->purchased) return refuse(failed, "Its last purchase has not been consumed");
    if (_question) _question->Object()->Destroy();
    // Copies the product and the payload, as the player answers long after this call has returned.
    // The faults are looked at after the yes, so the question is shown with them, too.
    _question = StoreQuestion::Ask(*product, Action(this, [=, this](bool yes) {
        if (!yes) return refuse(cancelled, "The player said no");
        if (*fault == StoreFault::purchase) return refuse(failed, "The payment failed");
        if (*fault == StoreFault::signature) return refuse(wrongSignature, "The signature is wrong");
        Sell(*product, payload);
    }));
}

void SimulatedStore::Sell(StoreProduct product, const std::string& payload) {
    const auto now = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::Now().time_since_epoch()).count();
    const SignedPurchase purchase{.productId = product.sku,
        .purchaseTime = now,
        .developerPayload = payload,
        .purchaseToken = SecureRandom::Uuid(),
        .orderId = SecureRandom::Uuid()};
    // This one string is both signed and handed over as originalJson. Writing the JSON a second
    // time could change a letter, and the signature would no longer fit.
    const std::string text = ToJson(purchase);
    product.purchased = true;
    product.purchaseInfo = {.developerPayload = payload,
        .orderId = purchase.orderId,
        .signature = Base64::Encode(StoreFiles::Key().Sign(text)),
        .token = purchase.purchaseToken,
        .itemType = "inapp",
        .packageName = purchase.packageName,
        .purchaseTime = now,
        .originalJson = text};
    // The sale is recorded before anything is answered. If the game ends in between, as with the
    // stop fault, no message goes out, but the next inventory still tells of the purchase.
    auto sales = StoreFiles::Sales();
    sales.push_back(product);
    StoreFiles::SetSales(sales);
    if (*fault == StoreFault::stop) return Device::Quit();
    Send({.eventName = "purchaseResult", .sku = product.sku, .product = product});
}

void SimulatedStore::Consume(const std::string& id) {
    const bool isConsumed = *fault != StoreFault::consume;
    // The consume fault reports a failure and keeps the record. The memory fault reports success
    // and keeps it all the same, so the next purchase of this product is refused.
    if (isConsumed && *fault != StoreFault::memory) {
        auto sales = StoreFiles::Sales();
        std::erase_if(sales, [&](auto& sale) { return sale.sku == id; });
        StoreFiles::SetSales(sales);
    }
    Send({.eventName = "consumeResult", .success = isConsumed, .sku = id});
}

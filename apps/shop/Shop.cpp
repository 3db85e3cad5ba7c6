/*
 * Answers HTTP requests by looking up a product and reading or changing the journal of payments.
 * Answer() picks a handler by the path, and the handlers take prices from the shop's own table,
 * never from the request. One mutex is locked by the public methods, so the private ones run while
 * it is held and must not lock it again. Amounts are hundredths of the currency, except with RUB,
 * where they are whole units.
 */
#include "Shop.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"
#include "base/json/JsonExtensions.h"
#include "base/text/Words.h"
#include "server/LogText.h"

using base::JsonWriter;
using server::Product;

namespace {

// Returns an empty string for a missing field.
std::string Get(const std::map<std::string, std::string>& fields, const std::string& name) {
    const auto found = fields.find(name);
    return found == fields.end() ? "" : found->second;
}

// Falls back to English for a language without a title. If the product has no English title
// either, at() throws.
std::string TitleOf(const Product& ware, const std::string& language) {
    const auto title = ware.titles.find(language);
    return title == ware.titles.end() ? ware.titles.at("en") : title->second;
}

// Gives an object such as {"error":"ProductUnavailable"}. It is sent in the same way as a success,
// so a client has to look for the member "error".
std::string Refuse(std::string_view reason) {
    JsonWriter writer;
    WriteObject(writer, [&] { WriteProperty(writer, "error", reason); });
    return writer.ToString();
}

// Covers text between tags and attribute values in double quotes, which is where the page puts it.
// Apostrophes stay as they are, so a value must not be placed in single quotes.
std::string EscapeHtml(std::string_view text) {
    std::string escaped;
    for (const char letter : text) {
        switch (letter) {
            case '<':
                escaped += "&lt;";
                break;
            case '&':
                escaped += "&amp;";
                break;
            case '"':
                escaped += "&quot;";
                break;
            default:
                escaped += letter;
        }
    }
    return escaped;
}

// Prices in roubles are whole numbers.
std::string WritePrice(const Journal::Entry& entry) {
    // The currency of the entry decides, not that of the shop, because the journal may hold
    // payments from a run with another currency.
    if (entry.currency == "RUB") return fmt::format("{} RUB", entry.cents);
    // The two digits keep a leading zero: 1205 cents in EUR become 12.05 EUR.
    return fmt::format("{}.{:02} {}", entry.cents / 100, entry.cents % 100, entry.currency);
}

void LogPayment(const Journal::Entry& entry) {
    base::LogInfo(fmt::format("payment {}: {} paid {} for {}", entry.number, server::LogWord(entry.account),
                              WritePrice(entry), entry.product));
}

// This is a format string, so the braces of the styles are doubled. The title appears twice, which
// named arguments allow. The values are inserted unchanged and must already be HTML.
constexpr const char* page =
    R"(<!doctype html><html lang="{language}"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>{title}</title>
<style>body{{font:1.3rem sans-serif;text-align:center;margin:20vh 1rem;background:#f4efe4;color:#3b2a18}}
button{{font:inherit;padding:.8rem 3rem;border:0;border-radius:.8rem;background:#4b9d3a;color:#fff}}</style>
<h1>{title}</h1><p>{price}</p>{rest}</html>)";

}  // namespace

Shop::Shop(const std::string& file, std::string currency, server::Shop store)
    : journal(file), currency(std::move(currency)), store(std::move(store)) {}

void Shop::SetAddress(std::string_view address) {
    const std::scoped_lock lock(mutex);
    journal.SetAddress(address);
}

// A product without a positive price counts as one that doesn't exist, so callers need only the
// test for null.
const Product* Shop::FindWare(std::string_view id) const {
    const Product* const ware = store.Find(id);
    return ware && ware->cents > 0 ? ware : nullptr;
}

// For 499 this gives 499 ₽ with RUB, 4.99 € with EUR and 4.99 USD with USD.
std::string Shop::PriceOf(const Product& ware) const {
    if (currency == "RUB") return fmt::format("{} ₽", ware.cents);
    const std::string amount = fmt::format("{}.{:02}", ware.cents / 100, ware.cents % 100);
    return currency == "EUR" ? amount + " €" : fmt::format("{} {}", amount, currency);
}

// Only the account is taken from the request. The number stays 0 until the journal has stored the
// payment and assigned one.
Journal::Entry Shop::MakeEntry(const Fields& fields, const Product& ware) const {
    return {.account = Get(fields, "account"), .product = ware.id, .cents = ware.cents, .currency = currency};
}

HttpServer::Reply Shop::Answer(const HttpServer::Request& request) {
    // Held for the whole request, because the main thread uses the same journal through List() and
    // SetAddress().
    const std::scoped_lock lock(mutex);
    const auto json = [](std::string text) {
        return HttpServer::Reply{.body = std::move(text), .type = "application/json"};
    };
    if (request.path == "/products") return json(TellProducts(request.fields));
    if (request.path == "/pay") return json(Pay(request.fields));
    if (request.path == "/confirm") return json(Confirm(request.fields));
    if (request.path == "/page") return ShowPage(request.fields);
    return {.body = "There is nothing here", .status = 404};
}

std::string Shop::TellProducts(const Fields& fields) {
    const std::string wanted = Get(fields, "products"), language = Get(fields, "language");
    JsonWriter writer;
    WriteObject(writer, [&] {
        WriteProperty(writer, "currency", currency);
        WriteArray(writer, "products", [&] {
            // Cut() takes the next name off the rest, which is what ends the loop, so the step of
            // the loop is empty and continue can't repeat a product.
            for (std::string_view rest = wanted; !rest.empty();) {
                const Product* const ware = FindWare(base::Cut(rest, ','));
                // An unknown product is left out of the reply, and the others are still told.
                if (!ware) continue;
                WriteObject(writer, [&] {
                    WriteProperty(writer, "id", ware->id);
                    WriteProperty(writer, "title", TitleOf(*ware, language));
                    WriteProperty(writer, "text", PriceOf(*ware));
                    // A number to calculate with, next to the text for display: 499 is told as
                    // 4.99, but with RUB as 499.
                    WriteProperty(writer, "price", currency == "RUB" ? ware->cents : ware->cents / 100.0);
                });
            }
        });
        WriteArray(writer, "pending", [&] {
            for (const Journal::Entry& entry : journal.Unconfirmed(Get(fields, "account")))
                WriteObject(writer, [&] {
                    WriteProperty(writer, "id", entry.product);
                    // The number is written as a string, as in Pay(), so a payment has the same
                    // transaction in both replies.
                    WriteProperty(writer, "transaction", std::to_string(entry.number));
                });
        });
    });
    return writer.ToString();
}

std::string Shop::Pay(const Fields& fields) {
    const Product* const ware = FindWare(Get(fields, "product"));
    // A payment without an account could never be assigned to a player, so it is refused before
    // the journal is touched.
    if (!ware || Get(fields, "account").empty()) return Refuse("ProductUnavailable");
    const auto entry = journal.Pay(MakeEntry(fields, *ware));
    // The earlier payment for this product has to be confirmed through /confirm before the account
    // can buy it again.
    if (!entry) return Refuse("ExistingPurchasePending");
    LogPayment(*entry);
    JsonWriter writer;
    WriteObject(writer, [&] { WriteProperty(writer, "transaction", std::to_string(entry->number)); });
    return writer.ToString();
}

std::string Shop::Confirm(const Fields& fields) {
    for (const int64_t number : journal.Confirm(Get(fields, "account"), Get(fields, "product")))
        base::LogInfo(fmt::format("payment {} confirmed", number));
    // The reply is the same whether or not anything was confirmed, so a client that lost it can
    // repeat the request.
    return "{}";
}

HttpServer::Reply Shop::ShowPage(const Fields& fields) {
    const Product* const ware = FindWare(Get(fields, "product"));
    const std::string order = Get(fields, "order");
    if (!ware || order.empty() || Get(fields, "account").empty())
        return {.body = "There is no such order", .status = 404};
    // If the form is sent twice, PayOrder() returns nothing the second time, and the payment is
    // neither stored nor logged again.
    if (fields.contains("pay"))
        if (const auto entry = journal.PayOrder(MakeEntry(fields, *ware), order)) LogPayment(*entry);

    const bool isRussian = currency == "RUB";
    std::string rest;
    // Asked after the payment, so the reply to the button already shows the order as paid. So does
    // any later visit.
    if (journal.IsOrderPaid(order)) {
        rest = isRussian ? "<p>Оплачено. Вернитесь в игру.</p>" : "<p>Paid. Go back to the game.</p>";
    } else {
        // The hidden fields carry the request over to the posted form, which needs all three to
        // find the order again. Their values come from outside and are escaped.
        for (const char* const name : {"account", "product", "order"})
            rest += fmt::format(R"(<input type="hidden" name="{}" value="{}">)", name,
                                EscapeHtml(Get(fields, name)));
        // The old text is formatted into the new one before the assignment replaces it, so the
        // fields end up inside the form.
        rest = fmt::format(
            R"(<form method="post" action="/page">{}<button name="pay" value="1">{}</button></form>)", rest,
            isRussian ? "Оплатить" : "Pay");
    }
    return {.body = fmt::format(page, fmt::arg("language", isRussian ? "ru" : "en"),
                                fmt::arg("title", EscapeHtml(TitleOf(*ware, isRussian ? "ru" : "en"))),
                                fmt::arg("price", PriceOf(*ware)), fmt::arg("rest", rest)),
            .type = "text/html; charset=utf-8"};
}

std::string Shop::List() {
    // The lock ends with the return, so a caller can print the text without holding up requests.
    const std::scoped_lock lock(mutex);
    std::string text;
    for (const Journal::Entry& entry : journal.All())
        text += fmt::format("payment {}: {} paid {} for {}{}\n", entry.number, server::LogWord(entry.account),
                            WritePrice(entry), entry.product, entry.isConfirmed ? ", confirmed" : "");
    return text;
}

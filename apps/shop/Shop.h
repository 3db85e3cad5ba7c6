#pragma once

#include <mutex>
#include <string>

#include "HttpServer.h"
#include "Journal.h"
#include "server/Tables.h"

// Replaces the phone's store and the web pages for payments. Clients and browsers use HTTP; all replies
// except the pages are JSON:
//     /products  account, products, language     prices, and the account's unconfirmed payments
//     /pay       account, product                the number of the payment, or an error
//     /confirm   account, product                confirms that the goods have arrived
//     /page      account, product, order         a page to pay the order; the field "pay" pays it
class Shop {
public:
    Shop(const std::string& journal, std::string currency, server::Shop store);

    HttpServer::Reply Answer(const HttpServer::Request& request);
    void SetAddress(std::string_view address);
    // Returns a line for each payment.
    std::string List();

private:
    using Fields = std::map<std::string, std::string>;

    std::string TellProducts(const Fields& fields);
    std::string Pay(const Fields& fields);
    std::string Confirm(const Fields& fields);
    HttpServer::Reply ShowPage(const Fields& fields);

    Journal::Entry MakeEntry(const Fields& fields, const server::Product& ware) const;
    const server::Product* FindWare(std::string_view id) const;
    std::string PriceOf(const server::Product& ware) const;

    // Answer() is called on the thread of the HTTP server.
    std::mutex mutex;
    Journal journal;
    const std::string currency;
    const server::Shop store;
};

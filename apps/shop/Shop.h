#pragma once

#include <mutex>
#include <string>

#include "HttpServer.h"
#include "Journal.h"
#include "server/Tables.h"

// Takes the place of the phone's store, and of the pages on which the web is paid. Clients and browsers speak
// HTTP with it; each answer but the pages is JSON:
//     /products  account, products, language     what they cost, and which payments aren't confirmed yet
//     /pay       account, product                the payment's number, or why there is none
//     /confirm   account, product                the goods are there
//     /page      account, product, order         asks whether the order is to be paid; posted with "pay" it
//     is
class Shop {
public:
    Shop(const std::string& journal, std::string currency, server::Shop store);

    HttpServer::Reply Answer(const HttpServer::Request& request);
    void SetAddress(std::string_view address);
    // A line for each payment.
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

    // The answers come from the web's thread.
    std::mutex mutex;
    Journal journal;
    const std::string currency;
    const server::Shop store;
};

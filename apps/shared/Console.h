#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/signal_set.hpp>
#include <functional>
#include <string>

// Stops a server when somebody types "quit" or terminates it, so that it can close its files. Passes every
// other line to "obey", on the thread that runs io.
class Console {
public:
    Console(boost::asio::io_context& io, std::function<void(const std::string& line)> obey);

private:
    boost::asio::signal_set signals;
};

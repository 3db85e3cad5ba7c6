#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/signal_set.hpp>
#include <functional>
#include <string>

// Stops a program that answers others when somebody types "quit" or ends it, so that it can close its files.
// Every other line is obeyed where io runs.
class Console {
public:
    Console(boost::asio::io_context& io, std::function<void(const std::string& line)> obey);

private:
    boost::asio::signal_set signals;
};

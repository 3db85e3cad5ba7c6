#pragma once

// Looks up everything visible or audible that characters and levels name, prints the names that don't exist,
// and returns their number. Also loads the templates of battles, whose missing parts are reported in the log.
int CountLostNames();

#pragma once

// Looks up every name of something to be seen or heard that the characters and the levels mention, prints
// what leads nowhere, and returns how much it was. It also loads the templates of battles: what they miss,
// the log tells.
int CountLostNames();

#pragma once

// Looks up every name of something to be seen or heard that the characters, the levels and the templates of a
// battle mention. Tells what leads nowhere, and how much it was.
int CountLostNames();

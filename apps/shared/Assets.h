#pragma once

// Adds all resources of the game, and loads its fonts and texts. The engine has to exist.
void OpenAssets();

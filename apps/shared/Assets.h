#pragma once

// Opens all that the game shows and plays, for a program whose engine runs already.
void OpenAssets();

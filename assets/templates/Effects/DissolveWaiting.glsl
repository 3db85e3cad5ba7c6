// Effects/Dissolve for a hero who waits to be freed.
#pragma like Effects/Dissolve.glsl WAITING

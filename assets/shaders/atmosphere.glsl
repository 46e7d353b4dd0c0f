// The air of a room. "_Mode" picks Mist or Caustics for a quad; all other passes are the steps of the fog that stirs the mist.

#if defined(PASS_Mist)
#include "mist.glsl"
#elif defined(PASS_Caustics)
#include "caustics.glsl"
#else
#include "fog_field.glsl"
#endif

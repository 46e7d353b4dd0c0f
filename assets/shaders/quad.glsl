// The vertex stage for a renderer whose material has a program of its own: include this and write the fragment stage.
// Define PER_QUAD before it to have your "void perQuad()" work out at the corners what is the same for all pixels.

#include "world.glsl"

uniform sampler2D _MainTex;     // the sprite's own texture

VARYING vec2 vWorld;
VARYING vec2 vUv;
VARYING vec4 vColor;            // the renderer's four numbers, untouched

#ifdef VERTEX
layout(location = 0) in vec4 aPlace;
layout(location = 1) in vec4 aColor;

#ifdef PER_QUAD
void perQuad();
#endif

void main()
{
    vWorld = aPlace.xy;
    vUv = aPlace.zw / vec2(textureSize(_MainTex, 0));
    vColor = aColor;
    gl_Position = toClip(vWorld);
#ifdef PER_QUAD
    perQuad();
#endif
}
#else
out vec4 oColor;
#endif

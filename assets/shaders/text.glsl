// Texts among the sprites: unlit.

#include "world.glsl"

VARYING vec2 vTexel;
flat VARYING vec4 vColor;
flat VARYING vec4 vData;
flat VARYING int vShading;

#ifdef VERTEX
layout(location = 0) in vec2 aPosition;
layout(location = 1) in vec2 aTexel;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec4 aData;
layout(location = 4) in float aShading;

void main()
{
    vTexel = aTexel;
    vColor = aColor;
    vData = aData;
    vShading = int(aShading);
    gl_Position = toClip(aPosition);
}
#endif

#ifdef FRAGMENT
#include "glyph.glsl"

out vec4 oColor;

void main()
{
    vec4 color = shadeGlyph(vShading, vTexel, vColor, vData);
    oColor = vec4(toLight(color.rgb), 1.0) * clamp(color.a, 0.0, 1.0);
}
#endif

// The vertex stage of everything on a canvas. For an image's own material, include this and write the fragment stage.

uniform sampler2D _MainTex;
uniform vec2 _ScreenSize;

VARYING vec2 vTexel;
VARYING vec4 vColor;            // straight alpha; may exceed 1
flat VARYING vec4 vData;        // pictures: the first and the last texel centre that may be read
flat VARYING float vSource;     // 0 a picture, 1 a picture to be smoothed by hand, below 0 a layer of a glyph

#ifdef VERTEX
layout(location = 0) in vec2 aPosition;
layout(location = 1) in vec2 aTexel;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec4 aData;
layout(location = 4) in float aSource;

// Centred things often stand on half pixels, where rounding would make one art pixel wider than the next.
const float TieBreak = 1.0 / 32.0;

void main()
{
    vTexel = aTexel;
    vColor = aColor;
    vData = aData;
    vSource = aSource;
    vec2 position = aPosition + (aSource < 0.0 ? 0.0 : TieBreak);
    gl_Position = vec4(position / _ScreenSize * 2.0 - 1.0, 0.0, 1.0);
}
#else
out vec4 oColor;

vec2 picturePoint()
{
    return clamp(vTexel, vData.xy, vData.zw);
}

vec4 pictureTexel()
{
    return textureLod(_MainTex, picturePoint() / vec2(textureSize(_MainTex, 0)), 0.0);
}
#endif

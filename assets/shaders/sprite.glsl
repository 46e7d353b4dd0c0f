// Sprites, tiles, meshes and lines: lit, unlit or additive. What sets one quad apart from the next travels in its vertices.
// The passes Plain, Smooth and Effects each add to the one before.
// Direct is the short way for a picture without lights, effects and post-processing: display values, straight into the window.

#include "world.glsl"

const int Lit = 1, Additive = 2, Smooth = 4, Outline = 8, Rim = 16, Gear = 32, Flash = 64, Dissolve = 128, Masked = 256, ArtPixels = 512;
const int Effects = Outline | Rim | Gear | Flash | Dissolve | Masked;

const float ArtPixelsPerUnit = 16.0;

uniform sampler2D _MainTex;

#ifdef PASS_Direct
noperspective VARYING vec2 vUv;
flat VARYING vec4 vColor;
#else
noperspective VARYING vec4 vPlace;      // the point in the world, and in the texture from 0 to 1
noperspective VARYING vec4 vColor;
flat VARYING ivec4 vStyle;              // the sprite's first and last texel, its features, the bits of its intensity
#endif

#ifdef VERTEX
layout(location = 0) in vec4 aPlace;
layout(location = 1) in vec4 aColor;
layout(location = 2) in ivec4 aStyle;

void main()
{
    vec2 uv = aPlace.zw / vec2(textureSize(_MainTex, 0));
    vec4 color = vec4(toLight(aColor.rgb), clamp(aColor.a, 0.0, 1.0));
#ifdef PASS_Direct
    vUv = uv;
    vColor = vec4(sqrt(color.rgb * intBitsToFloat(aStyle.w)), (aStyle.z & Additive) == 0) * color.a;
#else
    vPlace = vec4(aPlace.xy, uv);
    vStyle = aStyle;
    vColor = color;
#endif
    gl_Position = toClip(aPlace.xy);
}
#endif

#ifdef FRAGMENT
out vec4 oColor;

#ifdef PASS_Direct
void main()
{
    vec4 texel = texture(_MainTex, vUv);
    oColor = vec4(texel.rgb * texel.a, texel.a) * vColor;
}
#else
bool has(int feature)
{
    return (vStyle.z & feature) != 0;
}

ivec2 firstTexel()
{
    return ivec2(vStyle.x & 0xFFFF, vStyle.x >> 16);
}

ivec2 lastTexel()
{
    return ivec2(vStyle.y & 0xFFFF, vStyle.y >> 16);
}

vec2 texelPoint()
{
    return vPlace.zw * vec2(textureSize(_MainTex, 0));
}

#include "smooth_texel.glsl"

// What the texture has at the middle of the art's pixel in which this point lies, as if it were drawn there.
vec4 artPixel()
{
    vec2 place = vPlace.xy, texel = texelPoint();
    vec2 toMiddle = (floor(place * ArtPixelsPerUnit) + 0.5) / ArtPixelsPerUnit - place;
    mat2 texelsByPlace = mat2(dFdx(texel), dFdy(texel)) * inverse(mat2(dFdx(place), dFdy(place)));
    return texelFetch(_MainTex, clamp(ivec2(floor(texel + texelsByPlace * toMiddle)), firstTexel(), lastTexel()), 0);
}

#include "sprite_effects.glsl"

void main()
{
    vec4 texel = textureLod(_MainTex, vPlace.zw, 0.0);
#ifndef PASS_Plain
    if (has(Smooth))
        texel = has(ArtPixels) ? artPixel() : smoothTexel(_MainTex, texelPoint(), firstTexel(), lastTexel());
#endif

    vec4 color = vec4(texel.rgb * texel.rgb, texel.a) * vColor;
    if (has(Lit))
    {
        vec3 light = lightAt(vPlace.xy);
#ifdef PASS_Effects
        if (has(Outline))
            light = figureLight(light);
#endif
        color.rgb = min(color.rgb * light, 1.0);
    }

#ifdef PASS_Effects
    if (has(Effects))
        color = withEffects(color);
#endif

    oColor = vec4(color.rgb * intBitsToFloat(vStyle.w), !has(Additive)) * color.a;
}
#endif
#endif

// Shades a glyph's quad from its distance field, for the fragment stages of the canvases and of the world's texts.
// Distances are in effect units, of which one is the field's whole range, and positive outside the letter.

const int Face = -1, BandedFace = -2, GlyphOutline = -3, Underlay = -4;

// Where the bands of a title part, in effect units over the baseline: four and eight pixels of its twelve.
const vec2 BandEdges = vec2(4.0, 8.0) / 12.0 / 0.4;
const float FootShade = 0.83;

uniform sampler2D _GlyphFields;

// The four texels around a corner of the texel grid.
vec4 distancesAround(vec2 corner)
{
    ivec2 at = ivec2(corner);
    return 1.0 - 2.0 * vec4(
        texelFetch(_GlyphFields, at - ivec2(1, 1), 0).r, texelFetch(_GlyphFields, at - ivec2(0, 1), 0).r,
        texelFetch(_GlyphFields, at - ivec2(1, 0), 0).r, texelFetch(_GlyphFields, at, 0).r);
}

float blendFour(vec4 values, vec2 weight)
{
    return mix(mix(values.x, values.y, weight.x), mix(values.z, values.w, weight.x), weight.y);
}

float distanceAt(vec2 texel)
{
    vec2 corner = round(texel);
    return blendFour(distancesAround(corner), texel - corner + 0.5);
}

// The exact share of a screen pixel that square font pixels cover. A threshold on the field would round their corners off.
float pixelCover(vec2 texel, vec2 footprint, float texelsPerPixel)
{
    vec2 corner = round(texel / texelsPerPixel) * texelsPerPixel;
    vec2 weight = clamp((texel - corner) / min(footprint, texelsPerPixel) + 0.5, 0.0, 1.0);
    return blendFour(step(distancesAround(corner), vec4(0.0)), weight);
}

float coverWithin(float edge, float outside, float fadeWidth)
{
    return clamp(0.5 + (edge - outside) / fadeWidth, 0.0, 1.0);
}

// Paler towards the top and deeper at the foot, keeping the hue's strongest channel, so that a black shadow stays black.
vec3 banded(vec3 color, float height, float pixel)
{
    vec3 paler = sqrt(max(color, 0.0) / max(max(color.r, color.g), max(color.b, 1e-4)));
    vec3 top = paler * max(color.r, max(color.g, color.b));
    vec3 lower = mix(color, FootShade * color * paler, coverWithin(BandEdges.x, height, pixel));
    return mix(top, lower, coverWithin(BandEdges.y, height, pixel));
}

// data: texels in an effect unit; texels in a font pixel, or 0; the edge; and by shading the baseline's texel row, the edge of the
// face over the outline, or the softness. The result has straight alpha.
vec4 shadeGlyph(int shading, vec2 texel, vec4 color, vec4 data)
{
    vec2 across = dFdx(texel), along = dFdy(texel);
    vec2 footprint = max(sqrt(across * across + along * along), 1e-4);
    float pixel = 0.5 * (footprint.x + footprint.y) / data.x;
    float outside = distanceAt(texel);
    if (shading == Underlay)
    {
        // A soft one falls off steeply, as light does: those of neighbouring letters add up, and would else merge into one slab.
        float cover = coverWithin(data.z, outside, max(data.w, pixel));
        return vec4(color.rgb, color.a * (data.w > pixel ? cover * cover : cover));
    }

    float faceEdge = shading == GlyphOutline ? data.w : data.z;
    float face = coverWithin(faceEdge, outside, pixel);
    if (data.y > 0.0)
        face = mix(pixelCover(texel, footprint, data.y), face, clamp(2.0 * faceEdge / pixel, 0.0, 1.0));

    if (shading == GlyphOutline)
    {
        // Only as much as is left once the face lies over it, or a fading text would turn dark.
        float ring = max(coverWithin(data.z, outside, pixel) - face, 0.0);
        return vec4(color.rgb, min(color.a * ring / max(1.0 - color.a * face, 1e-3), 1.0));
    }

    return vec4(shading == BandedFace ? banded(color.rgb, (texel.y - data.w) / data.x, pixel) : color.rgb, color.a * face);
}

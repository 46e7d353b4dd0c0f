// Rim, gleams, gear, flash, dissolve, outline and masks of the sprite program, all in whole texels of the sprite.

#include "hash.glsl"

const int EffectRowShift = 10;
const int AmountsRow = 0;       // outline size, dissolve, its edge width, flash
const int PlacesRow = 1;        // texels from the sprite to its gear mask; the first row and the number of its masks
const int OutlineColorRow = 2, RarityColorRow = 3, RarityParamsRow = 4, GearColorRow = 5, GearParamsRow = 6;
const int FlashColorRow = 7, EdgeColorRow = 8;
const int ClearingRow = 9;      // how much is lost round the heroes

const float GleamSeconds = 0.5;
const float HueTurnsPerSecond = 0.3;
const float GearTint = 0.3;
const float FigureWhiteness = 0.75;
const float DarkestFigure = 0.95, BrightestFigure = 1.15;
const float FlashOnInk = 0.35;
const float CoolEmbers = 0.2;   // the outer part of a burning edge, as a share of its glow
const vec2 FeetToChest = vec2(0.0, 0.5);
const float ClearUnits = 0.7, WholeUnits = 1.5;     // from a hero's chest
const float ClearedShade = 0.6;

uniform samplerBuffer _Effects;
uniform vec4 _Heroes;           // where the feet of both are

// What has an outline is meant to be seen: it keeps its own colours in coloured light, does not sink into the dark, and does not
// burn out to a white patch where it carries a light itself.
vec3 figureLight(vec3 light)
{
    float brightest = max(light.r, max(light.g, light.b));
    return mix(light, vec3(brightest), FigureWhiteness) * clamp(brightest, DarkestFigure, BrightestFigure) / max(brightest, 1e-3);
}

vec4 effect(int row)
{
    return texelFetch(_Effects, (vStyle.z >> EffectRowShift) + row);
}

bool isInside(ivec2 texel)
{
    return texel == clamp(texel, firstTexel(), lastTexel());
}

bool isOpaque(ivec2 texel)
{
    return isInside(texel) && texelFetch(_MainTex, texel, 0).a >= 0.5;
}

// So many steps away, and none of them diagonal.
int opaqueNeighbours(ivec2 texel, int distance)
{
    int found = 0;
    for (int aside = 0; aside < distance; aside++)
    {
        ivec2 way = ivec2(distance - aside, aside);
        ivec2 turned = ivec2(-way.y, way.x);
        found += int(isOpaque(texel - way)) + int(isOpaque(texel + way)) + int(isOpaque(texel - turned)) + int(isOpaque(texel + turned));
    }

    return found;
}

// 1 on a diagonal band that crosses the sprite from its lower left corner, once in each period.
float gleam(ivec2 texel, float period, float phase, float width)
{
    ivec2 inSprite = texel - firstTexel(), size = lastTexel() - firstTexel() + 1;
    float progress = mod(_RealTime + phase, max(period, 1e-3)) / GleamSeconds;
    float behind = floor(progress * (float(size.x + size.y) + width)) - float(inSprite.x + inSprite.y);
    return float(period > 0.0 && behind >= 0.0 && behind < width);
}

// Keeps the colour's brightest and darkest channel, so that a cycling rim glows as much as a still one.
vec3 withHue(vec3 color, float hue)
{
    vec3 pure = clamp(abs(fract(hue + vec3(0.0, 2.0, 1.0) / 3.0) * 6.0 - 3.0) - 1.0, 0.0, 1.0);
    return mix(vec3(min(color.r, min(color.g, color.b))), vec3(max(color.r, max(color.g, color.b))), pure);
}

vec3 withRim(vec3 color, ivec2 texel, bool isEdge)
{
    vec4 rim = effect(RarityColorRow), params = effect(RarityParamsRow);
    vec3 hue = params.z > 0.5 ? withHue(rim.rgb, HueTurnsPerSecond * _RealTime + params.w) : rim.rgb;

    // Hue and brightness apart, or two channels of a bright rim reach 1 on the screen and gold shows as lemon.
    float peak = max(1.0, max(hue.r, max(hue.g, hue.b)));
    vec3 glow = toLight(hue / peak) * peak;
    return mix(color, glow, isEdge ? clamp(rim.a, 0.0, 1.0) : 0.0) + glow * params.x * gleam(texel, params.y, params.w, 3.0);
}

vec3 withGear(vec3 color, ivec2 texel)
{
    vec4 shine = effect(GearColorRow), params = effect(GearParamsRow);
    vec3 glow = toLight(shine.rgb);
    float onGear = step(0.5, texelFetch(_MainTex, texel + ivec2(effect(PlacesRow).xy), 0).a);

    // Mixed in display values; in light values even a little of a bright colour would wash out all that is dark.
    vec3 tinted = mix(sqrt(color), sqrt(glow), onGear * GearTint * shine.a);
    return tinted * tinted + onGear * glow * params.x * gleam(texel, params.y, params.z, 2.0);
}

// The amount of dissolve at which a texel goes, above 0 and below 1: mostly by its height, ragged by clumps and single pixels.
float burnsAt(ivec2 texel)
{
    ivec2 inSprite = clamp(texel, firstTexel(), lastTexel()) - firstTexel();
    float height = (float(inSprite.y) + 0.5) / float(lastTexel().y - firstTexel().y + 1);
    return 0.64 * height + 0.2 * hash(inSprite / ivec2(2, 3), 1) + 0.16 * hash(inSprite, 2);
}

// A figure that flashes keeps its lines, so that it stays a figure: the darkest texels take least of the flash.
float inkAt(ivec2 texel)
{
    vec3 drawn = texelFetch(_MainTex, texel, 0).rgb;
    return mix(FlashOnInk, 1.0, smoothstep(0.12, 0.6, max(drawn.r, max(drawn.g, drawn.b))));
}

bool isUnderMask()
{
    ivec2 masks = ivec2(effect(PlacesRow).zw);
    vec3 world = vec3(vPlace.xy, 1.0);
    bool covered = false;
    for (int row = masks.x; row < masks.x + 3 * masks.y; row += 3)
    {
        vec2 point = vec2(dot(texelFetch(_Effects, row).xyz, world), dot(texelFetch(_Effects, row + 1).xyz, world));
        vec4 limits = texelFetch(_Effects, row + 2);
        if (all(greaterThanEqual(point, limits.xy)) && all(lessThan(point, limits.zw)))
            covered = covered || texelFetch(_MainTex, ivec2(point), 0).a >= 0.5;
    }

    return covered;
}

// A figure larger than the heroes pales where they stand in it, and only there: what it does with its head and hands stays plain.
vec4 withClearing(vec4 color, float amount)
{
    vec2 place = (floor(vPlace.xy * ArtPixelsPerUnit) + 0.5) / ArtPixelsPerUnit - FeetToChest;
    float fromHero = min(distance(place, _Heroes.xy), distance(place, _Heroes.zw));
    float lost = amount * (1.0 - smoothstep(ClearUnits, WholeUnits, fromHero));
    return vec4(color.rgb * mix(1.0, ClearedShade, lost), color.a * (1.0 - lost));
}

vec4 withEffects(vec4 color)
{
    ivec2 texel = ivec2(floor(texelPoint()));
    vec4 amounts = effect(AmountsRow);
    if (!isInside(texel))
        color.a = 0.0;

    if (has(Rim))
        color.rgb = withRim(color.rgb, texel, opaqueNeighbours(texel, 1) < 4);
    if (has(Gear))
        color.rgb = withGear(color.rgb, texel);
    if (has(Flash))
    {
        vec4 flash = effect(FlashColorRow);
        color.rgb = mix(color.rgb, toLight(flash.rgb * inkAt(texel)), clamp(amounts.w * flash.a, 0.0, 1.0));
    }

    if (has(Outline) && !isOpaque(texel))
    {
        int touching = 0;
        for (int distance = 1; distance <= int(amounts.x); distance++)
            touching += opaqueNeighbours(texel, distance);
        vec4 outline = effect(OutlineColorRow);
        if (touching > 0)
            color = vec4(toLight(outline.rgb), min(outline.a * vColor.a, 1.0));
    }

    if (has(Outline))
        color = withClearing(color, effect(ClearingRow).x);

    // After the outline, which burns away with the figure instead of standing empty.
    if (has(Dissolve))
    {
        float left = burnsAt(texel) - amounts.y;
        vec4 edge = effect(EdgeColorRow);
        vec3 embers = toLight(edge.rgb) * (left < 0.4 * amounts.z ? 1.0 : CoolEmbers);
        color = vec4(mix(color.rgb, embers, left < amounts.z ? min(edge.a, 1.0) : 0.0), left > 0.0 ? color.a : 0.0);
    }

    if (has(Masked) && !isUnderMask())
        color.a = 0.0;
    return color;
}

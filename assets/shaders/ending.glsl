// The art of the ending, in display values and whole pixels. Converge: seven shards meet in the night, and a hearth fire opens the sky.
// Dawn: that night burns away over the town.

#include "pass.glsl"

#ifdef FRAGMENT
#include "hash.glsl"

const int MaxPoints = 84;
const vec2 Size = vec2(384.0, 216.0);
const float HearthPixels = 22.0;

const vec3 Night[6] = vec3[](
    vec3(6, 4, 13), vec3(12, 8, 24), vec3(20, 13, 38), vec3(31, 19, 55), vec3(47, 28, 78), vec3(72, 44, 112));
const vec3 Firelit[6] = vec3[](
    vec3(10, 5, 14), vec3(24, 10, 26), vec3(46, 17, 36), vec3(82, 28, 42), vec3(140, 50, 42), vec3(214, 98, 44));
const vec3 Sky[8] = vec3[](
    vec3(96, 30, 40), vec3(144, 48, 40), vec3(190, 78, 40), vec3(226, 118, 48),
    vec3(246, 162, 66), vec3(255, 202, 104), vec3(255, 232, 164), vec3(255, 250, 228));
const vec3 Shard[6] = vec3[](
    vec3(0), vec3(34, 18, 66), vec3(74, 42, 138), vec3(130, 92, 214), vec3(190, 176, 252), vec3(240, 246, 255));

uniform vec4 _Cine;             // seconds, cover, warmth, seed
uniform vec4 _Ember;            // strength, radius, height against width, softness
uniform vec4 _Pts[MaxPoints];   // pixel, intensity, 1 for a head and 0 for its trail
uniform int _PtCount;

float smoothNoise(vec2 place, int seed)
{
    ivec2 cell = ivec2(floor(place));
    vec2 share = smoothstep(0.0, 1.0, fract(place));
    return mix(
        mix(hash(cell, seed), hash(cell + ivec2(1, 0), seed), share.x),
        mix(hash(cell + ivec2(0, 1), seed), hash(cell + ivec2(1, 1), seed), share.x), share.y);
}

// From 0 to 1. Each finer layer drifts a little faster, so that the clouds roll.
float clouds(vec2 pixel)
{
    vec2 place = pixel / vec2(84.0, 40.0);
    float sum = 0.0, weight = 0.53;
    for (int layer = 0; layer < 4; layer++, weight *= 0.5)
    {
        sum += weight * smoothNoise(place + _Cine.x * vec2(0.06, -0.015) * float(1 + 2 * layer), 4 * int(_Cine.w) + layer);
        place = 2.1 * place + 17.0;
    }

    return sum;
}

// From 0 to 1 and highest in the middle, so that the sky opens from the hearth.
float thinness(float cloud, vec2 fromMiddle)
{
    return clamp(0.38 + cloud - 0.6 * length(fromMiddle / (0.5 * Size)), 0.0, 1.0);
}

// Which of so many colours a brightness from 0 to 1 shows. Neighbouring ones meet in a narrow chequered seam.
int toneOf(float brightness, int tones, vec2 pixel)
{
    float chequer = 0.12 * (2.0 * mod(pixel.x + pixel.y, 2.0) - 1.0);
    return clamp(int(brightness * float(tones) + chequer), 0, tones - 1);
}

// Brightest in the middle, with slowly turning rays and long thin streaks of high cloud.
float sky(vec2 pixel, vec2 fromMiddle)
{
    float rays = smoothNoise(4.5 * normalize(fromMiddle) + 0.12 * _Cine.x, 1);
    float streaks = smoothstep(0.52, 0.72, clouds(pixel * vec2(0.8, 3.2) + 500.0));
    float outward = smoothstep(16.0, 60.0, length(fromMiddle));
    return 0.72 - length(fromMiddle) / 400.0 + outward * (0.14 * (rays - 0.5) - 0.17 * streaks);
}

float shards(vec2 pixel)
{
    float light = 0.0;
    for (int i = 0; i < min(_PtCount, MaxPoints); i++)
    {
        vec2 away = abs(pixel - floor(_Pts[i].xy + 0.5));
        float star = 1.25 - sqrt(away.x / 34.0) - sqrt(away.y / 60.0) - 0.1 * min(away.x, away.y) - 0.035 * (away.x + away.y);
        float halo = 0.52 - length(away) / 36.0;
        float trail = away.x + away.y < 0.5 ? 1.2 : 0.0;
        light = max(light, (_Pts[i].w > 0.5 ? max(star, halo) : trail) * sqrt(_Pts[i].z));
    }

    return light;
}

void main()
{
    vec2 pixel = floor(vUv * Size), fromMiddle = pixel + 0.5 - 0.5 * Size;
    float cloud = clouds(pixel), cover = _Cine.y, warmth = _Cine.z;
    float facingMiddle = cloud - clouds(pixel - 4.0 * fromMiddle / max(length(fromMiddle), 1.0));
    float gloom = 0.3 + 0.7 * (cloud - 0.5) + 2.2 * facingMiddle + 0.22 * (1.0 - length(fromMiddle) / 150.0);

#ifdef PASS_Converge
    float fromHearth = length(fromMiddle / vec2(1.0, max(_Ember.z, 1e-3))) / (HearthPixels * max(_Ember.y, 1e-3));
    float ember = _Ember.x / (1.0 + pow(2.0 * fromHearth, 3.0 / max(_Ember.w, 0.5)));
    float depth = cover - thinness(cloud, fromMiddle);
    float edge = 1.0 - smoothstep(0.0, 0.2, depth);

    int tone = toneOf(gloom + 0.6 * edge * edge + 1.1 * ember, 6, pixel);
    vec3 color = mix(Night[tone], Firelit[tone], min(floor(4.0 * (warmth * edge + 4.0 * ember)) / 4.0, 1.0));

    // The hearth shines through the thickest cloud.
    float fire = depth < 0.0 ? sky(pixel, fromMiddle) + 0.3 * ember : 0.62 * ember * (0.7 + 0.6 * cloud);
    if (fire > 0.42 || depth < 0.0)
        color = Sky[toneOf(fire, 8, pixel)];
    oColor = vec4(max(color, Shard[toneOf(shards(pixel), 6, pixel)]) / 255.0, 1.0);
#else
    const float Ragged = 0.02, EdgeWidth = 0.05;
    float depth = cover * (1.0 + Ragged + EdgeWidth) - thinness(cloud, fromMiddle) - Ragged * hash(ivec2(pixel), 0);
    float edge = 1.0 - depth / EdgeWidth;
    vec3 color = edge > 0.45 ? Sky[toneOf(1.3 * edge - 0.5, 8, pixel)]
        : edge > 0.0 ? Firelit[toneOf(0.4 + edge, 6, pixel)]
        : Night[toneOf(gloom, 6, pixel)];
    oColor = depth > 0.0 ? vec4(color / 255.0, 1.0) : vec4(0.0);
#endif
}
#endif

// Slanted, dusty light. "_Mode" picks the pass: the Shaft, its Pool on the floor, a Ray within it, or its Source in the wall.
// The quad's colour is data: its place across the beam, 0.5, phase, strength.

#include "air.glsl"

uniform sampler2D _NoiseTex;
uniform vec4 _Tint;
uniform float _Intensity;
uniform float _TopFade;
uniform vec4 _Close;            // how far the sides drift in, their softness, pool width / shaft width
uniform vec4 _Lanes;            // width, drift, contrast
uniform vec4 _Rays;             // reach along the beam, width, strength
uniform vec4 _Shimmer;          // size, strength
uniform vec4 _Twinkle;
uniform vec4 _Life;             // breath, flicker
uniform vec4 _WaveSides;
uniform vec4 _WaveBreath;
uniform vec4 _WaveFlicker;

flat VARYING vec4 vMotion;      // the beam's left and right side, the drift of its lanes, its life
flat VARYING vec2 vTwinkle;

#ifdef VERTEX
void perQuad()
{
    float phase = vColor.z;
    vec4 sides = waves(_WaveSides, phase), twinkle = waves(_Twinkle, phase);
    vec2 closed = _Close.x * (0.5 + 0.25 * (sides.xz + sides.yw));
    float life = (1.0 + _Life.x * swell(_WaveBreath.xyz, phase)) * (1.0 + _Life.y * swell(_WaveFlicker.xyz, phase));
    vMotion = vec4(closed.x, 1.0 - closed.y, fract(_Lanes.y * _GodrayTime + phase), life);
    vTwinkle = 0.5 * (twinkle.xz + twinkle.yw);
}
#else
const float BlotsInNoise = 6.0;

const float ShaftGain = 0.9, PoolGain = 1.7, RayGain = 0.8;

// What hangs in the air stays weak over a bright floor, or it would wash out the figures in it.
const float MaxAirGround = 0.24;

const float DarkestPoolGround = 0.12;
const float PoolShare = 0.55, PoolHue = 0.35;

// Pale tints would turn grey over a floor of another hue.
const float Richness = 0.6;

// A shaft's picture dies away well above its pool. It is read only from this height up and faded anew, so that the two meet.
const float FootRow = 0.3, FootFade = 0.1;

// The sprite's coordinates in the middle of the art pixel, however the quad is turned.
vec2 uvAt(vec2 point)
{
    vec2 screenPixels = (point - vWorld) / vec2(dFdx(vWorld.x), dFdy(vWorld.y));
    return vUv + dFdx(vUv) * screenPixels.x + dFdy(vUv) * screenPixels.y;
}

// From about -1 to 1, with one blot to a unit.
float noiseAt(vec2 place, vec2 shift)
{
    return 3.0 * (textureLod(_NoiseTex, place / BlotsInNoise + shift, 0.0).r - 0.5);
}

float opening(float across, float softness)
{
    float inside = min(across - vMotion.x, vMotion.y - across);
    return smoothstep(-0.5, 0.5, inside / max(softness, 1e-3));
}

float lanes(float across, float along)
{
    return 1.0 + _Lanes.z * noiseAt(vec2(across / max(_Lanes.x, 1e-3), 0.3 * along), vec2(vColor.z, vMotion.z));
}

float streaks(vec2 uv)
{
    return 1.0 + _Rays.z * noiseAt(uv / max(_Rays.yx, 1e-3), vec2(0.0, 2.0 * vMotion.z));
}

float shimmer(vec2 point)
{
    vec2 place = point / max(_Shimmer.x, 1e-3);
    return 1.0 + _Shimmer.y * dot(vTwinkle, vec2(noiseAt(place, vec2(0.0)), noiseAt(place.yx, vec2(0.37))));
}

void main()
{
    vec2 point = pixelCenter(vWorld, ArtPixels), uv = uvAt(point);

#if defined(PASS_Shaft)
    float fadeIn = smoothstep(0.0, max(_TopFade, 1e-3), 1.0 - uv.y);
    float light = ShaftGain * fadeIn * opening(uv.x, _Close.y) * lanes(uv.x, uv.y) * streaks(uv) * shimmer(point);
    light *= smoothstep(0.0, FootFade, uv.y);
    uv.y = mix(FootRow, 1.0, uv.y);
#elif defined(PASS_Pool)
    // Light spills on the floor, so the pool's sides follow the beam's at the pool's own width.
    float across = 0.5 + (uv.x - 0.5) * _Close.z;
    float light = PoolGain * opening(uv.x, _Close.y * _Close.z) * lanes(across, 0.0) * shimmer(point);
#elif defined(PASS_Ray)
    float fadeIn = smoothstep(0.0, max(_TopFade, 1e-3), uv.y);
    float light = RayGain * fadeIn * opening(vColor.x, _Close.y) * lanes(vColor.x, 1.0 - uv.y);
#else
    float light = 1.0;
#endif

    vec4 picture = textureLod(_MainTex, uv, 0.0);

    // The beam swells as a whole: its steps stay where they are and only grow brighter.
    float strength = inSteps(picture.a * light, Steps) * vMotion.w * vColor.a * _Intensity;
    vec3 lift = mix(_Tint.rgb, toLight(_Tint.rgb), Richness) * picture.rgb * strength;
    float ground = groundAt(point);
#ifdef PASS_Pool
    // The pool multiplies the floor, or the stones would vanish under paint. The floor has its own hue already.
    ground = max(ground, DarkestPoolGround);
    lift = PoolShare * mix(vec3(max(lift.r, max(lift.g, lift.b))), lift, PoolHue);
    oColor = vec4(lightToLift(ground, lift) / (ground * ground), 0.0);
#else
    oColor = vec4(lightToLift(min(ground, MaxAirGround), lift), 0.0);
#endif
}
#endif

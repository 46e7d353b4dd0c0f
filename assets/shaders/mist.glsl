// Low banks of mist on the floor, and the veil over the figures.

#include "room_quad.glsl"

uniform sampler2D _FogTex;      // clouds, their relief, broad banks, billows
uniform vec4 _Sway;             // angular speeds: xy of the sway, zw of the swirl
uniform vec4 _Look;             // threshold, softness, how far the billows fray the edges
uniform vec4 _Light;            // lit sides, shaded sides, shadow on the floor, share of the scene's light

uniform sampler2D _FogMap;      // x thinning, yz how far the fog was dragged
uniform vec4 _FogMapRect;       // the lower left corner, and 1 / size; all 0 without a map

flat VARYING vec4 vDrift;       // the sway in units, and the swirl's two waves

#ifdef VERTEX
void perQuad()
{
    measureRoom();
    vDrift = waves(_Sway, vColor.z) * vec4(_Wind.xy, 1.0, 1.0);
}
#else
// Banks draw back from the walls over this distance, each by its own thickness, so that they end in no straight line.
const float RetreatUnits = 1.5;
const float Retreat = 0.4;

// Mist gives back more light than any floor, and lies a little thicker than its threshold alone would make it.
const float Whiteness = 1.35;
const float CoverAtThreshold = 0.33;

// Between the banks it thins out slowly, so that a trail shows there too.
const float HazeSlope = 0.9;

// Thinning of this much clears it altogether: a walk leaves a trail, a dash a tear.
const float ClearingThinning = 0.7;

const float ShadeSteps = 3.0;
const float BankShare = 0.3;
const float BreathShare = 0.25;
const float ShadowReach = 0.35;

// A little more than all of what lies below may be kept, which gives a dark floor its contrast back.
const float MaxKept = 1.15;

vec3 stirAt(vec2 point)
{
    vec2 uv = (point - _FogMapRect.xy) * _FogMapRect.zw;
    bool isOnMap = all(greaterThan(min(uv, 1.0 - uv), vec2(0.0)));
    return isOnMap ? textureLod(_FogMap, uv, 0.0).xyz : vec3(0.0);
}

float coverOf(float thickness)
{
    float above = thickness - _Look.x;
    return clamp(CoverAtThreshold + max(above / max(_Look.y, 1e-3), HazeSlope * above), 0.0, 1.0);
}

// The world blends light values, in which a fifth of pale mist would drown a dark floor. This gives what blending display values
// would: exactly on a floor of the usual shade, and nearly on anything else.
vec4 layOver(vec3 ground, vec3 color, float alpha)
{
    vec3 seen = mix(ground, color, alpha);
    float kept = min((1.0 - alpha) * dot(seen, vec3(1.0)) / max(dot(ground, vec3(1.0)), 1e-3), MaxKept);
    return vec4(max(seen * seen - kept * ground * ground, 0.0), 1.0 - kept);
}

void main()
{
    vec2 point = artPoint();
    vec3 stir = stirAt(point);
    vec2 place = point - stir.yz + vDrift.xy;
    vec2 ownSky = vColor.z * vec2(1.0, 3.0);

    vec4 broad = textureLod(_FogTex, place * _Scale.z + ownSky.yx, 0.0);
    vec2 swirl = _Scale.w * (broad.bg - 0.5) * vDrift.zw;
    vec2 cloud = textureLod(_FogTex, (place + swirl) * _Scale.x + ownSky, 0.0).rg;
    float billow = textureLod(_FogTex, (place - vDrift.yx) * _Scale.y + ownSky, 0.0).a;

    float fromRim = unitsFromRim(point);
    float thickness = cloud.r + BankShare * (broad.b - 0.5) + _Look.z * (billow - 0.5) + BreathShare * vBreath
        - Retreat * (1.0 - min(fromRim / RetreatUnits, 1.0));
    float left = presence(point, fromRim) * (1.0 - smoothstep(0.0, ClearingThinning, stir.x));
    float cover = stepped(coverOf(thickness) * left);

    // On a bank's shaded side more of it lies toward the light than here: that is where its shadow falls.
    float shadow = _Light.z * max(stepped(coverOf(thickness + ShadowReach * (0.5 - cloud.g)) * left) - cover, 0.0);
    float shade = mix(_Light.y, _Light.x, inSteps(cloud.g + _Look.z * (billow - 0.5), ShadeSteps));

    vec3 light = sqrt(lightAt(point));
    vec3 color = min(Whiteness * _Color.rgb * shade * mix(vec3(1.0), light, _Light.w), 1.0);
    oColor = layOver(FloorShade * light, color, cover * vColor.a);
    oColor.a += (1.0 - oColor.a) * shadow;
}
#endif

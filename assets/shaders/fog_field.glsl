// One step of the air around the camera, in seven passes over small maps. Velocities are in units a second.

#include "pass.glsl"

#ifdef FRAGMENT
const int MaxMovers = 48;

// Per second: how fast a body with full drag brings the air to its own speed, and a blast to its.
const float Grip = 9.0;

// The strength of eddies is given for one of so many steps a second.
const float EddyRate = 60.0;

// Thinning lags behind the air. At its full speed a dash would carry its own tear away, and leave no trail.
const float ThinningCarried = 0.2;

uniform sampler2D _FieldAux;            // curl, divergence or pressure, as the pass needs
uniform sampler2D _FieldVel;
uniform vec4 _FieldMovers[MaxMovers];   // place, velocity
uniform vec4 _FieldBodies[MaxMovers];   // radius, thin, drag, expand
uniform int _FieldCount;
uniform vec4 _FieldStep;                // scroll in texels, seconds, texels a unit
uniform vec4 _FieldDecay;               // what is left after this step of velocity, dragging and thinning; the furthest drag
uniform vec4 _FieldArea;                // lower left corner, size
uniform vec4 _FieldTexel;               // 1 / size in texels, width of the calm border, strength of eddies

vec4 beside(sampler2D map, int right, int up)
{
    return texelFetch(map, clamp(ivec2(gl_FragCoord.xy) + ivec2(right, up), ivec2(0), textureSize(map, 0) - 1), 0);
}

// The first channel to the left, to the right, below and above.
vec4 around(sampler2D map)
{
    return vec4(beside(map, -1, 0).x, beside(map, 1, 0).x, beside(map, 0, -1).x, beside(map, 0, 1).x);
}

vec2 slope(vec4 neighbours)
{
    return 0.5 * (neighbours.yw - neighbours.xz);
}

// What the source held where the air at this texel came from. From beyond the map comes still, untouched air.
vec4 upwind(vec2 velocity)
{
    vec2 uv = vUv + (_FieldStep.xy - velocity * _FieldStep.z * _FieldStep.w) * _FieldTexel.xy;
    return uv == clamp(uv, 0.0, 1.0) ? textureLod(_MainTex, uv, 0.0) : vec4(0.0);
}

float awayFromBorder()
{
    vec2 texels = min(vUv, 1.0 - vUv) / _FieldTexel.xy - 0.5;
    return clamp(min(texels.x, texels.y) / max(_FieldTexel.z, 1e-3), 0.0, 1.0);
}

vec2 fromMover(int mover)
{
    return _FieldArea.xy + vUv * _FieldArea.zw - _FieldMovers[mover].xy;
}

// 1 around the middle of a mover, 0 from its radius on.
float reachOf(int mover)
{
    vec2 offset = fromMover(mover);
    float radius = _FieldBodies[mover].x;
    return clamp(1.3 - 1.3 * dot(offset, offset) / (radius * radius + 1e-4), 0.0, 1.0);
}

void main()
{
    float seconds = _FieldStep.z;
    int movers = min(_FieldCount, MaxMovers);

#if defined(PASS_FieldVelocity)
    vec2 velocity = upwind(upwind(vec2(0.0)).xy).xy * _FieldDecay.x;
    float grip = 1.0 - exp(-Grip * seconds);
    for (int i = 0; i < movers; i++)
        velocity += grip * reachOf(i) * (_FieldBodies[i].z * (_FieldMovers[i].zw - velocity) + _FieldBodies[i].w * fromMover(i));
    oColor = vec4(velocity, 0.0, 0.0);

#elif defined(PASS_FieldCurl)
    float curl = beside(_MainTex, 1, 0).y - beside(_MainTex, -1, 0).y - beside(_MainTex, 0, 1).x + beside(_MainTex, 0, -1).x;
    oColor = vec4(0.5 * curl, 0.0, 0.0, 0.0);

#elif defined(PASS_FieldVorticity)
    vec2 toEddy = slope(abs(around(_FieldAux)));
    vec2 spin = vec2(toEddy.y, -toEddy.x) / (length(toEddy) + 1e-2) * beside(_FieldAux, 0, 0).x;
    oColor = vec4(beside(_MainTex, 0, 0).xy + spin * _FieldTexel.w * EddyRate * seconds, 0.0, 0.0);

#elif defined(PASS_FieldDivergence)
    float outflow = beside(_MainTex, 1, 0).x - beside(_MainTex, -1, 0).x + beside(_MainTex, 0, 1).y - beside(_MainTex, 0, -1).y;
    oColor = vec4(0.5 * outflow, 0.0, 0.0, 0.0);

#elif defined(PASS_FieldJacobi)
    oColor = vec4(0.25 * (dot(around(_MainTex), vec4(1.0)) - beside(_FieldAux, 0, 0).x), 0.0, 0.0, 0.0);

#elif defined(PASS_FieldProject)
    oColor = vec4((beside(_MainTex, 0, 0).xy - slope(around(_FieldAux))) * awayFromBorder(), 0.0, 0.0);

#else
    vec2 velocity = beside(_FieldVel, 0, 0).xy;
    float thinning = upwind(ThinningCarried * velocity).x * _FieldDecay.z;
    for (int i = 0; i < movers; i++)
        thinning = max(thinning, _FieldBodies[i].y * reachOf(i));

    vec2 dragged = upwind(velocity).yz * _FieldDecay.y + velocity * seconds;
    dragged *= min(1.0, _FieldDecay.w / max(length(dragged), 1e-3));
    oColor = vec4(thinning, dragged, 0.0) * awayFromBorder();
#endif
}
#endif

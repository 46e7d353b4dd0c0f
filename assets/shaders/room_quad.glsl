// A white square stretched over a room or corridor. Its colour is data: width / 64, height / 64, phase, strength.

#include "air.glsl"

const float CellsPerColor = 64.0;
const float FadeUnits = 0.5;

uniform vec4 _Color;
uniform vec4 _Scale;
uniform vec4 _Wind;
uniform vec4 _Shape;            // density in the middle against the rim, units to get there, share a hero clears, radius of that
uniform vec4 _Flow;             // z art pixels a unit, w steps
uniform vec4 _Breath;           // amount, three angular speeds
uniform vec4 _Heroes;

flat VARYING vec2 vSize;
flat VARYING float vBreath;

#ifdef VERTEX
void measureRoom()
{
    // Rooms are whole cells, which mends the colour of a guest, who is sent only bytes.
    vSize = round(vColor.xy * CellsPerColor);
    vBreath = _Breath.x * swell(_Breath.yzw, vColor.z);
}
#else
vec2 artPoint()
{
    return pixelCenter(vWorld, _Flow.z > 0.0 ? _Flow.z : ArtPixels);
}

float stepped(float share)
{
    return inSteps(share, _Flow.w > 0.0 ? _Flow.w : Steps);
}

float unitsFromRim(vec2 point)
{
    vec2 inside = vUv * vSize + point - vWorld;
    inside = min(inside, vSize - inside);
    return min(inside.x, inside.y);
}

// What the quad's rim and the heroes leave of the pattern.
float presence(vec2 point, float fromRim)
{
    float inward = _Shape.y > 0.0 ? mix(1.0, _Shape.x, min(fromRim / _Shape.y, 1.0)) : 1.0;
    float fromHero = min(distance(point, _Heroes.xy), distance(point, _Heroes.zw));
    return inward * min(fromRim / FadeUnits, 1.0) * (1.0 - _Shape.z * (1.0 - smoothstep(0.0, max(_Shape.w, 1e-3), fromHero)));
}
#endif

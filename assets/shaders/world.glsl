// What every program that draws among the sprites needs. It writes light values with premultiplied alpha.

#include "light_space.glsl"

uniform vec4 _View;             // the centre, and 1 / half the size, in units
uniform float _RealTime;        // unscaled seconds; starts over at 4096
uniform sampler2D _LightMap;
uniform vec4 _LightMapRect;     // the lower left corner, and 1 / size, in units

vec4 toClip(vec2 world)
{
    return vec4((world - _View.xy) * _View.zw, 0.0, 1.0);
}

vec3 lightAt(vec2 world)
{
    return textureLod(_LightMap, (world - _LightMapRect.xy) * _LightMapRect.zw, 0.0).rgb;
}

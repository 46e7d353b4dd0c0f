// Water light: two nets slide over each other, and the floor is bright only where both are.

#include "room_quad.glsl"

uniform sampler2D _CausticTex;
uniform sampler2D _NoiseTex;

flat VARYING vec4 vScroll;

#ifdef VERTEX
void perQuad()
{
    measureRoom();
    vScroll = fract(_Wind * _GodrayTime + vColor.z);
}
#else
// The second net is turned and a little finer, or the two would fall into step now and then.
const mat2 SecondNet = mat2(0.92, 0.69, -0.69, 0.92);

const float Ripple = 0.09;

void main()
{
    vec2 point = artPoint();
    float broad = textureLod(_NoiseTex, point * _Scale.z + vScroll.xw, 0.0).r;
    vec2 place = point * _Scale.x + Ripple * broad;
    float first = textureLod(_CausticTex, place + vScroll.xy, 0.0).r;
    float second = textureLod(_CausticTex, SecondNet * place + vScroll.zw, 0.0).r;

    float light = first * second * (0.4 + 1.2 * broad) * (1.0 + vBreath) * presence(point, unitsFromRim(point));
    oColor = vec4(lightToLift(groundAt(point), _Color.rgb * vColor.a * stepped(light)), 0.0);
}
#endif

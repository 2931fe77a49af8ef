// A spot of a part in the light of one sun, with a soft fill from sky and ground.
flat in int record;
flat in float handedness;
in vec3 seenAt;
in vec3 seenNormal;
in vec2 place;
in vec4 ownColour;

uniform samplerBuffer parts;
uniform vec3 sunDirection;
uniform vec3 sunColour;
uniform vec3 up;
uniform sampler2D picture;
uniform vec2 rows;

out vec4 shown;

const vec3 skyColour = vec3(0.50, 0.53, 0.58);
const vec3 groundColour = vec3(0.25, 0.21, 0.19);

vec3 asShown(vec3 light)
{
    return pow(clamp(light, 0.0, 1.0), vec3(1.0 / 2.2));
}

void main()
{
    vec4 paint = texelFetch(parts, record + 3);
    vec4 finish = texelFetch(parts, record + 4);
    bool twoSided = finish.z >= 2.0;
    float roughness = twoSided ? finish.z - 2.0 : finish.z;
    bool outside = gl_FrontFacing == (handedness > 0.0);
    if (paint.a < 1.0 && !outside && !twoSided) discard;

    vec4 own = vec4(ownColour.rgb, 1.0);
#ifdef TEXTURED
    vec4 texel = texture(picture, vec2(place.x, rows.x + rows.y * place.y));
    own *= vec4(pow(texel.rgb, vec3(2.2)), texel.a);
    if (own.a < 0.01) discard;
#endif
    vec3 base = mix(own.rgb, paint.rgb, finish.x);
    if (roughness <= 0.0)
    {
        shown = vec4(asShown(base), own.a * paint.a);
        return;
    }

    vec3 toEye = normalize(-seenAt);
    vec3 n = normalize(seenNormal) * (outside ? 1.0 : -1.0);
    float facing = clamp(dot(n, toEye), 0.0, 1.0);
    float rim = pow(1.0 - facing, 4.0);

    float towardsSun = dot(n, sunDirection);
    // Flesh and bone let some light through: the shadow begins softly and a little later.
    float sunlight = clamp((towardsSun + 0.25) / 1.25, 0.0, 1.0);
    vec3 around = mix(groundColour, skyColour, 0.5 + 0.5 * dot(n, up)) * ownColour.a;
    vec3 light = around + sunColour * sunlight * sunlight * mix(1.0, ownColour.a, 0.5);

    vec3 halfway = normalize(sunDirection + toEye);
    float sharpness = 2.0 / (roughness * roughness * roughness * roughness) - 1.0;
    float shine = (sharpness + 8.0) / 25.0 * pow(max(dot(n, halfway), 0.0), sharpness) * (0.04 + 0.5 * rim) * max(towardsSun, 0.0);
    vec3 result = base * light + sunColour * shine + skyColour * rim * 0.18 * ownColour.a;
    result += paint.rgb * finish.y * (0.22 + 0.9 * rim);

    // Seen edge on, a thin skin is denser: that draws the outline of faded parts.
    float alpha = paint.a < 1.0 ? paint.a + (1.0 - paint.a) * 0.45 * rim : 1.0;
    shown = vec4(asShown(result), own.a * alpha);
}

// A spot of a part, lit by one sun over the viewer's shoulder and a soft fill from sky and ground.
flat in int record;
flat in float handedness;
in vec3 seenAt;
in vec3 seenNormal;
in vec3 ownPlace;
in vec2 place;
in vec4 ownColour;

uniform samplerBuffer parts;
uniform sampler2D grain;
uniform sampler3D relief;
uniform vec3 sunDirection;
uniform vec3 sunColour;
uniform vec3 up;
// How bright the ground behind the parts is.
uniform float ground;
// When hollows are shaded only in the picture that follows this one: its height in units of 800 pixels, else 0.
uniform float awaited;
// How many times as much as usual parts shine that shine by themselves.
uniform float shining;
#ifdef TEXTURED
uniform sampler2D picture;
uniform vec2 rows;
#endif

out vec4 shown;

// A warm lamp and a cool room.
const vec3 lampColour = vec3(1.42, 1.34, 1.22);
const vec3 skyColour = vec3(0.20, 0.235, 0.30);
const vec3 groundColour = vec3(0.10, 0.075, 0.065);

// How far each colour of light gets through tissue into the shadow.
const vec3 translucence = vec3(0.30, 0.16, 0.12);
// What a shaded hollow takes from each colour.
const vec3 shadeColour = vec3(0.76, 1.0, 1.08);
// Light up to this is shown as it is, by screens with this gamma.
const float brightest = 0.75, gamma = 2.2;

// Parts are measured in metres.
const float millimetres = 1000.0;
// The picture of the grain is so many millimetres wide, and returns so often along one unit of the second texture axis.
const float grainWidth = 32.0, grainLength = 0.8;
// The sides of the cube of bumps, in bumps.
const float fineCube = 32.0, coarseCube = 140.0;
// Furrows between muscles begin to vanish where a pixel is so many millimetres wide, and have gone where it is this wide.
const float furrowsSeen = 0.5, furrowsLost = 2.0;

// For each relief: millimetres from bump to bump, how steep the fine and the coarse ones are, and how much they mottle the colour.
const vec4 reliefs[10] = vec4[](vec4(1.0, 0.0, 0.0, 0.0), vec4(0.55, 0.15, 0.10, 0.05), vec4(0.9, 0.08, 0.08, 0.07), vec4(0.7, 0.20, 0.08, 0.30),
    vec4(1.0, 0.34, 0.26, 0.34), vec4(0.9, 0.17, 0.22, 0.20), vec4(0.8, 0.12, 0.15, 0.16), vec4(0.4, 0.14, 0.05, 0.05), vec4(1.0, 0.0, 0.0, 0.0),
    vec4(1.2, 0.13, 0.0, 0.05));
// A cut face whose colours are all that it tells. It looks this much towards the sun at least, or white would be brown from some sides.
const int section = 8;
const float sunned = 0.85;
// Skin without anything in it is seen like a cast: where one would look into it, it is filled up to its end by a plain matt face.
const int skin = 7;
const vec3 filling = vec3(0.44, 0.27, 0.19);
const float fillingSunned = 0.55;

// Knitted cotton scatters light so widely that its shades are soft, and without a colour of their own. Its rows stand so many times as high as they are broad.
const int knitted = 9;
const vec3 scattering = vec3(0.9);
const float loops = 2.5;

vec3 asShown(vec3 light)
{
    // Bright spots fade into white instead of being cut off.
    vec3 over = max(light - brightest, 0.0);
    return pow(min(light, brightest) + over / (1.0 + 2.2 * over), vec3(1.0 / gamma));
}

// Flesh is made of bundles of fibres along the texture's second axis; the first one counts millimetres across them.
// Tells how high the surface is there, and how steeply it rises across the fibres. They grow flat where they are squeezed together or drawn apart,
// as where two bellies meet or where they turn around an edge.
vec2 fibres()
{
    float width = max(fwidth(place.x), 0.2);
    float before = texture(grain, vec2((place.x - 0.5 * width) / grainWidth, place.y * grainLength)).r;
    float after = texture(grain, vec2((place.x + 0.5 * width) / grainWidth, place.y * grainLength)).r;
    float pixel = millimetres * max(length(dFdx(ownPlace)), length(dFdy(ownPlace)));
    float density = length(vec2(dFdx(place.x), dFdy(place.x))) / max(pixel, 0.0001);
    float clear = smoothstep(0.1, 0.5, density) * clamp(1.75 - 0.25 * density, 0.0, 1.0);
    return vec2(0.5 + clear * ((before + after) * 0.5 - 0.5), clear * (after - before) / (width * max(density * density, 1.0)));
}

// Where flesh turns into tendon, the vertices only know a soft border. In life the pale fibres reach between the red ones.
vec3 tendons(vec3 own, float height)
{
    const vec3 flesh = vec3(0.359, 0.058, 0.038), tendon = vec3(0.708, 0.612, 0.465);
    float ratio = own.g / max(own.r, 0.001);
    float pale = clamp((flesh.r * ratio - flesh.g) / (tendon.g - flesh.g - (tendon.r - flesh.r) * ratio), 0.0, 1.0);
    float reach = pale + 2.5 * pale * (1.0 - pale) * (height - 0.5);
    return own + (tendon - flesh) * (smoothstep(0.0, 1.0, reach) - pale);
}

// How steeply the relief rises along the part's own axes, and how dark it is. Bumps smaller than a pixel fade out, or they would glitter.
vec4 bumps(vec4 sort, bool inRows)
{
    // Askew to the axes, along which flat faces would show the rows of the cube.
    vec3 at = mat3(0.0, 0.8, 0.6, -0.8, 0.36, -0.48, -0.6, -0.48, 0.64) * ownPlace * (millimetres / sort.x);
    if (inRows) at = ownPlace * vec3(1.0, 1.0 / loops, 1.0) * (millimetres / sort.x);
    float pixel = length(fwidth(at));
    vec4 fine = (textureLod(relief, at / fineCube, 0.0) - 0.5) * clamp(1.5 - 0.6 * pixel, 0.0, 1.0);
    vec4 coarse = (textureLod(relief, at.yzx / coarseCube, 0.0) - 0.5) * clamp(1.5 - 0.14 * pixel, 0.0, 1.0);
    return vec4(fine.xyz * sort.y + coarse.xyz * sort.z, (fine.w + coarse.w) * sort.w);
}

// The normal of a surface that rises by so much from this pixel to the next ones.
vec3 ruffled(vec3 n, vec2 rise)
{
    vec3 alongX = dFdx(seenAt), alongY = dFdy(seenAt);
    vec3 a = cross(alongY, n), b = cross(n, alongX);
    float area = dot(alongX, a);
    vec3 slope = sign(area) * (rise.x * a + rise.y * b) * abs(handedness);
    // On the crumpled floor of a furrow a face may stand across its own normal, and the slightest bump would throw that anywhere.
    float least = 0.35 * length(cross(alongX, alongY));
    return normalize(max(abs(area), least) * n - slope);
}

void main()
{
    vec4 paint = texelFetch(parts, record + 3);
    vec4 finish = texelFetch(parts, record + 4);
    float kind = floor(finish.z * 0.5);
    float roughness = finish.z - kind * 2.0;
    bool outside = gl_FrontFacing == (handedness > 0.0);
#ifdef FIBROUS
    // Nearly all that is drawn is solid and lit, and has a program for its make alone: a processor goes through all branches for each pixel.
    const bool lit = true, fibrous = FIBROUS == 1, uneven = !fibrous;
    paint.a = 1.0;
#else
    bool lit = roughness > 0.0, twoSided = mod(kind, 2.0) > 0.5, fibrous = mod(kind, 4.0) > 1.5, uneven = kind > 3.5;
    if (paint.a < 1.0 && !outside && !twoSided) discard;
#endif

    vec4 own = vec4(ownColour.rgb, 1.0);
#ifdef TEXTURED
    vec4 texel = texture(picture, vec2(place.x, rows.x + rows.y * place.y));
    texel.rgb = pow(texel.rgb, vec3(gamma));
#ifdef DECAL
    // Laid over the part's own look, whatever that is.
    own = texel;
    finish.x = 0.0;
#else
    own *= texel;
#endif
    if (own.a < 0.01) discard;
#endif
    if (!lit)
    {
        shown = vec4(pow(mix(own.rgb, paint.rgb, finish.x), vec3(1.0 / gamma)), own.a * paint.a);
        return;
    }

    vec3 lamp = sunColour * lampColour;
    if (!outside && !fibrous && int(kind) / 4 == skin)
    {
        shown = vec4(asShown(mix(filling, paint.rgb, finish.x) * (lamp * fillingSunned + skyColour) + paint.rgb * finish.y * shining * 0.28), own.a * paint.a);
        return;
    }

    vec3 toEye = normalize(-seenAt);
    vec3 smoothly = normalize(seenNormal) * (outside ? 1.0 : -1.0), n = smoothly;
    float wet = 0.25;
    vec3 base = mix(own.rgb, paint.rgb, finish.x);
    bool isCloth = !fibrous && int(kind) / 4 == knitted;
    if (fibrous)
    {
        vec2 fibre = fibres();
        // Hair has a relief of its own, and no tendons.
        base = mix(kind > 3.5 ? own.rgb : tendons(own.rgb, fibre.x), paint.rgb, finish.x);
        // Between the fibres flesh is a deeper red; tendon only grows a little darker.
        float red = clamp(2.0 - 3.0 * own.g / max(own.r, 0.001), 0.0, 1.0);
        base *= 1.0 + (fibre.x - 0.5) * (0.5 + red * vec3(0.1, 0.35, 0.35));
        wet = 0.8;
        n = ruffled(n, 0.0008 * fibre.y * vec2(dFdx(place.x), dFdy(place.x)));
    }
    else if (uneven)
    {
        vec4 bump = bumps(reliefs[int(kind) / 4], isCloth);
        base *= 1.0 + bump.w * (isCloth ? vec3(1.0) : vec3(0.7, 1.0, 1.1));
        n = ruffled(n, vec2(dot(bump.xyz, dFdx(ownPlace)), dot(bump.xyz, dFdy(ownPlace))));
    }

    float facing = clamp(dot(n, toEye), 0.0, 1.0);
    // No light from behind gets into a hollow.
    float rim = pow(1.0 - facing, 4.0) * ownColour.a * ownColour.a;
    // In hollows light goes from tissue to tissue, so they keep the colour of theirs.
    vec3 open = ownColour.a / (1.0 - min(0.9 * base, 0.8) * (1.0 - ownColour.a));

    // Tissue lets light through, red the farthest: the shadow begins late and warm.
    float towardsSun = dot(n, sunDirection);
    if (uneven && int(kind) / 4 == section) towardsSun = max(towardsSun, sunned);
    vec3 through = isCloth ? scattering : translucence;
    vec3 sunlight = clamp((towardsSun + through) / (1.0 + through), 0.0, 1.0);
    vec3 around = mix(groundColour, skyColour, 0.5 + 0.5 * dot(n, up));
    if (isCloth) around = vec3(around.g);
    vec3 light = around * open + lamp * sunlight * sunlight * (0.35 + 0.65 * open);

    // What is wet mirrors with the film on it, which is calmer than the tissue below: a tight spot of light within a broad one.
    vec3 film = normalize(mix(smoothly, n, wet));
    float spot = max(dot(film, normalize(sunDirection + toEye)), 0.0);
    float sharpness = 2.0 / pow(roughness, 4.0);
    float spark = 0.09 * pow(spot, 8.0 + 0.2 * sharpness) + 0.0012 * (sharpness + 8.0) * pow(spot, sharpness);
    spark *= clamp(2.0 * towardsSun, 0.0, 1.0) * (1.0 - smoothstep(0.4, 0.75, roughness));
    vec3 mirrored = mix(groundColour, skyColour * 1.8, smoothstep(-0.2, 0.9, dot(reflect(-toEye, film), up)));
    // On a bright ground an edge of light would be lost; there a darker one parts the form from it.
    vec3 shine = lamp * spark + mirrored * (0.04 + 0.5 * rim * (1.0 - 0.8 * ground)) * (1.0 - roughness);
    vec3 result = base * light + shine * open + paint.rgb * finish.y * shining * (0.28 + 1.3 * rim);
    // From afar the furrows between muscles are finer than a pixel; rounded edges part them in their place. The very edge is spared, or it would come out as dark steps.
    vec2 pixel = millimetres * vec2(length(dFdx(ownPlace)), length(dFdy(ownPlace)));
    float afar = smoothstep(furrowsSeen, furrowsLost, max(pixel.x, pixel.y));
    // On a bright ground only pale forms need an edge; dark ones would get a hard one.
    float edged = 0.45 * ground * clamp(2.0 * result.g, 0.0, 1.0);
    result *= 1.0 - max(edged, fibrous ? 0.5 * afar : 0.25 * afar) * pow(min(1.0 - facing, 0.85), mix(2.5, 1.6, afar));

    // Like glass a faded part is clearest face on and densest along its outline: so many of them in a row still read well.
    float clear = paint.a * (0.55 + 0.45 * paint.a);
    float edge = pow(1.0 - facing, 2.5) * (1.0 - paint.a);
    float alpha = clear + (1.0 - clear) * paint.a * 1.6 * edge;
    // On a bright ground a light edge would be lost, and so would pale glass; what is dark keeps its colour.
    // What shines strongly is dense with its own light, or it would only discolour what is behind it.
    float dense = clamp((finish.y - 1.0) / 3.0, 0.0, 1.0);
    float bright = smoothstep(0.5, 1.0, ground) * (1.0 - paint.a) * (1.0 - dense);
    result = result * (1.0 - 1.15 * bright * clamp(2.2 * result.g, 0.0, 1.0)) + skyColour * 0.7 * edge * (1.0 - bright);
    alpha = pow(mix(alpha, sqrt(alpha), 0.6 * bright), 1.0 / (1.0 + 2.0 * dense));
    shown = vec4(asShown(result), own.a * alpha);
    // Without that shade a picture would blink when it comes to rest; so there is about as much of it before.
    float size = awaited * min(pixel.x, pixel.y);
    float shade = min(0.05 * size, 0.1) + min(1.9 * size, 0.5) * (1.0 - ownColour.a);
    shown.rgb *= 1.0 - (paint.a < 1.0 ? 0.0 : shade) * shadeColour;
}

// A vertex of a part: its place and normal as the camera sees them.
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec2 coordinate;
layout(location = 3) in vec4 colour;
layout(location = 4) in uint part;

uniform samplerBuffer parts;
uniform vec4 anchors[ANCHORS * 3];
uniform vec4 projection;
uniform vec2 shift;
// Half the least width of cords, such as vessels, as it is at depth 1, and that of those that shine; 0 where they are drawn as thin as they are.
uniform vec2 slimmest;
#ifdef OUTLINE
uniform vec2 outlineWidth;
#endif

// A decal lies exactly on its part, though another program draws it.
invariant gl_Position;

flat out int record;
flat out float handedness;
out vec3 seenAt;
out vec3 seenNormal;
out vec3 ownPlace;
out vec2 place;
out vec4 ownColour;
#ifdef COVERED
// Half a width at which nobody finds a cord without help, at depth 1.
uniform float slim;
// 1 for a cord of about that width, 0 for what is plain to see by its size.
out float thin;
#endif

void main()
{
    int first = int(part & RECORD_MASK) * TEXELS;
    vec4 x = texelFetch(parts, first), y = texelFetch(parts, first + 1), z = texelFetch(parts, first + 2);
    vec4 finish = texelFetch(parts, first + 4);
    int anchor = int(finish.w) * 3;
    vec4 ax = anchors[anchor], ay = anchors[anchor + 1], az = anchors[anchor + 2];

    vec4 p = vec4(position, 1.0);
    vec4 moved = vec4(dot(x, p), dot(y, p), dot(z, p), 1.0);
    seenAt = vec3(dot(ax, moved), dot(ay, moved), dot(az, moved));

    // Stretched parts need their normals stretched the other way.
    vec3 squares = x.xyz * x.xyz + y.xyz * y.xyz + z.xyz * z.xyz;
    vec3 n = normal.xyz / max(squares, 1e-12);
    n = vec3(dot(x.xyz, n), dot(y.xyz, n), dot(z.xyz, n));
    seenNormal = vec3(dot(ax.xyz, n), dot(ay.xyz, n), dot(az.xyz, n));

    // A mirrored part turns its triangles around, and a larger one has higher bumps; the fragments have to know.
    float volume = dot(cross(x.xyz, y.xyz), z.xyz) * dot(cross(ax.xyz, ay.xyz), az.xyz);
    handedness = sign(volume) * pow(abs(volume), 1.0 / 3.0);
    record = first;
    ownPlace = position;
    place = coordinate;
    ownColour = colour;
    float radius = float(part / (RECORD_MASK + 1u)) * RADIUS_STEP * abs(handedness);
    float least = (finish.y > 0.0 ? slimmest.y : slimmest.x) * seenAt.z;
#ifdef COVERED
    thin = radius > 0.0 ? 1.0 - smoothstep(2.0, 5.0, radius / (slim * seenAt.z)) : 0.0;
#endif
    if (least > 0.0 && radius > 0.0)
    {
        // From afar cords would break up into single pixels. Twigs stay thinner than their trunk; and all grow across the view alone, or they would come out of what covers them.
        seenAt.xy += normalize(seenNormal).xy * max(clamp(2.0 * radius, 0.7 * least, least) - radius, 0.0);
        // Pale ones, such as nerves, are as bright as bone.
        if (slimmest.x > 0.0) ownColour.rgb *= 1.0 - 0.35 * clamp(2.0 * colour.g, 0.0, 1.0);
    }
    gl_Position = vec4(seenAt.xy * projection.xy, seenAt.z * projection.z + projection.w, seenAt.z);
    gl_Position.xy += shift * seenAt.z;
#ifdef OUTLINE
    // Grown by some pixels; what shows beyond the part itself is its outline.
    vec2 outward = seenNormal.xy * projection.xy;
    gl_Position.xy += normalize(outward + 1e-6) * outlineWidth * gl_Position.w;
    // Nearer by some of its size: a ball that is half sunk in the skin has all of its line.
    gl_Position.z = seenAt.z * (projection.z + projection.w / (seenAt.z - texelFetch(parts, first + 5).w * length(ax.xyz)));
#endif
}

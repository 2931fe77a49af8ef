// What is seen of a covered part through those before it: a veil in its colour, denser along its outline.
flat in int record;
flat in float handedness;
in vec3 seenAt;
in vec3 seenNormal;
in float thin;

uniform samplerBuffer parts;
// By twos, how many pixels of some parts are in sight and how many are covered; and which two are those of each part.
uniform usamplerBuffer counts, shares;
// So many pixels are few for a part.
uniform float few;
// How bright the ground behind the parts is.
uniform float ground;
// Whether this is what nothing covers: only thin cords need more there than their own colour.
uniform bool inSight;

out vec4 shown;

// Of a part that is covered by a smaller share nothing shines through, and from the larger one on all does.
const float hardlyCovered = 0.2, mostlyCovered = 0.8;
const float dense = 0.9;

void main()
{
#ifndef CLOSED
    vec4 finish = texelFetch(parts, record + 4);
    bool twoSided = mod(floor(finish.z * 0.5), 2.0) > 0.5;
    if (!twoSided && gl_FrontFacing != (handedness > 0.0)) discard;
#endif
    float facing = abs(dot(normalize(seenNormal), normalize(seenAt)));
    // Brighter than the part itself, or it would be lost on flesh.
    vec3 colour = texelFetch(parts, record + 3).rgb;
    colour = mix(pow(colour / max(max(colour.r, colour.g), max(colour.b, 0.01)), vec3(1.0 / 2.2)), vec3(1.0), 0.1);
    // On a bright ground the lightest lines are lost beside the body.
    colour *= 1.0 - 0.3 * ground * thin;
    // What is dense needs its edges darker to look round, and to be told from others beside it.
    vec3 rounded = colour * mix(0.6, 1.0, smoothstep(0.0, 0.8, facing));
    if (inSight)
    {
        shown = vec4(rounded, 0.8 * thin);
        return;
    }

    int veil = 2 * int(texelFetch(shares, record / TEXELS).r);
    float seen = float(texelFetch(counts, veil).r), hidden = float(texelFetch(counts, veil + 1).r), all = max(1.0, seen + hidden);
    float strength = smoothstep(hardlyCovered, mostlyCovered, hidden / all);
    // What is large reads better with a pale middle; what is small would be lost.
    float large = smoothstep(1.0, 6.0, all / few) * (1.0 - thin);
    shown = vec4(mix(rounded, colour, large), max(strength, thin) * dense * mix(1.0, mix(1.0, 0.5, smoothstep(0.0, 0.7, facing)), large));
}

in vec2 place;

uniform sampler2D picture;

out vec4 shown;

void main()
{
    shown = texture(picture, place);
}

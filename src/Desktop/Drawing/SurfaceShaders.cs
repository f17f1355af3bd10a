using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>The features that a surface needs from its shader; each combination is compiled when first seen.</summary>
[Flags]
internal enum ShaderFeatures
{
    Lit = 0,
    Unlit = 1,
    Hot = 2,
    Cold = 3,
    Shadow = 4,
    KindMask = 7,

    Skinned = 8,
    Textured = 16,
    Cutout = 32,
    Sway = 64,

    /// <summary>Soft shadows and highlights.</summary>
    Fine = 128,

    /// <summary>Snow that leaves steep rock bare.</summary>
    Snow = 256,

    /// <summary>Glass and water in the texture, which mirror the sky.</summary>
    Mirror = 512,

    /// <summary>Ground whose texture holds relief.</summary>
    Relief = 1024,

    /// <summary>Without point lights and grain. Only for software rendering, which also computes the branches that it doesn't take.</summary>
    Bare = 2048,
    Count = 4096,
}

/// <summary>The shaders of everything in the world but the sky.</summary>
internal sealed class SurfaceShaders : IDisposable
{
    /// <summary>All that makes a difference in thermal vision. Without this mask, the same shader would be compiled several times.</summary>
    private const ShaderFeatures Thermal = ShaderFeatures.KindMask | ShaderFeatures.Skinned | ShaderFeatures.Sway | ShaderFeatures.Snow;

    private readonly ShaderProgram?[] _programs = new ShaderProgram?[(int)ShaderFeatures.Count];

    /// <summary>Camera, lights and atmosphere: the same in all of the world's shaders, and laid out as <see cref="FrameData"/>.</summary>
    public const string Frame = """
        layout(std140) uniform Frame
        {
            mat4 viewProjection;
            mat4 shadowMatrix;
            mat4 landShadowMatrix;
            vec4 eye;         // w: time
            vec4 toSun;       // w: 1 when there are shadows
            vec4 sunLight;    // w: how much of the surfaces' grain can be seen
            vec4 skyLight;    // w: normal bias of the landscape's shadows
            vec4 groundLight; // w: how much the slope of ground relief turns it to the sun
            vec4 fogColor;    // w: 1 in thermal vision
            vec4 fog;         // scale, offset, density, sun's share in the haze
            vec4 skyHorizon;  // w: 1 when there is fog
            vec4 skyZenith;
            vec4 wind;        // w: normal bias of the other shadows
            vec4 lampPlaces[8]; // w: 1 / range squared
            vec4 lampColors[8];
        };

        """;

    /// <summary>The colour of the atmosphere in a direction, without clouds: for the sky, and for the fog into which far things fade.</summary>
    public const string Atmosphere = """
        vec3 atmosphere(vec3 direction)
        {
            float height = max(direction.y, 0.0);
            float low = (1.0 - height) * (1.0 - height);
            vec3 color = mix(skyZenith.rgb, skyHorizon.rgb, low * low);
            float thick = clamp(1.0 - height * 4.0, 0.0, 1.0);
            color = mix(color, fogColor.rgb, thick * thick * skyHorizon.w);
            float near = max(dot(direction, toSun.xyz), 0.0);
            near *= near;
            return color + (1.0 - color) * sunLight.rgb * (near * near * fog.w);
        }

        """;

    private const string Vertex = Frame + """
        layout(location = 0) in vec3 inPlace;
        layout(location = 1) in vec3 inNormal;
        layout(location = 2) in vec4 inColor;
        layout(location = 3) in vec2 inUv;
        layout(location = 4) in vec4 inBones;

        uniform mat4 model;      // the last row holds 1 / scale squared
        uniform vec4 surface[4]; // colour; emission, gloss; sway, 1 when glowing, 1 when transparent, repeats of the grain; kind of grain

        #ifdef SKINNED
        layout(std140) uniform Bones { vec4 bones[768]; };
        #endif

        #if KIND != 4
        out vec3 toEye;
        out vec4 color;
        #endif
        #if KIND == 0 || KIND == 2 || KIND == 3
        out vec3 normal;
        #endif
        #if KIND == 0
        out vec3 shadowPlace;
        #endif
        #ifdef TEXTURED
        out vec2 uv;
        #endif

        void main()
        {
            vec4 place = vec4(inPlace, 1.0);
        #ifdef SKINNED
            int a = int(inBones.x) * 3;
            int b = int(inBones.y) * 3;
            float share = inBones.z * (1.0 / 255.0);
            vec4 x = mix(bones[b], bones[a], share);
            vec4 y = mix(bones[b + 1], bones[a + 1], share);
            vec4 z = mix(bones[b + 2], bones[a + 2], share);
            vec3 world = vec3(dot(x, place), dot(y, place), dot(z, place));
            vec3 turned = vec3(dot(x.xyz, inNormal), dot(y.xyz, inNormal), dot(z.xyz, inNormal));
        #else
            vec3 world = (model * place).xyz;
            vec3 turned = mat3(model) * (inNormal * vec3(model[0].w, model[1].w, model[2].w));
        #endif
        #if KIND == 0
            // Before the wind moves it, as the shadow maps leave the wind out.
            vec3 straight = normalize(turned);
            // Shifted towards the sun, as leaves and cloth are also lit from behind.
            float start = dot(straight, toSun.xyz) < 0.0 ? -wind.w : wind.w;
            shadowPlace = (shadowMatrix * vec4(world + straight * start, 1.0)).xyz;
        #endif
        #ifdef SWAY
            float phase = dot(world, vec3(0.21, 0.13, 0.17));
            float gust = sin(eye.w * 1.7 + phase) + 0.5 * sin(eye.w * 4.1 + phase * 5.0);
            world += wind.xyz * (gust * surface[2].x * inColor.a);
        #endif
            gl_Position = viewProjection * vec4(world, 1.0);
        #if KIND != 4
            toEye = eye.xyz - world;
            color = inColor * surface[0];
        #ifdef SWAY
            color.a = 1.0;
        #endif
        #endif
        #if KIND == 0
            color.rgb *= color.rgb;
            normal = straight;
        #elif KIND == 2 || KIND == 3
            normal = turned;
        #endif
        #ifdef TEXTURED
            uv = inUv;
        #endif
        }
        """;

    private const string Fragment = Frame + Atmosphere + """
        uniform vec4 surface[4];
        #ifdef TEXTURED
        uniform sampler2D albedoMap;
        in vec2 uv;
        #endif

        #if KIND == 4
        void main()
        {
        #ifdef CUTOUT
            if (texture(albedoMap, uv).a < 0.5)
                discard;
        #endif
        }
        #else

        in vec3 toEye;
        in vec4 color;
        out vec4 result;

        vec3 withFog(vec3 seen, float distance, vec3 away)
        {
            float thick = clamp(distance * fog.x + fog.y, 0.0, 1.0);
            thick = max(thick, 1.0 - exp2(distance * fog.z));
            return mix(seen, atmosphere(away), thick);
        }

        #if KIND != 1
        in vec3 normal;

        #ifdef SNOW
        // Like a sine, but cheaper.
        float wave(float at)
        {
            at = fract(at) * 2.0 - 1.0;
            return 4.0 * at * (1.0 - abs(at));
        }

        // 1 where snow lies, 0 on bare rock, which is where alpha is below a half.
        // The edge is made of waves, as the texels of a texture would show in the scope.
        float snowAt(vec3 place)
        {
            float ragged = wave(place.x * 0.17 + 0.32 * wave(place.z * 0.11)) + wave(place.z * 0.21 + 0.32 * wave(place.x * 0.095))
                + 0.6 * wave(place.x * 0.46 + 0.48 * wave(place.x * 0.13 + place.z * 0.27));
            float hold = color.a - 0.5 + ragged * 0.02;
            float soft = fwidth(hold) * 0.7 + 0.002;
            return smoothstep(-soft, soft, hold);
        }

        // Grey rock in uneven layers.
        vec3 rockAt(vec3 place)
        {
            float height = place.y + 0.3 * wave(place.x * 0.05) + 0.3 * wave(place.z * 0.043);
            float layer = clamp(wave(height * 0.33) * 2.5 + wave(height * 0.78) * 2.5, -1.0, 1.0);
            return vec3(0.5, 0.52, 0.56) * (1.0 + layer * 0.1);
        }
        #endif
        #endif

        #if KIND == 1
        void main()
        {
            vec4 seen = color;
        #ifdef TEXTURED
            seen *= texture(albedoMap, uv);
        #endif
            float distance = length(toEye);
            // Glowing surfaces are not dimmed by haze.
            vec3 misty = withFog(seen.rgb, distance, -toEye / distance);
            result = vec4(mix(misty, seen.rgb, surface[2].y), seen.a);
        }

        #elif KIND == 0
        in vec3 shadowPlace;
        uniform sampler2DShadow shadowMap;
        uniform sampler2DShadow landShadowMap;
        #ifdef TEXTURED
        uniform sampler2D grainMap;
        #endif
        uniform int lampCount;

        float openIn(sampler2DShadow map, vec3 place)
        {
        #ifdef FINE
            // A rotated grid: its samples pass an edge one after the other, which leaves no steps along it.
            vec4 texel = vec4(0.75, 0.25, -0.75, -0.25) / SHADOW_SIZE;
            return 0.25 * (textureLod(map, place + vec3(texel.xy, 0.0), 0.0)
                + textureLod(map, place + vec3(texel.wx, 0.0), 0.0)
                + textureLod(map, place + vec3(texel.zw, 0.0), 0.0)
                + textureLod(map, place + vec3(texel.yz, 0.0), 0.0));
        #else
            return textureLod(map, place, 0.0);
        #endif
        }

        // From 0 at the edge of a shadow map to 1 further inside.
        float inside(vec3 place)
        {
            vec2 out_ = abs(place.xy - 0.5);
            return clamp((0.5 - max(out_.x, out_.y)) * 12.0, 0.0, toSun.w);
        }

        float sunshine(vec3 facing)
        {
            float near = inside(shadowPlace);
            float open = openIn(shadowMap, shadowPlace);
            if (near < 1.0)
            {
                vec3 place = (landShadowMatrix * vec4(eye.xyz - toEye + facing * skyLight.w, 1.0)).xyz;
                open = mix(mix(1.0, openIn(landShadowMap, place), inside(place)), open, near);
            }
            return open;
        }

        void main()
        {
            // Multisampling also extrapolates the colour just outside its triangle, where it can drop below 0.
            vec4 albedo = clamp(color, 0.0, 1.0);
            float polish = surface[1].w;
        #ifdef TEXTURED
            vec2 at = uv;
        #ifdef SNOW
            vec3 place = eye.xyz - toEye;
            float snow = snowAt(place);
            // On steep rock the texture is projected from the side, along the diagonal closer to the wall: along the other, it would smear.
            at = snow > 0.5 || normal.y > 0.8 ? uv : vec2(normal.x * normal.z < 0.0 ? place.x + place.z : place.x - place.z, place.y) * 0.2;
        #endif
            vec4 texel = texture(albedoMap, at);
        #ifdef CUTOUT
            if (texel.a < 0.5)
                discard;
        #endif
        #ifdef RELIEF
            float slope = texel.g * 2.0 - 1.004;
        #endif
        #ifdef SNOW
            slope *= snow;
            texel.rgb = snow < 1.0 ? mix(rockAt(place) * texel.b, texel.rrr, snow) : texel.rrr;
            polish *= snow;
        #elif defined(MIRROR)
            vec2 pane = texel.gb; // the share that is mirrored, and how far it leans back
            texel.rgb = texel.rrr;
            polish *= pane.x;
        #elif defined(RELIEF)
            texel.rgb = texel.rrr;
        #endif
            albedo.rgb *= texel.rgb * texel.rgb;
        #ifndef BARE
            if (sunLight.w * surface[2].w > 0.0)
            {
                vec4 kind = surface[3];
        #ifdef SNOW
                kind = mix(vec4(1.25, 0.0, 0.0, 0.0), kind, snow);
        #endif
                vec2 near = at * surface[2].w;
        #ifdef RELIEF
                vec4 grain = texture(grainMap, near) - 0.5;
        #else
                vec4 grain = texture(grainMap, near * 0.29 + 0.37) + texture(grainMap, near) - 1.0;
        #endif
                albedo.rgb *= max(1.0 + dot(grain, kind) * sunLight.w, 0.1);
            }
        #endif
        #endif
            float distance = length(toEye);
            vec3 back = toEye / distance;
            // Compared with false, since gl_FrontFacing by itself comes out wrong on some GPUs.
            vec3 facing = normalize(gl_FrontFacing == false ? -normal : normal);
            float sun = dot(facing, toSun.xyz);
        #ifdef RELIEF
            sun += slope * groundLight.w;
        #endif
            sun = max(sun, 0.0);
            if (sun > 0.0)
                sun *= sunshine(facing);
            vec3 ambient = mix(groundLight.rgb, skyLight.rgb, facing.y * 0.5 + 0.5);
            vec3 light = ambient + sunLight.rgb * sun;
        #ifndef BARE
            // Counted down, as Mesa would unroll a loop that starts at 0 to all eight lamps, which software rendering then computes for each pixel.
            for (int i = lampCount - 1; i >= 0; i--)
            {
                vec3 way = lampPlaces[i].xyz - eye.xyz + toEye;
                float square = dot(way, way);
                float rest = max(1.0 - square * lampPlaces[i].w, 0.0);
                float near = max(dot(facing, way) * inversesqrt(square + 0.0001), 0.0) * 0.8 + 0.2;
                light += lampColors[i].rgb * (rest * rest * near);
            }
        #endif
            vec3 seen = albedo.rgb * light + surface[1].rgb;
        #ifdef FINE
            float lean = max(dot(facing, back), 0.0);
            float edge = 1.0 - lean;
            edge *= edge;
            seen += skyLight.rgb * (edge * edge * (0.06 + polish * 0.5) * (facing.y * 0.5 + 0.5));
            if (polish * sun > 0.0)
            {
                float shine = max(dot(facing, normalize(back + toSun.xyz)), 0.0);
                seen += sunLight.rgb * (pow(shine, 8.0 + polish * 120.0) * polish * sun * 1.5);
            }
        #ifndef TEXTURED
            // Polished metal and lenses mirror the sky, and dark ground below it, in their own hue, and scatter less light.
            // Landscapes have textures, and are spared the cost.
            float mirror = max(polish - 0.1, 0.0);
            vec3 hue = albedo.rgb / (max(albedo.r, max(albedo.g, albedo.b)) + 0.001);
            vec3 way = 2.0 * lean * facing - back;
            vec3 sky = atmosphere(way);
            sky = mix(groundLight.rgb * 0.5, sky * sky, clamp(way.y * 4.0 + 0.5, 0.0, 1.0));
            // Half as colourful as it is: steel under a blue sky would look painted.
            sky = 0.5 * (sky + dot(sky, vec3(0.3, 0.5, 0.2)));
            seen += sky * hue * (mirror * (0.25 + 0.75 * edge)) - albedo.rgb * light * mirror;
        #endif
        #endif
        #ifdef MIRROR
            if (pane.x > 0.0)
            {
                vec3 tilted = normalize(facing + vec3(0.0, pane.y, 0.0));
                float slant = 1.0 - max(dot(tilted, back), 0.0);
                vec3 upwards = reflect(-back, tilted);
                // Seen from above, some panes would mirror the ground, and look like holes among the others.
                upwards.y = abs(upwards.y);
                vec3 above = atmosphere(upwards);
                seen += above * above * (pane.x * (0.45 + 0.55 * slant * slant));
            }
        #endif
            // Tone mapping and gamma: bright light rolls off instead of clipping.
            seen = sqrt(seen * inversesqrt(1.0 + seen * seen));
            result = vec4(withFog(seen, distance, -back), 1.0);
        }

        #else
        float noise()
        {
            return fract(sin(dot(floor(gl_FragCoord.xy * 0.5), vec2(12.9898, 78.233)) + fract(eye.w) * 61.0) * 43758.5453) - 0.5;
        }

        void main()
        {
            float facing = max(dot(normalize(normal), normalize(toEye)), 0.0);
        #if KIND == 2
            vec3 seen = mix(vec3(0.86, 0.72, 0.52), vec3(1.0, 0.99, 0.95), facing) + noise() * 0.04;
        #else
            float warmth = dot(color.rgb, vec3(0.3, 0.5, 0.2));
        #ifdef SNOW
            warmth *= mix(0.4, 1.0, snowAt(eye.xyz - toEye));
        #endif
            warmth = warmth * (0.45 + 0.4 * facing) + max(normal.y, 0.0) * 0.04;
            vec3 seen = vec3(0.10, 0.13, 0.18) + vec3(0.34, 0.40, 0.50) * warmth + noise() * 0.05;
        #endif
            result = vec4(seen, mix(1.0, color.a, surface[2].z));
        }
        #endif
        #endif
        """;

    public ShaderProgram Get(ShaderFeatures features)
    {
        if ((features & ShaderFeatures.KindMask) is ShaderFeatures.Hot or ShaderFeatures.Cold)
            features &= Thermal;
        return _programs[(int)features] ??= Compile(features);
    }

    public void Dispose()
    {
        foreach (var program in _programs)
            program?.Dispose();
    }

    public static ShaderFeatures KindOf(Shading shading) => shading switch
    {
        Shading.Lit => ShaderFeatures.Lit,
        Shading.ThermalHot => ShaderFeatures.Hot,
        Shading.ThermalCold => ShaderFeatures.Cold,
        _ => ShaderFeatures.Unlit,
    };

    private static ShaderProgram Compile(ShaderFeatures features)
    {
        var defines = $"#define KIND {(int)(features & ShaderFeatures.KindMask)}\n#define SHADOW_SIZE {ShadowMap.Size}.0\n";
        foreach (var feature in (ReadOnlySpan<ShaderFeatures>)[ShaderFeatures.Skinned, ShaderFeatures.Textured, ShaderFeatures.Cutout, ShaderFeatures.Sway, ShaderFeatures.Fine, ShaderFeatures.Snow, ShaderFeatures.Mirror, ShaderFeatures.Relief, ShaderFeatures.Bare])
        {
            if (features.HasFlag(feature))
                defines += $"#define {feature.ToString().ToUpperInvariant()}\n";
        }
        return new ShaderProgram(Vertex, Fragment, defines);
    }
}

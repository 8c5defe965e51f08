using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// Pictures that stand in water. Each is coloured by itself: a layer for all that stands in the same water takes four times as long.
sealed class WetPaint
{
    /// Below the line a pixel takes on the water's colour, or is gone.
    const string Program = """
        uniform shader picture;
        uniform float3 worldX, worldY;
        uniform float4 waves;
        uniform float softness, cuts;
        uniform half4 tint, water;
        half4 main(float2 place) {
            float3 at = float3(place, 1);
            float depth = waves.x + waves.y * sin(waves.z + waves.w * dot(worldX, at)) - dot(worldY, at);
            half4 dry = picture.eval(place) * tint;
            half4 wet = cuts > 0 ? half4(0) : half4(water.rgb * dry.a, dry.a);
            return mix(dry, wet, half(saturate(depth / softness + 0.5)) * water.a);
        }
        """;

    readonly SKRuntimeShaderBuilder _shader = SKRuntimeEffect.BuildShader(Program);
    readonly SKPaint _paint = new();
    readonly Dictionary<(Color, Color), SKColorFilter> _below = [];

    /// For what is wholly below the waves.
    public SKColorFilter Below(Waterline water, Color tint)
    {
        var colors = (tint.Fade(1), water.Tint.Fade(water.Strength));
        if (_below.TryGetValue(colors, out var known)) return known;
        if (_below.Count > 500) _below.Clear();
        var wash = SKColorFilter.CreateBlendMode(colors.Item2.ToSkia(), SKBlendMode.SrcATop);
        // Most have no colour of their own, and the water's alone takes half the time.
        if (colors.Item1 == Color.White) return _below[colors] = wash;
        using var own = SKColorFilter.CreateBlendMode(colors.Item1.ToSkia(), SKBlendMode.Modulate);
        return _below[colors] = SKColorFilter.CreateCompose(wash, own);
    }

    /// For what the waves cross. Its corner in the image is `from`, `shown` is its place on the canvas as that is turned now; `toWorld` leads on from there.
    public void Paint(SKCanvas canvas, SKImage image, SKPoint from, SKRect shown, SKSamplingOptions sampling, Color tint, Waterline water, in Matrix3x2 toWorld)
    {
        using var picture = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, sampling, SKMatrix.CreateTranslation(shown.Left - from.X, shown.Top - from.Y));
        _shader.Children["picture"] = picture;
        var set = _shader.Uniforms;
        set["worldX"] = new[] { toWorld.M11, toWorld.M21, toWorld.M31 };
        set["worldY"] = new[] { toWorld.M12, toWorld.M22, toWorld.M32 };
        set["waves"] = new[] { water.Height, water.Wave, water.Frequency * Clock.Now % MathF.Tau, water.Density };
        set["softness"] = MathF.Sqrt(MathF.Abs(toWorld.GetDeterminant()));
        set["cuts"] = water.Cuts ? 1f : 0;
        set["tint"] = new[] { tint.R * tint.A, tint.G * tint.A, tint.B * tint.A, tint.A };
        set["water"] = new[] { water.Tint.R, water.Tint.G, water.Tint.B, water.Cuts ? 1 : water.Strength };
        using var shader = _shader.Build();
        _paint.Shader = shader;
        canvas.DrawRect(shown, _paint);
        _paint.Shader = null;
    }
}

/*
 * Compiles shader text with a set of #define words into an OpenGL program, and later hands that
 * program its values for drawing. Make builds and links it, and gives null after logging an error.
 * The constructor then lists the uniforms whose names begin with an underscore, and Apply walks
 * that list in the same order, taking each value from the first block that has it. The other
 * uniforms belong to the engine, which reaches them through the public locations. Shader keeps the
 * programs and makes a new one when Generation no longer matches that of Gpu.
 */
using System.Text;
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>A shader with certain features, compiled.</summary>
sealed class ShaderProgram
{
    struct Value
    {
        public int Location, Property, Size;
        public bool IsTexture, IsNumber;
        /// <summary>
        /// What was sent last. OpenGL keeps uniforms with their program, so an equal value need not
        /// be sent again; setting one past Apply would make this untrue.
        /// </summary>
        public Vector4 Last;
    }

    static readonly Dictionary<string, string> texts = [];

    readonly GpuName name;
    readonly Value[] values;

    public int Generation => name.Generation;
    public uint Id => name.Id;

    /// <summary>How the textures are read with which it was first drawn; null before that.</summary>
    public int[]? Samplers { get; private set; }

    // What the engine itself sets; -1 where the program has no use for it.
    public readonly int SunWay, SunColour, LampPlace, LampColour, LampWay, Bones, Limbs, Slots, Blending;

    ShaderProgram(uint id)
    {
        name = new(id, GpuName.Program);
        // Uniform1 below writes to the program in use, so this must come first. The program stays
        // in use afterwards.
        Gl.UseProgram(id);
        Gl.UniformBlockBinding(id, Gl.GetUniformBlockIndex(id, "View"), 0);
        Gl.GetProgram(id, ProgramPropertyARB.ActiveUniforms, out var count);
        var found = new List<Value>();
        var textures = 0;
        for (uint i = 0; i < count; i++)
        {
            var text = Gl.GetActiveUniform(id, i, out var size, out var type);
            var location = Gl.GetUniformLocation(id, text);
            if (text[0] != '_') continue;
            var isTexture = type == UniformType.Sampler2D;
            // Texture units are counted from 0 in the order of the list: _MainTex, _Color,
            // _EmissionMap give units 0, none and 1. Apply counts the same way, so both must go
            // through the same order.
            if (isTexture) Gl.Uniform1(location, textures++);
            // OpenGL names an array by its first element, "_Rows[0]", while the blocks know it as
            // "_Rows".
            ShaderProperty property = text.Split('[')[0];
            // NaN equals no ordinary number, so the first value is sent even when it is zero.
            found.Add(new()
            {
                Location = location, Property = property.Id, Size = size, IsTexture = isTexture, IsNumber = type == UniformType.Float,
                Last = new(float.NaN, 0, 0, 0),
            });
        }
        values = [.. found];
        int Find(string text) => Gl.GetUniformLocation(id, text);
        SunWay = Find("SunWay");
        SunColour = Find("SunColour");
        Bones = Find("Bones");
        Limbs = Find("Limbs");
        Slots = Find("Slots");
        Blending = Find("Blending");
        // Set once, as it stays with the program. This unit and the next have to lie beyond those
        // counted above.
        if (Find("ShadowMap") is >= 0 and var shadows) Gl.Uniform1(shadows, ShadowMap.Unit);
        if (Find("SceneDepth") is >= 0 and var depth) Gl.Uniform1(depth, SolidDepth.Unit);
        LampPlace = Find("LampPlace");
        LampColour = Find("LampColour");
        LampWay = Find("LampWay");
    }

    public static ShaderProgram? Make(string shader, string source, string features)
    {
        // GLSL wants the version before all else. Features "MAP GROUND" add the lines "#define
        // MAP" and "#define GROUND".
        var head = new StringBuilder("#version 330 core\n");
        foreach (var feature in features.Split(' ', StringSplitOptions.RemoveEmptyEntries)) head.Append("#define ").Append(feature).Append('\n');
        var program = Gl.CreateProgram();
        var fine = true;
        List<uint> parts = [];
        (ShaderType, string)[] stages = [(ShaderType.VertexShader, "VERTEX"), (ShaderType.FragmentShader, "FRAGMENT")];
        foreach (var (type, stage) in stages)
        {
            var part = Gl.CreateShader(type);
            Gl.ShaderSource(part, $"{head}#define {stage}\n{Text("Common")}\n#line 1\n{Text(source)}");
            Gl.CompileShader(part);
            if (Gl.GetShader(part, ShaderParameterName.CompileStatus) == 0)
            {
                Log.Error($"The {stage.ToLowerInvariant()} part of the shader \"{shader}\" ({features}) does not compile: {Gl.GetShaderInfoLog(part)}");
                fine = false;
            }
            Gl.AttachShader(program, part);
            // Only marks the part: it lives until it is detached after linking, or goes with the
            // program when something fails.
            Gl.DeleteShader(part);
            parts.Add(part);
            if (!fine) break;
        }
        if (fine)
        {
            if (IsSoftware) NativeHeap.EmptyForProgram();
            Gl.LinkProgram(program);
            if (Gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0)
            {
                // A driver keeps a part's text, and what it made of it, for as long as it belongs to a program.
                foreach (var part in parts) Gl.DetachShader(program, part);
                return new(program);
            }
            Log.Error($"The parts of the shader \"{shader}\" ({features}) do not fit together: {Gl.GetProgramInfoLog(program)}");
        }
        Gl.DeleteProgram(program);
        return null;
    }

    /// <summary>
    /// The name has to match an embedded resource, or the reader throws.
    /// </summary>
    static string Text(string file)
    {
        if (texts.TryGetValue(file, out var text)) return text;
        using var reader = new StreamReader(typeof(ShaderProgram).Assembly.GetManifestResourceStream($"Shaders/{file}.glsl")!);
        return texts[file] = reader.ReadToEnd();
    }

    /// <summary>Hands the program its values. The first block that has one wins. The program must be in use.</summary>
    public void Apply(PropertyBlock? part, PropertyBlock? renderer, PropertyBlock material, PropertyBlock defaults, PropertyBlock? last = null)
    {
        var unit = 0;
        var samplers = Samplers is null ? new List<int>() : null;
        for (var i = 0; i < values.Length; i++)
        {
            ref var value = ref values[i];
            var id = value.Property;
            // The defaults are taken without asking whether they have it, so the lookups below can
            // come back empty.
            var source = part is not null && part.Has(id) ? part : renderer is not null && renderer.Has(id) ? renderer
                : material.Has(id) ? material : Shader.Globals.Has(id) ? Shader.Globals
                : last is not null && last.Has(id) ? last : defaults;
            if (value.IsTexture)
            {
                source.TryGet(id, out Texture? texture);
                var shown = texture.Live() ?? Texture.White;
                // A missing or destroyed texture is bound as white and not skipped, or the later
                // ones would move to wrong units.
                shown.Bind(unit++);
                samplers?.Add(shown.SamplerKind);
            }
            else if (value.Size > 1)
            {
                source.TryGet(id, out Vector4[]? row);
                // Sent at every call, without a comparison. Of 40 vectors for an array of 32, the
                // first 32 go out.
                if (row is not null) Set(value.Location, row.AsSpan(0, Math.Min(row.Length, value.Size)));
            }
            else
            {
                source.TryGet(id, out Vector4 now);
                if (value.Last.Equals(now)) continue;
                value.Last = now;
                if (value.IsNumber) Gl.Uniform1(value.Location, now.X);
                else Gl.Uniform4(value.Location, now.X, now.Y, now.Z, now.W);
            }
        }
        if (samplers is not null) Samplers = [.. samplers];
    }

    public static unsafe void Set(int location, ReadOnlySpan<Vector4> row)
    {
        // The count is in vectors, not floats: 3 vectors are 12 floats.
        fixed (Vector4* first = row) Gl.Uniform4(location, (uint)row.Length, (float*)first);
    }
}

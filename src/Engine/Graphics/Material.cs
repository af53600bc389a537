namespace Diya;

/// <summary>How something is drawn: a shader and values for it. Many renderers may share one.</summary>
public sealed class Material : EngineObject
{
    /// <summary>As its "_ZTest", this lets a material show through whatever is nearer.</summary>
    public const int AlwaysDrawn = 8;

    static readonly ShaderProperty colour = "_Color", mainTexture = "_MainTex";

    readonly HashSet<string> keywords = [], passesOff = [];
    ShaderFeature switches;

    /// <summary>Without a shader, nothing is drawn.</summary>
    public Material(Shader? shader)
    {
        Shader = shader;
        Name = shader?.Name ?? "";
        Queue = shader?.Queue ?? 2000;
    }

    public Material(string shader) : this(Shader.Find(shader)) { }

    /// <summary>A copy that can be changed by itself.</summary>
    public Material(Material original)
    {
        Shader = original.Shader;
        Name = original.Name;
        Queue = original.Queue;
        Properties.CopyFrom(original.Properties);
        keywords.UnionWith(original.keywords);
        passesOff.UnionWith(original.passesOff);
        switches = original.switches;
    }

    public Shader? Shader { get; set; }

    /// <summary>When it is drawn: solid things around 2000, those with holes 2450, see-through ones 3000 and up, far ones first.</summary>
    public int Queue { get; set; }

    public PropertyBlock Properties { get; } = new();

    /// <summary>Whether the shader knows a value of that name, or the material carries one.</summary>
    public bool Has(ShaderProperty property) => Properties.Has(property) || Shader is { } shader && shader.Defaults.Has(property);

    public void Set(ShaderProperty property, float value) => Properties.Set(property, value);
    public void Set(ShaderProperty property, int value) => Properties.Set(property, value);
    public void Set(ShaderProperty property, Vector4 value) => Properties.Set(property, value);
    public void Set(ShaderProperty property, Colour value) => Properties.Set(property, value);
    public void Set(ShaderProperty property, Texture? value) => Properties.Set(property, value);
    public void Set(ShaderProperty property, in Matrix value) => Properties.Set(property, value);

    public float Float(ShaderProperty property) => Source(property).Float(property);
    public int Int(ShaderProperty property) => Source(property).Int(property);
    public Vector4 Vector(ShaderProperty property) => Source(property).Vector(property);
    public Colour Colour(ShaderProperty property) => Source(property).Colour(property);
    public Texture? Texture(ShaderProperty property) => Source(property).Texture(property);

    PropertyBlock Source(ShaderProperty property) => Properties.Has(property) || Shader is null ? Properties : Shader.Defaults;

    /// <summary>The colour that everything is multiplied by.</summary>
    public Colour Tint
    {
        get => Colour(colour);
        set => Set(colour, value);
    }

    public Texture? MainTexture
    {
        get => Texture(mainTexture);
        set => Set(mainTexture, value);
    }

    /// <summary>Stretches and shifts the main texture.</summary>
    public void SetTiling(Vector2 scale, Vector2 offset) => Set("_MainTex_ST", new Vector4(scale.X, scale.Y, offset.X, offset.Y));

    public IReadOnlyCollection<string> Keywords => keywords;

    /// <summary>Switches a feature of the shader, such as "_ALPHATEST_ON".</summary>
    public void SetKeyword(string keyword, bool on)
    {
        if (!(on ? keywords.Add(keyword) : keywords.Remove(keyword))) return;
        switches = ShaderFeature.None;
        foreach (var word in keywords) switches |= ShaderFeatures.OfKeyword(word);
    }

    public bool HasKeyword(string keyword) => keywords.Contains(keyword);

    /// <summary>Switches one of the shader's passes, such as "ShadowCaster".</summary>
    public void SetPass(string pass, bool on) => _ = on ? passesOff.Remove(pass) : passesOff.Add(pass);
    public bool HasPass(string pass) => !passesOff.Contains(pass);

    internal ShaderFeature Features => switches | Properties.Features;
}

using Diya.Art.Kit;

namespace Qel;

/// <summary>The pictures and colours that emblems are made of. A picture is only drawn when somebody first asks for it.</summary>
public sealed class GuildEmblemSet
{
    /// <summary>Paths of sprites that fill their textures; id 1 is the first.</summary>
    public List<string> backgrounds = [], symbols = [];
    /// <summary>Where the symbol stands, in shares of the emblem's side from its bottom left.</summary>
    public Rect symbolRect = new(0.2f, 0.2f, 0.6f, 0.6f);
    /// <summary>In pixels.</summary>
    public int bakeSize = 128;

    public List<Colour> brahmaShades = Shades("#FFF3C4 #FFE49A #FFD75E #FFC21E #F0A500 #D98800 #B36B00 #8A5200");
    public List<Colour> shivaShades = Shades("#CFE8FF #9FD0FF #5FB0FF #2E8BFF #1E73E8 #1453B0 #0E3A80 #5A4FE0");
    public List<Colour> vishnuShades = Shades("#FFD2C4 #FF9F86 #FF6F52 #FF422A #E8331E #B81E0E #8A1408 #C0202D");

    public static GuildEmblemSet? Active
    {
        get => field ??= Resources.Load<GuildEmblemSet>(nameof(GuildEmblemSet));
        set => field = value ?? field;
    }

    public Sprite? Background(int bgId) => Pick(backgrounds, bgId);
    public Sprite? Symbol(int symId) => Pick(symbols, symId);

    static Sprite? Pick(List<string> paths, int id) => id >= 1 && id <= paths.Count ? Resources.Load<Sprite>(paths[id - 1]) : null;

    static List<Colour> Shades(string colours) => [.. colours.Split(' ').Select(Colour.Parse)];

    [OnLoad(StartStep.GameParts)]
    static void Offer() => Resources.AddMaker<GuildEmblemSet>(nameof(GuildEmblemSet), static _ => new()
    {
        backgrounds = [.. EmblemGrounds.Paths],
        symbols = [.. EmblemSymbols.Paths],
        symbolRect = new(0.17f, 0.195f, 0.66f, 0.66f),
        bakeSize = EmblemGrounds.Side,
    });
}

using SkiaSharp;

namespace Diya.Art.Kit;

/// <summary>The symbols of guild emblems: white, to be tinted, with a dark edge that parts them from any background.</summary>
public static class EmblemSymbols
{
    const string Folder = "Emblems/Symbols/";
    const int Side = 256;
    /// <summary>The width of an outline on the grid of the icons.</summary>
    const float Edge = 1.6f;
    /// <summary>How much smaller than its square a symbol is drawn that fills it.</summary>
    const float Compactness = 1.15f;

    /// <summary>Guilds keep their symbol by its place here. The first twenty-four are the plain ones.</summary>
    static readonly string[] icons =
    [
        "Star", "StarFourPoints", "MoonWaningCrescent", "WhiteBalanceSunny", "Water", "Fire", "Leaf", "LightningBolt",
        "CardsHeart", "CardsDiamond", "CardsSpade", "CardsClub", "Triangle", "CircleDouble", "Hexagon", "Shield",
        "Sword", "Key", "Bell", "Anchor", "Flag", "Feather", "Waves", "ImageFilterHdr",

        "own/lotus", "own/trident", "own/lamp", "own/helm", "own/orb", "own/potion", "own/gauntlet", "own/cuirass",
        "DharmaWheel", "TempleHindu", "Meditation", "Crown", "SwordCross", "AxeBattle", "BowArrow", "Torch",
        "Mace", "Om", "Horseshoe", "Anvil", "Pickaxe", "Pillar", "ChessRook", "ChessKnight",
        "Elephant", "Snake", "Owl", "Bird", "Bat", "Fish", "Tortoise", "Spider",
        "Butterfly", "Jellyfish", "Rabbit", "Cat", "Dolphin", "Unicorn", "Paw", "Skull",
        "Eye", "HandsPray", "PineTree", "PalmTree", "FlowerTulip", "Barley", "Mushroom", "Clover",
        "Snowflake", "WeatherHurricane", "StarShooting", "Infinity", "DiamondStone", "TreasureChest", "ScaleBalance", "TimerSand",
        "BookOpenVariant", "SailBoat", "Bugle", "DramaMasks",
    ];

    public static IEnumerable<string> Paths => icons.Select(icon => Folder + icon);

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(Folder, static path => Icons.Path(path[Folder.Length..]) is { } glyph ? Make(glyph) : null);

    static Sprite Make(SKPath glyph)
    {
        var texture = Texture.Draw(Side, Side, canvas =>
        {
            // Icons fill their grid to very different degrees. Long ones reach further out than compact ones, to look as large.
            var bounds = glyph.TightBounds;
            var longest = MathF.Max(bounds.Width, bounds.Height);
            var mean = MathF.Sqrt(bounds.Width * bounds.Height);
            canvas.Translate(Side / 2f, Side / 2f);
            canvas.Scale(Side / (MathF.Max(longest, Compactness * (longest + mean) / 2) + 2 * Edge));
            canvas.Translate(-bounds.MidX, -bounds.MidY);
            var sketch = new Sketch(canvas);
            sketch.Edge(glyph, Palette.Hex("#0C0706", 0.85f), Edge);
            sketch.Fill(glyph, Tone.Down(bounds, Colour.White, Colour.White, Palette.Hex("#D6D2CC")));
        });
        texture.Wrap = TextureWrap.Clamp;
        texture.Filter = TextureFilter.Linear;
        return new(texture);
    }
}

/*
 * Serves three families of picture paths through makers added to Resources. Names under kit/ are
 * looked up in a table of functions, which the static constructor completes with the plates, edges
 * and rims of each rarity. Paths under relief/ are taken apart into a material or colour and an
 * icon. Pictures within texts are mostly passed on to Resources under their own path, so they end
 * up in the other makers. Make joins a size and a drawing method into a picture, and most entries
 * go through it.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>
/// Puts the kit's pictures where style sheets find them: <c>kit/frame</c>, <c>relief/steel/AxeBattle</c>, <c>relief/C9D3DE/own/helm</c>.
/// </summary>
static class KitPictures
{
    /// <summary>
    /// The values are functions, so filling the table draws nothing, and each lookup that is
    /// invoked builds its picture anew. The numbers given to Make are the picture's size; the
    /// drawing methods work from the area they receive, which may differ. The arch does not use
    /// Make because it also sets a Shape.
    /// </summary>
    static readonly Dictionary<string, Func<Picture>> makers = new()
    {
        ["frame"] = Windows.Frame,
        ["head"] = Windows.Head,
        ["tab-on"] = () => Make(200, 104, Windows.DrawActiveTab, overhang: 30),
        ["row-on"] = () => Make(400, 96, Windows.DrawChosenRow),
        ["lamp"] = () => Make(400, 72, Windows.DrawLamp),

        ["btn-gold"] = () => Make(400, 116, (sketch, area) => Buttons.DrawGold(sketch, area, true), overhang: 44),
        ["btn-gold-down"] = () => Make(400, 116, (sketch, area) => Buttons.DrawGold(sketch, area, false), overhang: 24),
        ["wing-left"] = () => Make(160, 16, (sketch, area) => Buttons.DrawWing(sketch, area, -1)),
        ["wing-right"] = () => Make(160, 16, (sketch, area) => Buttons.DrawWing(sketch, area, 1)),
        ["btn-quiet"] = () => Make(300, 96, Buttons.DrawQuiet),
        ["btn-danger"] = () => Make(300, 96, Buttons.DrawDanger),
        ["btn-off"] = () => Make(300, 96, Buttons.DrawOff),
        ["tool"] = () => Make(96, 96, (sketch, area) => Buttons.DrawTool(sketch, area, false)),
        ["tool-on"] = () => Make(96, 96, (sketch, area) => Buttons.DrawTool(sketch, area, true)),

        ["lotus"] = () => Make(96, 58, (sketch, area) => Ornaments.DrawLotus(sketch, area.MidX, area.Bottom - area.Height * 0.08f, MathF.Min(area.Height * 0.86f, area.Width * 0.58f))),
        ["crest"] = () => Make(520, 60, (sketch, area) => Ornaments.DrawCrest(sketch, area.MidX, area.Bottom - 8 * area.Height / 60, area.Width, MathF.Min(1, area.Height / 60))),
        ["corner"] = () => Make(160, 160, (sketch, _) => Ornaments.DrawCorner(sketch, 1, 1, 1, 1)),
        ["corners"] = () => Make(400, 400, Ornaments.DrawCorners),
        ["diamond"] = () => Make(14, 14, (sketch, area) => sketch.Diamond(area.MidX, area.MidY, area.Width / 2, Gold)),
        ["beak"] = () => Make(40, 22, Windows.DrawBeak),
        ["jaali"] = () => Make(560, 560, (sketch, area) => Ornaments.DrawJaali(sketch, area, Gold.WithAlpha(0.05f))),
        ["divider"] = () => Make(460, 20, Ornaments.DrawDivider),
        ["mandala"] = () => Make(600, 600, (sketch, area) => Ornaments.DrawMandala(sketch, area.MidX, area.MidY, MathF.Min(area.Width, area.Height) / 2 - 1, Colour.White.WithAlpha(0.2f))),
        ["floor-mandala"] = () => Make(560, 148, Sanctum.DrawFloor),
        ["aura"] = () => Make(512, 512, Sanctum.DrawAura),

        ["seal"] = () => Make(214, 214, (sketch, area) => Seals.DrawSeal(sketch, area, Brass), overhang: 24),
        ["seal-gold"] = () => Make(214, 214, (sketch, area) => Seals.DrawSeal(sketch, area, Gold), overhang: 24),
        ["seal-foe"] = () => Make(214, 214, (sketch, area) => Seals.DrawSeal(sketch, area, Hex("#B0483A")), overhang: 24),
        ["beads"] = () => Make(286, 286, WaitingSeal.DrawBeads),
        ["urn"] = () => Make(360, 360, BrassUrn.Draw),
        ["sword"] = () => Make(280, 780, SheathedSword.DrawSword),
        ["sheath"] = () => Make(104, 560, SheathedSword.DrawSheath),
        ["arch"] = () => new DrawnPicture(new(600, 860), (canvas, area) => Seals.DrawNiche(new(canvas), area)) { Shape = area => Seals.Arch(area) },
        ["arch-rim"] = () => Make(600, 860, Seals.DrawArchRim),

        ["plate-empty"] = () => Make(168, 168, Items.DrawEmpty),
        ["chosen"] = () => Make(168, 168, Items.DrawChosen, overhang: 40),
        ["skill"] = () => Make(156, 156, Items.DrawSkill, overhang: 36),
        ["skill-light"] = () => Make(156, 156, Items.DrawSkillLight),
        ["slot-light"] = () => Make(92, 92, Items.DrawSlotLight),
        ["coin-gold"] = () => Make(36, 36, (sketch, area) => Items.DrawCoin(sketch, area, "#FFE7A8", "#D89B3C", "#7A4A14")),
        ["coin-silver"] = () => Make(36, 36, (sketch, area) => Items.DrawCoin(sketch, area, "#F0F6FF", "#8FB0CC", "#3C5670")),
        ["coin-jade"] = () => Make(36, 36, (sketch, area) => Items.DrawCoin(sketch, area, "#D6FFF0", "#4FB59C", "#1E5A4C")),
        ["coin-ashram"] = () => Make(36, 36, (sketch, area) => Items.DrawToken(sketch, area, "TempleHindu", "#B9DE6E")),
        ["coin-freebie"] = () => Make(36, 36, (sketch, area) => Items.DrawToken(sketch, area, "Gift", "#F0A0B8")),
        ["coin-fragment"] = () => Make(36, 36, (sketch, area) => Items.DrawToken(sketch, area, "DiamondStone", "#B493EA")),
        ["coin-yutnori"] = () => Make(36, 36, (sketch, area) => Items.DrawToken(sketch, area, "Dice5", "#E39A55")),
        ["coin-master"] = () => Make(36, 36, (sketch, area) => Items.DrawToken(sketch, area, "Crown", "#6FB4F0")),
        ["coin-battle"] = () => Make(36, 36, (sketch, area) => Items.DrawToken(sketch, area, "SwordCross", "#E2685C")),

        ["fill-hp"] = () => Make(560, 40, (sketch, area) => Controls.DrawFill(sketch, area, "#C8402F", "#FF8F6B")),
        ["fill-mp"] = () => Make(480, 32, (sketch, area) => Controls.DrawFill(sketch, area, "#2F78B4", "#A8F0FF")),
        ["fill-xp"] = () => Make(480, 12, (sketch, area) => Controls.DrawFill(sketch, area, "#6E9E3C", "#C6F896")),
        ["fill-foe"] = () => Make(480, 40, (sketch, area) => Controls.DrawFill(sketch, area, "#B0602A", "#FFAA5A")),
        ["fill-cast"] = () => Make(480, 22, (sketch, area) => Controls.DrawFill(sketch, area, "#C77A2A", "#FFEBB8")),
        ["check-on"] = () => Make(38, 38, Controls.DrawCheck),
        ["knob"] = () => Make(44, 44, (sketch, area) => Controls.DrawKnob(sketch, area, false)),
        ["knob-on"] = () => Make(44, 44, (sketch, area) => Controls.DrawKnob(sketch, area, true)),
    };

    /// <summary>
    /// Runs after the field initialisers, so the table exists, and before Names or Register can be
    /// used from outside, so both see the entries added here.
    /// </summary>
    static KitPictures()
    {
        // Rarity sets how many there are, counted from 0. Items.DrawPlate looks up Plate by the
        // same number, so a colour added to one needs its partner in the other.
        for (var i = 0; i < Rarity.Length; i++)
        {
            // A copy for the functions below, which run long after the loop. They would otherwise
            // share i, which by then equals Rarity.Length and lies outside the array.
            var rarity = i;
            // The steps follow Items.DrawPlate, which adds corner stones from 4 and a glow from 6.
            // A stone at 4 or 5 has its centre 2 inside the plate and reaches 5 from there, so it
            // sticks out by 3, within the overhang of 6. Move the steps in both places together.
            makers["plate-" + rarity] = () => Make(168, 168, (sketch, area) => Items.DrawPlate(sketch, area, rarity), overhang: rarity >= 6 ? 28 : rarity >= 4 ? 6 : 0);
            makers["edge-" + rarity] = () => Make(400, 4, (sketch, area) => sketch.Bar(0, 0, area.Width, area.Height, Rarity[rarity]));
            makers["rim-" + rarity] = () => Make(168, 168, (sketch, area) => Items.DrawRim(sketch, area, rarity));
        }
    }

    /// <summary>
    /// Lists full paths, but only of the kit. Reliefs are left out, as they are put together from
    /// whatever icon and colour a path names.
    /// </summary>
    public static IEnumerable<string> Names => makers.Keys.Select(name => "kit/" + name);

    /// <summary>
    /// The overhang is for drawings that go beyond their area, such as Items.DrawChosen, whose rim
    /// lies 5 outside with a glow around it. A drawing that stays inside leaves it at 0.
    /// </summary>
    static DrawnPicture Make(float width, float height, Action<Sketch, SKRect> draw, float overhang = 0) =>
        new(new(width, height), (canvas, area) => draw(new(canvas), area)) { Overhang = overhang };

    /// <summary>
    /// Takes the whole path, with relief/ still in front, and gives null for one it cannot read.
    /// </summary>
    static DrawnPicture? MakeRelief(string path)
    {
        // At most three parts, because an icon's name may hold a slash itself:
        // relief/C9D3DE/own/helm gives relief, C9D3DE and own/helm. Without the limit the icon
        // would be cut to own.
        var parts = path.Split('/', 3);
        // The icon is checked now, while null can still be returned, and not when the picture is
        // drawn.
        if (parts.Length < 3 || !Icons.Has(parts[2])) return null;
        // A material's name goes before a colour. For steel the table answers and the parsing is
        // skipped; C9D3DE is not in the table, so it is read as #C9D3DE, and the second call fills
        // material instead of the first.
        if (!Materials.TryGetValue(parts[1], out var material) && !Colour.TryParse("#" + parts[1], out material)) return null;
        return Make(96, 96, (sketch, area) => Reliefs.Draw(sketch, parts[2], area, material), overhang: 12);
    }

    /// <summary>
    /// Cut off before MakeAmongLetters is called, which therefore sees only 0 or icon/Cog.
    /// </summary>
    const string AmongLetters = "Sprite Assets/";

    /// <summary>For texts: <c>&lt;sprite=0&gt;</c> points right, <c>&lt;sprite=1&gt;</c> down; 2 to 5 are higher, lower, equal and new;
    /// <c>&lt;sprite="icon" name="Cog"&gt;</c> is any icon, and so for the kit.</summary>
    static Picture? MakeAmongLetters(string name) => name switch
    {
        "0" => Resources.Load<Picture>("icon/ChevronRight"),
        "1" => Resources.Load<Picture>("icon/ChevronDown"),
        "2" => Mark("Triangle", "#96D678"),
        "3" => Mark("TriangleDown", "#F0806F"),
        "4" => Mark("Equal", "#A3987F"),
        "5" => Mark("StarFourPoints", "#EECE78"),
        _ => name.Split('/')[0] is "icon" or "kit" or "relief" ? Resources.Load<Picture>(name) : null,
    };

    /// <summary>The mark at a compared value. It is smaller than the letters beside it.</summary>
    static ComposedPicture Mark(string icon, string colour) => new(new(24, 24), brush =>
        brush.Draw(Resources.Load<Picture>("icon/" + icon)!, brush.Area.Grown(-brush.Area.Width / 6), Hex(colour)));

    [OnLoad(StartStep.GameParts)]
    static void Register()
    {
        // The 4 is the length of kit/ and has to change with it. An unknown name finds no
        // function, and the ?. makes that null instead of an exception.
        Resources.AddMaker<Picture>("kit/", path => makers.GetValueOrDefault(path[4..])?.Invoke());
        Resources.AddMaker<Picture>("relief/", MakeRelief);
        // What is left after the prefix is either a digit for one of the fixed marks or a path of
        // its own. The latter is loaded only if its first part is icon, kit or relief, so a name
        // cannot lead back into this maker.
        Resources.AddMaker<Picture>(AmongLetters, path => MakeAmongLetters(path[AmongLetters.Length..]));
    }
}

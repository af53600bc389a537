using System.Collections.Concurrent;
using SkiaSharp;

namespace Diya.Art.Kit;

/// <summary>The sight in the middle of a vista.</summary>
enum Landmark { Temples, Domes, Gate, Bones, Fortress, Village, Arena, Terraces, Crystals }

/// <summary>The surroundings that frame it.</summary>
enum Setting { Lake, Peaks, Forest, Cavern }

/// <summary>A place as a painter would show it from afar, in three colours: high in the sky, low in the sky, and of its lamps.</summary>
sealed record Vista(Landmark Landmark, Setting Setting, string High, string Low, string Lamp)
{
    /// <summary>By the path below "Vistas/": the key of the place and the number of its picture.</summary>
    static readonly Dictionary<string, Vista> all = new()
    {
        ["zurorud/0"] = new(Landmark.Temples, Setting.Lake, "#171A3C", "#7A5480", "#FFB45E"),
        ["mudha/0"] = new(Landmark.Domes, Setting.Lake, "#221838", "#B8605A", "#FFC878"),
        ["sarvatoda/0"] = new(Landmark.Temples, Setting.Peaks, "#2A2C52", "#D89460", "#FFD58A"),
        ["sarvatoda/1"] = new(Landmark.Gate, Setting.Lake, "#101A34", "#48688E", "#FFB45E"),
        ["ruzize/0"] = new(Landmark.Crystals, Setting.Cavern, "#08161C", "#2E6E66", "#9CF4C8"),
        ["ravodeze/0"] = new(Landmark.Gate, Setting.Forest, "#2A1626", "#A8643E", "#FFC060"),
        ["shambala/0"] = new(Landmark.Domes, Setting.Peaks, "#0E1E40", "#8CB4D4", "#FFD070"),
        ["ruins/0"] = new(Landmark.Gate, Setting.Forest, "#10222E", "#8E8A5A", "#FFD89A"),
        ["exile/0"] = new(Landmark.Bones, Setting.Peaks, "#221420", "#B07A4E", "#FFC060"),
        ["rozoz/0"] = new(Landmark.Temples, Setting.Lake, "#0D2036", "#C88A80", "#FFD58A"),
        ["pamir/0"] = new(Landmark.Gate, Setting.Peaks, "#16204A", "#C8A062", "#FFD89A"),
        ["anaka-vedid/0"] = new(Landmark.Fortress, Setting.Forest, "#12242C", "#8EA06A", "#FFD070"),
        ["vedi-vedid/0"] = new(Landmark.Fortress, Setting.Lake, "#2A1222", "#C0583E", "#FFB45E"),
        ["high-vedid/0"] = new(Landmark.Fortress, Setting.Peaks, "#121C3E", "#7C9CC4", "#FFD89A"),
        ["world-battle/0"] = new(Landmark.Arena, Setting.Peaks, "#20102E", "#A8466A", "#FF9A5A"),
        ["arena-durga/0"] = new(Landmark.Arena, Setting.Lake, "#1E1630", "#C0804E", "#FFC060"),
        ["reed-village/0"] = new(Landmark.Village, Setting.Forest, "#141E2A", "#A89A62", "#FFC878"),
        ["zivu-village/0"] = new(Landmark.Village, Setting.Lake, "#081C2A", "#3E9490", "#FFE0A0"),
        ["emperors-tomb/0"] = new(Landmark.Domes, Setting.Peaks, "#14101E", "#6A5248", "#F6D060"),
        ["dragon-grave/0"] = new(Landmark.Bones, Setting.Peaks, "#1A0E18", "#8E3A34", "#FF8A4A"),
        ["forge/0"] = new(Landmark.Gate, Setting.Cavern, "#140908", "#8A3416", "#FF963B"),
        ["vuded-dungeon/0"] = new(Landmark.Terraces, Setting.Cavern, "#120C22", "#64449E", "#C8A0FF"),
        ["zivu-dungeon/0"] = new(Landmark.Domes, Setting.Cavern, "#061214", "#1E6460", "#7EF0D0"),
        ["zurorud-dungeon/0"] = new(Landmark.Fortress, Setting.Cavern, "#100C14", "#5E4458", "#FFB45E"),
        ["ashram/0"] = new(Landmark.Temples, Setting.Cavern, "#140C08", "#7A5424", "#FFD070"),
        ["shambala-dungeon/0"] = new(Landmark.Temples, Setting.Cavern, "#0A0E1E", "#34508A", "#F6D060"),
    };

    /// <summary>
    /// Windows give their picture back some time after they close. Packed it is small enough to keep, and ten times as quick to read as to paint.
    /// </summary>
    static readonly ConcurrentDictionary<string, byte[]> packed = [];

    /// <summary>Before the path of a picture that lies behind words.</summary>
    const string Quiet = "quiet/";

    static byte[] Packed(string name) => packed.GetOrAdd(name, static name =>
    {
        var place = PlaceOf(name);
        return VistaPainter.Paint(all[place], place, isQuiet: place != name);
    });

    static string PlaceOf(string name) => name.StartsWith(Quiet, StringComparison.Ordinal) ? name[Quiet.Length..] : name;

    [OnLoad(StartStep.GameParts)]
    static void Register()
    {
        const string Cards = "VistaCards/";
        Resources.AddMaker("Vistas/", path => Soon(path[7..], VistaPainter.Width, static name => Texture.Decode(Packed(name))));
        // "VistaCards/forge" is a place's first picture, small enough for a list.
        Resources.AddMaker<Picture>(Cards, path => Soon($"{path[Cards.Length..]}/0", CardWidth, Card));
    }

    const int CardWidth = 512;

    static Texture? Soon(string name, int width, Func<string, Texture?> make) =>
        all.ContainsKey(PlaceOf(name)) ? PictureLoader.MakeSoon(width, width * VistaPainter.Height / VistaPainter.Width, () => make(name)) : null;

    static Texture Card(string name)
    {
        using var whole = SKImage.FromEncodedData(Packed(name));
        var height = CardWidth * whole.Height / whole.Width;
        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        return Texture.Draw(CardWidth, height, canvas => canvas.DrawImage(whole, new SKRect(0, 0, CardWidth, height), smooth));
    }

    /// <summary>
    /// While the player signs in, so that no window has to wait for its ground; a quiet one is faint enough to come a moment later. Tests and
    /// the tour paint only what they ask for.
    /// </summary>
    [OnLoad(StartStep.AfterFirstScene)]
    static void PaintAhead()
    {
        if (Clock.SteppedBy is not null || Engine.Options.Screen == ScreenKind.None) return;
        _ = Task.Run(() =>
        {
            foreach (var name in all.Keys) Packed(name);
        });
    }
}

/*
 * Registers makers under path prefixes, each turning a path into a clip from a named recipe. Find
 * searches the recipe tables other than music, and a name unknown to it gives null. StandIn,
 * registered under the empty prefix, chooses by words in the name instead and logs its choice.
 */
namespace Diya.Art.Sounds;

/// <summary>Gives the game its sounds by path: <c>Sounds/tick</c>, <c>Music/lake</c>. Any other path gets one that its name suggests.</summary>
static class SoundMaker
{
    /// <summary>
    /// The first word found in the name wins, so order matters: "waterdrop" meets "drop" before
    /// "water" and gets "move". Words must be in small letters, as the name is lowered before the
    /// search.
    /// </summary>
    static readonly (string Word, string[] Sounds)[] hints =
    [
        ("step", ["step1", "step2", "step3", "step4"]), ("foot", ["step1", "step2", "step3", "step4"]),
        ("click", ["tick"]), ("tick", ["tick"]), ("select", ["confirm"]), ("open", ["open"]), ("close", ["close"]),
        ("coin", ["coin"]), ("loot", ["coin"]), ("drop", ["move"]),
        ("swing", ["swing", "swing2", "swing3"]), ("slash", ["swing", "swing2", "swing3"]), ("attack", ["swing", "swing2", "swing3"]),
        ("atk", ["swing", "swing2", "swing3"]),
        ("hit", ["hit", "hit2", "hit3"]), ("impact", ["hit", "hit2", "hit3"]), ("die", ["fall"]), ("death", ["fall"]),
        ("heal", ["heal"]), ("level", ["levelUp"]),
        ("ambien", ["lakeNight"]), ("wind", ["lakeNight"]), ("water", ["splash"]),
    ];
    static readonly string[] anything = ["magic", "magic2", "magic3"];

    [OnLoad(StartStep.GameParts)]
    static void Register()
    {
        Resources.AddMaker("", StandIn);
        // The 7 is the length of the prefix; the clip still keeps the whole path as its name.
        Resources.AddMaker("Sounds/", path => Find(path[7..]) is { } recipe ? recipe.Make(path) : null);
        Resources.AddMaker("Music/", path => Music.All.TryGetValue(path[6..], out var recipe) ? recipe.Make(path) : null);
        Resources.AddMaker("UI/Desktop/qel_click", path => InterfaceSounds.All["move"].Make(path));
        Resources.AddMaker("QelFx/", path => Find(path[6..]) is { } recipe ? recipe.Make(path) : null);
    }

    static Recipe? Find(string name) =>
        InterfaceSounds.All.GetValueOrDefault(name) ?? WorldSounds.All.GetValueOrDefault(name)
        ?? HandlingSounds.All.GetValueOrDefault(name) ?? FightSounds.All.GetValueOrDefault(name) ?? SpellSounds.All.GetValueOrDefault(name)
        ?? MiningSounds.All.GetValueOrDefault(name);

    static SoundClip? StandIn(string path)
    {
        var name = path[(path.LastIndexOf('/') + 1)..].ToLowerInvariant();
        // The same name always gets the same sound.
        var number = name.Aggregate(17u, (sum, letter) => sum * 31 + letter);
        if (path.Contains("music", StringComparison.OrdinalIgnoreCase)) return Music.All[number % 2 == 0 ? "lake" : "town"].Make(path);
        var sounds = hints.FirstOrDefault(hint => name.Contains(hint.Word)).Sounds ?? anything;
        // The name "a" gives 17 * 31 + 97 = 624, and no hint fits it; 624 % 3 is 0, so it gets
        // "magic".
        var sound = sounds[number % sounds.Length];
        Log.Info($"There is no sound \"{path}\"; \"{sound}\" stands in for it.");
        // Each sound listed in hints and anything must be known to Find, which does not search
        // Music; a missing one would fail here on null.
        return Find(sound)!.Make(path);
    }
}

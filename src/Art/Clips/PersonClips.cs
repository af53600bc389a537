/*
 * Turns the last part of a "Clips/" path into a clip made in code. A name that Make knows exactly
 * is made at once; any other is searched for the words of a table, and one without such a word
 * falls back to the Activate clip. Walks and runs found by a word also get the speed of the people
 * and weapon in the name, so that the stride fits the ground speed. The two tables are only read,
 * so a result depends on the name alone.
 */
namespace Diya.Art;

/// <summary>
/// The clips of people: "Clips/Run" and its like are made here, and every name that the game's data knows, such as "PC_ASU_ATK_RUN_BOW", is
/// one of them under that name.
/// </summary>
public static class PersonClips
{
    /// <summary>Words inside names, and what they mean; the first that fits counts.</summary>
    static readonly (string Word, string Clip)[] words =
    [
        ("STANDUP", "StandUp"), ("SITDOWN", "SitDown"), ("SIT", "Sit"), ("PRAY", "Sit"), ("RIDE", "Ride"),
        ("MOUNT", "Ride"), ("WAV", "Wave"), ("GREET", "Wave"), ("MIN", "Mine"), ("DIG", "Mine"),
        ("RUN", "Run"), ("WLK", "Walk"), ("WALK", "Walk"), ("BACK", "Back"), ("JUMP", "Jump"), ("JMP", "Jump"),
        ("DIE_W", "DieWoman"), ("DIE", "Die"), ("DEATH", "Die"), ("HIT", "Hit"), ("DMG", "Hit"), ("WOUND", "Hit"),
        ("RDY", "Ready"), ("READY", "Ready"), ("CST", "Cast"), ("CAST", "Cast"), ("ATV", "Activate"), ("ACTIV", "Activate"),
        ("STD_SPEAR", "Vigil"), ("STD_STAFF", "Vigil"), ("ATK_STD", "Guard"), ("GUARD", "Guard"), ("IDL", "Idle"),
        ("STD", "Stand"), ("STAND", "Stand"),
        ("ATK3", "Attack3"), ("ATK_3", "Attack3"), ("ATK03", "Attack3"), ("ATK2", "Attack2"), ("ATK_2", "Attack2"),
        ("ATK02", "Attack2"), ("ATK", "Attack1"), ("ATTACK", "Attack1"),
    ];

    /// <summary>
    /// The speeds at which the game plays the walking and running clips of each people, in metres per second; some weapons slow a run down
    /// or speed it up.
    /// </summary>
    static readonly Dictionary<string, (float Walk, float Run)> speeds = new()
    {
        ["ASU"] = (1.68f, 5), ["DEV"] = (1.26f, 5), ["GAN"] = (1.92f, 4.47f), ["GAR"] = (1.85f, 4.39f),
        ["KIM"] = (1.96f, 5), ["NAG"] = (2.12f, 5), ["RAK"] = (1.69f, 5), ["YAK"] = (2.55f, 5),
        ["DEV SPEAR"] = (1.27f, 4.53f), ["GAN 1H_WEAPON"] = (1.92f, 4.56f), ["GAN 2H_WEAPON"] = (1.92f, 4.67f), ["GAN SPEAR"] = (1.87f, 4.54f),
        ["GAR 2H_WEAPON"] = (1.87f, 4.84f), ["RAK BOW"] = (1.71f, 4.78f), ["RAK SPEAR"] = (1.66f, 4.77f),
    };

    /// <summary>
    /// Only what follows the last slash is passed on: "Clips/Run" becomes "Run", and a path without
    /// a slash is passed whole, since -1 + 1 is 0.
    /// </summary>
    [OnLoad(StartStep.GameParts)]
    static void Reset() => Resources.AddMaker("Clips/", path => Find(path[(path.LastIndexOf('/') + 1)..]));

    static Clip? Find(string name)
    {
        // Placeholders stay empty until a skill fills them.
        if (name.StartsWith("__", StringComparison.Ordinal)) return null;
        // Exact names must be tried before the words: "Attack2" has no "ATK2" in it and would
        // otherwise match "ATTACK" and become Attack1.
        if (Make(name, name) is { } own) return own;
        var upper = name.ToUpperInvariant();
        // The order of the table decides: "PC_ASU_ATK_RUN_BOW" holds both RUN and ATK, and is a
        // run because RUN stands earlier. Without a match the default pair leaves the clip's name
        // null.
        var (_, meant) = words.FirstOrDefault(entry => upper.Contains(entry.Word));
        if (meant is null)
        {
            Log.Info($"Nobody has made the clip \"{name}\"; people cast a spell instead.");
            meant = "Activate";
        }
        // The clip is made as the meant one but keeps the name asked for. A clip named in the word
        // table therefore needs its case in Make, or this gives null.
        if (meant is not ("Run" or "Walk")) return Make(meant, name);
        // At most five parts, so that a weapon keeps its own underscore:
        // "PC_GAN_ATK_RUN_1H_WEAPON" ends in "1H_WEAPON", which gives the key "GAN 1H_WEAPON" and
        // a run at 4.56.
        var parts = upper.Split('_', 5);
        var people = parts is ["PC", var who, ..] ? who : "";
        // People with weapon come first, then the people alone: "ASU BOW" has no entry, so "ASU"
        // gives 1.68 and 5. Names that don't begin with "PC" have empty people and end at 2 and 5,
        // the defaults of Gaits.
        if (!speeds.TryGetValue($"{people} {(parts.Length > 4 ? parts[4] : "")}", out var speed) && !speeds.TryGetValue(people, out speed))
            speed = (2, 5);
        // ATK anywhere in the name chooses the armed way of holding the arms.
        return meant == "Run" ? Gaits.Run(name, speed.Run, upper.Contains("ATK")) : Gaits.Walk(name, speed.Walk, upper.Contains("ATK"));
    }

    /// <summary>
    /// The first argument picks the motion, case and all, and the second is only the name the clip
    /// bears. Null for an unknown motion is what sends Find on to its words.
    /// </summary>
    static Clip? Make(string what, string name) => what switch
    {
        "Stand" => Actions.Stand(name),
        "Guard" => Actions.Guard(name),
        "Lamp" => Actions.Lamp(name),
        "Vigil" => Actions.Vigil(name),
        "Idle" => Actions.Idle(name),
        "Walk" => Gaits.Walk(name),
        "Run" => Gaits.Run(name),
        "Back" => Gaits.Back(name),
        "Jump" => Actions.Jump(name),
        "Attack1" => Actions.Slash(name),
        "Attack2" => Actions.Backhand(name),
        "Attack3" => Actions.Smite(name),
        "Jab" => Actions.Jab(name),
        "Cross" => Actions.Cross(name),
        "Thrust" => Actions.Thrust(name),
        "RisingThrust" => Actions.RisingThrust(name),
        "LeftStab" => Actions.LeftStab(name),
        "BowGuard" => Actions.BowGuard(name),
        "Shoot" => Actions.Shoot(name),
        "Bolt" => Actions.Bolt(name),
        "Tread" => Actions.Tread(name),
        "Swim" => Actions.Swim(name),
        "Ready" => Actions.Ready(name),
        "Cast" => Actions.Cast(name),
        "Activate" => Actions.Activate(name),
        "Brace" => Actions.Brace(name),
        "Sweep" => Actions.Sweep(name),
        "Kick" => Actions.Kick(name),
        "Hurl" => Actions.Hurl(name),
        "Invoke" => Actions.Invoke(name),
        "BowDraw" => Actions.BowDraw(name),
        "BowHold" => Actions.BowHold(name),
        "BowLoose" => Actions.BowLoose(name),
        "Hit" => Actions.Hit(name),
        "Die" => Actions.Die(name, woman: false),
        "DieWoman" => Actions.Die(name, woman: true),
        "SitDown" => Actions.SitDown(name),
        "Sit" => Actions.Sit(name),
        "StandUp" => Actions.StandUp(name),
        "Ride" => Actions.Ride(name),
        "Wave" => Actions.Wave(name),
        "Bow" => Actions.Bow(name),
        "Dance" => Actions.Dance(name),
        "Provoke" => Actions.Provoke(name),
        "Charge" => Actions.Charge(name),
        "Point" => Actions.Point(name),
        "Talk" => Actions.Talk(name),
        "Pushups" => Actions.Pushups(name),
        "Rest" => Actions.Rest(name),
        "Mine" => Actions.Mine(name),
        "Quarry" => Actions.Quarry(name),
        "Gather" => Actions.Gather(name),
        "Shake" => Actions.Shake(name),
        _ => null,
    };
}

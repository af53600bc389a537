using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Orbs that grant an effect while they are switched on. The count of one is its minutes, which pass only in the world.</summary>
[Feature]
public sealed class Orbs(World world) : Feature(world)
{
    const int Minute = 60;

    [Saved("orbs")]
    sealed record Switches
    {
        /// <summary>The seconds that each orb which is on has burnt of its present minute, by its template.</summary>
        public Dictionary<int, int> On { get; set; } = [];

        /// <summary>The same for those that are off, so that switching buys no time.</summary>
        public Dictionary<int, int> Paused { get; set; } = [];
    }

    readonly ConditionalWeakTable<Player, Alarm> burning = [];

    public static bool IsOn(Player player, int template) => player.State<Switches>().On.ContainsKey(template);

    [Use("Timed Orb")]
    void Switch(Player player, Item orb)
    {
        if (IsOn(player, orb.Template))
        {
            SwitchOff(player, orb.Template);
        }
        else
        {
            var mine = player.State<Switches>();
            mine.Paused.Remove(orb.Template, out var burnt);
            mine.On[orb.Template] = burnt;
        }
        Show(player);
    }

    /// <summary>Tells the running orb, also when there is none: a client may still hold what it heard of another character.</summary>
    [On]
    void Resume(Entered entry) => Show(entry.Player);

    /// <summary>An orb that is sold, stored or burnt out is off.</summary>
    [On]
    void SwitchOffWhatIsGone(Dealt deal)
    {
        if (World.Players.FirstOrDefault(player => player.Character == deal.Character) is not { } player) return;
        var gone = player.State<Switches>().On.Keys.Where(template => MinutesOf(player, template) == 0).ToList();
        foreach (var template in gone) SwitchOff(player, template);
        if (gone.Count > 0) Show(player);
    }

    void SwitchOff(Player player, int template)
    {
        var mine = player.State<Switches>();
        mine.On.Remove(template, out var burnt);
        mine.Paused[template] = burnt;
        World.Get<Effects>().Lift(player, EffectOf(template));
    }

    void BurnASecond(Player player)
    {
        var on = player.State<Switches>().On;
        foreach (var template in on.Keys.ToList())
        {
            on[template] = (on[template] + 1) % Minute;
            if (on[template] != 0 || Carried(player, template).MinBy(orb => orb.Count) is not { } shortest) continue;
            Ledger.Deal().Take(player, shortest.Id, 1).Close();
            Show(player);
        }
    }

    /// <summary>Tells what is on, and lays each effect that a death or a dispelling has taken.</summary>
    void Show(Player player)
    {
        var on = player.State<Switches>().On;
        var effects = World.Get<Effects>();
        var state = new Properties { ["num"] = on.Count };
        foreach (var (row, template) in on.Keys.Index())
        {
            var minutes = MinutesOf(player, template);
            state[$"t{row}"] = template;
            state[$"m{row}"] = minutes;
            if (!effects.Lasts(player, EffectOf(template))) effects.Lay(player, player, EffectOf(template), minutes * Minute);
        }
        player.Tell("qel_orb_state", state);
        if (on.Count > 0) burning.GetValue(player, _ => player.Every(1, () => BurnASecond(player)));
    }

    string EffectOf(int template) => Ledger.DefinitionOf(new() { Template = template }).Text("grants");

    static IEnumerable<Item> Carried(Player player, int template) => player.Belongings.In(Area.Bags).Where(item => item.Template == template);
    static int MinutesOf(Player player, int template) => Carried(player, template).Sum(orb => orb.Count);
}

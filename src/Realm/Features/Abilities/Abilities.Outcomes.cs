namespace Realm;

// What an ability does when it goes off.
public sealed partial class Abilities
{
    /// <summary>Under this number clients keep no track of an effect.</summary>
    const long Untracked = -1;
    /// <summary>Seconds from the start of the gesture to what it does.</summary>
    const double Windup = 0.3;

    void Finish(Attempt attempt)
    {
        var (player, ability, target, _) = attempt;
        if (CostOf(attempt) is > 0 and var cost) player.Set("mana", player.Properties.Find<int>("mana") - cost);
        StartCooldown(player, CooldownOf(ability), ability.Thousandths("cooldown"));
        if (ability.Flag("shares cooldown", true)) StartCooldown(player, Global, Data.Thousandths("global cooldown"));
        if (CasterOf(player).Offer?.FollowUp == ability) Withdraw(player);
        if (ability.Has("followed by")) Offer(player, ability);
        if (ability == dodge) player.Show("Dodge", World.NextId());
        else if (ability.Flag("toggle")) Toggle(player, ability);
        else if (ability.Has("hurts")) Attack(attempt);
        else Help(player, ability, target ?? player);
        World.Raise(new Cast(player, ability.Name));
    }

    void Attack(Attempt attempt)
    {
        var (player, ability, target, ground) = attempt;
        var held = (Clock.Now - attempt.BeganAt) / 1000f;
        var times = ability.Parts("stages").LastOrDefault(stage => stage.Float("from") <= held + Tick.Seconds)?.Float("times") ?? 1;
        var damage = (int)((ability.Int("hurts") + Combat.Power(player)) * times);
        player.Show("Swing", Untracked, new() { ["targetOID"] = new Oid((target ?? player).Id) });
        var sends = ability.Has("shows") && !ability.Has("moves");
        if (sends) World.Get<Spectacle>().Show(ability.Text("shows"), player, target ?? player);
        var flight = sends && ability.Has("speed") ? Combat.Apart(player.Place, ground) / ability.Float("speed") : 0;
        player.After(Windup + flight, () =>
        {
            var combat = World.Get<Combat>();
            var reached = ability.Has("area")
                ? player.Instance.Things.Concat(player.Instance.Players).Distinct().Where(thing => (thing.Place - ground).Length <= ability.Int("radius"))
                : [target!];
            foreach (var foe in reached.Where(thing => combat.MayStrike(player, thing)).ToArray())
            {
                if (!ability.Has("shows")) foe.Show("Sparks", Untracked);
                var isChained = Chains(player, ability, foe);
                combat.Hurt(player, foe, isChained ? 2 * damage : damage, ability.Id, isCritical: isChained);
                Leave(player, ability, foe);
                if (ability.Has("moves") && !Combat.IsDead(foe)) World.Get<Spectacle>().Move(player, foe, ability);
            }
        });
    }

    /// <summary>Notes the hit, and tells whether it follows the one before as a chain.</summary>
    bool Chains(Player player, Definition ability, Thing foe)
    {
        var before = CasterOf(player).LastHit;
        CasterOf(player).LastHit = (ability.Name, foe, Clock.Now);
        return before is var (opener, struck, at) && opener == ability.Text("chains after") && struck == foe
            && Clock.Now - at <= Data.Thousandths("seconds for a chain");
    }

    void Help(Player player, Definition ability, Thing friend)
    {
        friend.Show(ability.Text("shows", "Blessing"), Untracked);
        if (ability.Has("heals")) World.Get<Combat>().Heal(player, friend, ability.Int("heals") + Combat.Power(player), ability.Id);
        if (ability.Has("gives mana")) Effects.GiveMana(friend, ability.Int("gives mana"));
        Leave(player, ability, friend);
    }

    void Leave(Player player, Definition ability, Thing target)
    {
        if (ability.Has("leaves")) World.Get<Effects>().Lay(player, target, ability.Text("leaves"));
    }

    bool IsOn(Player player, Definition ability) => ability.Flag("toggle") && World.Get<Effects>().Lasts(player, ability.Text("leaves"));

    /// <summary>A stance is on for as long as its effect lasts.</summary>
    void Toggle(Player player, Definition ability)
    {
        if (IsOn(player, ability)) World.Get<Effects>().Lift(player, ability.Text("leaves"));
        else Help(player, ability, player);
    }

    [On]
    void TellToggles(EffectChanged change)
    {
        if (change.Thing is not Player player) return;
        var stances = World.Book["abilities"].Where(static ability => ability.Flag("toggle")).ToArray();
        if (!stances.Any(stance => stance.Text("leaves") == change.Effect.Name)) return;
        var on = Array.FindAll(stances, stance => IsOn(player, stance));
        var values = new Properties { ["num"] = on.Length };
        foreach (var (n, stance) in on.Index()) values[$"a{n}"] = stance.Id;
        player.Tell("activeToggle", values);
    }

    void Offer(Player player, Definition ability)
    {
        Withdraw(player);
        var followUp = Named(ability.Text("followed by"));
        const string Window = "seconds for a follow-up";
        CasterOf(player).Offer = (followUp, player.After(Data.Float(Window), () => Withdraw(player)));
        TellOffer(player, followUp, Data.Thousandths(Window));
    }

    void Withdraw(Player player)
    {
        if (CasterOf(player).Offer is not var (followUp, end)) return;
        CasterOf(player).Offer = null;
        end.Cancel();
        TellOffer(player, followUp, 0);
    }

    void TellOffer(Player player, Definition followUp, int milliseconds) => player.Tell("comboAction", new()
    {
        ["cId"] = followUp.Id, ["aId"] = World.Book["abilities"].First(ability => ability.Text("followed by") == followUp.Name).Id,
        ["time"] = milliseconds, ["r"] = milliseconds == 0, ["scu"] = true, ["rs"] = true,
    });
}

namespace Realm;

/// <summary>
/// A deal: things are taken from and given to any number of characters, present or not. Nothing happens before <see cref="Close"/>, and then
/// everything or nothing. The steps count in their order, but items are laid into bags last: two with full bags can swap.
/// </summary>
public sealed partial class Deal
{
    readonly World world;
    readonly List<Action> steps = [];
    readonly List<(Character To, Item Item, long Count)> arrivals = [];
    readonly Dictionary<Character, Draft> drafts = [];
    /// <summary>Their clients have moved an icon already, and have to be told where it really is.</summary>
    readonly HashSet<Character> movers = [];
    bool isQuiet, isClosed;

    internal Deal(World world) => this.world = world;

    /// <summary>Why it did not close.</summary>
    public Hindrance Hindrance { get; private set; }

    Ledger Ledger => world.Ledger;

    /// <summary>Nobody is sent the new state: the feature replies first, and then calls <see cref="Ledger.Show"/>.</summary>
    public Deal Quietly()
    {
        isQuiet = true;
        return this;
    }

    /// <summary>Whether it happened. Those who are present have the new state before this returns.</summary>
    public bool Close()
    {
        if (isClosed) throw new InvalidOperationException("A deal closes once.");
        isClosed = true;
        if (Try() is not { } outcomes)
        {
            foreach (var mover in movers) Show(mover, before: null);
            return false;
        }
        var changes = outcomes.Keys.Select(static who => new Dealt(who, who.Belongings)).ToArray();
        foreach (var (who, belongings) in outcomes) who.Belongings = belongings;

        // It has happened, and the caller must hear so whatever fails from here on.
        foreach (var change in changes) world.Guard(() => Show(change.Character, change.Before));
        foreach (var change in changes) world.Raise(change);
        return true;
    }

    /// <summary>Closes it, and tells a player in the client's own words why it did not happen.</summary>
    public bool CloseOrTell(Player player)
    {
        if (Close()) return true;
        if (Hindrance == Hindrance.NoRoom) player.Report("error_event", "InventoryFull");
        else if (Hindrance == Hindrance.TooLittleMoney) player.Report("error_event", "NotEnoughCurrency");
        else player.Inform(Hindrance switch
        {
            Hindrance.NotOwned => "That is not there any more.",
            Hindrance.TooFewItems => "You do not have enough of that.",
            Hindrance.Bound => "That item is bound to its owner.",
            Hindrance.TooMuchMoney => "That is more than a purse can hold.",
            _ => "That cannot be done.",
        });
        return false;
    }

    Dictionary<Character, Belongings>? Try()
    {
        try
        {
            Draft.Require(!world.Switches.RefuseDeals, Hindrance.NoRoom);
            foreach (var step in steps) step();
            foreach (var (to, item, count) in arrivals) Stow(to, item, count);
            return drafts.ToDictionary(static entry => entry.Key, static entry => entry.Value.Finish());
        }
        catch (Hindered hindered)
        {
            Hindrance = hindered.Hindrance;
            return null;
        }
    }

    void Show(Character who, Belongings? before)
    {
        if (!isQuiet && world.FindPlayer(who.Id) is { IsPresent: true } player) Ledger.ShowChanges(player, before, movers.Contains(who));
    }

    Deal Step(Action step)
    {
        steps.Add(step);
        return this;
    }

    Draft Of(Character who) => drafts.TryGetValue(who, out var draft) ? draft : drafts[who] = new(world, who.Belongings);
}

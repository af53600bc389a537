using Qel;
using Selvane;

namespace Tests.Guards;

/// <summary>
/// Each window is opened and at its work when something else comes in between. What was begun is then either still there to be seen, or
/// over for everybody: nothing is lost, hangs or stays behind, and it can be begun anew.
/// </summary>
/// <param name="second">One of <see cref="Names"/>.</param>
public sealed partial class Interruptions(string second) : Guard
{
    public Interruptions() : this(AnotherKey) { }

    /// <summary>What is under way, and what the player owned as it was begun.</summary>
    string name = "";
    Work work = null!;
    SortedDictionary<string, int> owned = [];

    protected override async Task Check()
    {
        await Game.Until(() => Visit.Inventory.BagsAreKnown);
        await Visit.Arrange("level 20", "give Verida 5000", $"give \"{Ware}\" 5");
        foreach (var (name, work) in Works)
        {
            if (!work.Exists) continue;
            await Interrupt(name, work);
            // Whoever takes part in the next one stands at home.
            if (InRealm(world => Visit.Guest.Instance != world.Home)) await TravelTo(static world => world.Home);
        }
        if (Covers.Contains(second)) await CoverEachWindow();
    }

    async Task Interrupt(string name, Work work)
    {
        (this.name, this.work) = (name, work);
        var what = $"{name}, when {second} comes in between,";
        var others = Array.FindAll(Windows, window => window.IsOpen);
        if (!await Begins(what, work)) return;
        // The bags, which many a window opens beside itself, do not show what it is at.
        var own = Array.FindAll(Windows, window => window.IsOpen && (QelInventoryWindow.InVendMode || window != Door<IInventoryDoor>.Window)).Except(others).ToArray();
        if (own.Length == 0) Fault(what, "opens no window");

        owned = Owned();
        var hadPermit = QelVendState.PermitInHand;
        await Seconds[second](this);
        await Settle();
        if (OnlyLooks(second))
            foreach (var closed in own.Where(static window => !window.IsOpen)) Fault(closed, $"is closed when {second} comes between it and {name}");
        if (OnlyLooks(second) && hadPermit && !QelVendState.PermitInHand) Fault(what, "lets the permit fall");
        if (work.GoesOn?.Invoke() is true && !own.Any(IsSeen)) Fault(what, "goes on with nobody to see it");
        await Finish();
        if (work.GoesOn?.Invoke() is true) Fault(what, "goes on though all is closed");
        foreach (var trace in Traces()) Fault(what, $"leaves {trace}");
        var left = Owned();
        if (work.Yields ? owned.Any(thing => left.GetValueOrDefault(thing.Key) < thing.Value) : !left.SequenceEqual(owned))
            Fault(what, $"turns {Listed(owned)} into {Listed(left)}");
        if (CarriedByClient() is var shown && shown != CarriedInRealm()) Fault(what, $"shows {shown} in the bags, which hold {CarriedInRealm()}");
    }

    async Task<bool> Begins(string what, Work work)
    {
        try
        {
            await work.Begin();
            await Settle();
            return true;
        }
        catch (TimeoutException late)
        {
            Fault(what, $"cannot be begun: {late.Message}");
            await Finish();
            return false;
        }
    }

    static bool IsSeen(IDoor window) => window is GameWindow game ? game.IsShown : window is Component { IsActive: true } && window.IsOpen;

    /// <summary>As a player does.</summary>
    async Task Finish()
    {
        const int MostLayers = 6;
        for (var layer = 0; layer < MostLayers && Left().Any(); layer++) await Game.Press(Key.Escape);
        foreach (var window in Left()) window.Close();
        await Settle();

        static IEnumerable<IDoor> Left() => Windows.Where(static window => window.IsOpen && IsLeft(window));
    }

    /// <summary>What always stands round the view stays.</summary>
    static bool IsLeft(IDoor window) => window is not UISelvaneWindowBase { HideOnEscKey: false };
}

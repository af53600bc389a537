using Qel;

namespace Selvane;

/// <summary>The smith's bench, with a page for each kind of work. While it is open, using an item of the bags lays it there.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneGearModification : UISelvaneWindowBase, IForgeDoor
{
    readonly List<UISelvaneGearPage> pages = [];
    readonly BagsAtHand bags = new();
    int page;

    public UISelvaneGearModification() : base("framework/gear") => showOnCenter = false;

    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.Upgrade, PlaceSocketingItem);
    public override string MenuBarButton => "toolbar-gearmodification";
    public IReadOnlyList<UISelvaneGearPage> Pages => pages;

    public void PlaceSocketingItem(UISelvaneActivatable icon)
    {
        // The bench may lie behind another window, where nobody would see what happens.
        ComeToFront();
        pages[page].Place(icon);
    }

    public override void Show()
    {
        base.Show();
        bags.Open();
        UISelvaneCharacterProfileManager.MakeRoomFor(this);
        // A talk makes room. It has not ended, so a merchant stays open.
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
        ShowPage(0);
    }

    public override void Hide()
    {
        base.Hide();
        pages.ForEach(static page => page.Clear());
        bags.Close();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        pages.Clear();
        AddPage(GearBench.Work.Socketing, "socket-panel", "menu-socket-button", "socketing-button")
            .With(GearBench.Place.SocketedGear, "socket-slot", "socket-name").With(GearBench.Place.Gem, "item-slot", "socket-put-name");
        AddPage(GearBench.Work.SocketReset, "reset-socket-panel", "menu-reset-socket-button", "reset-button")
            .With(GearBench.Place.SocketedGear, "reset-slot", "socket-name");
        AddPage(GearBench.Work.Enchanting, "enchant-panel", "menu-enchant-button", "enchant-button")
            .With(GearBench.Place.EnchantedGear, "enchant-slot", "socket-name");
        Wiring.Event(EVENTS.GEAR_MODIFICATION_OPEN, () =>
        {
            Mailing.Instance!.RequestMailList();
            Show();
        });
        return true;

        UISelvaneGearPage AddPage(GearBench.Work work, string panel, string tab, string action)
        {
            var number = pages.Count;
            var added = new UISelvaneGearPage(work, window.Need(panel), window.Need(tab), action);
            pages.Add(added);
            Wiring.Click(window.Need(tab), () => ShowPage(number));
            // The smith does one thing at a time.
            Wiring.Click(added.ActionButton, () =>
            {
                if (!pages.Exists(static page => page.IsBusy)) added.Act();
            });
            // Also for a page that is out of sight: the server goes on.
            Wiring.Reply(added.Channel, added.Take);
            return added;
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsVisible) pages[page].Follow();
    }

    /// <summary>Another page begins with an empty bench.</summary>
    void ShowPage(int number)
    {
        page = number;
        foreach (var (place, shown) in pages.Index()) shown.Choose(place == number);
    }
}

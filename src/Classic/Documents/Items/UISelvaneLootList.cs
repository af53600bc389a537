using Qel;

namespace Selvane;

/// <summary>What a corpse holds. It opens when the server lists something, and closes when the corpse is empty or the player walks away.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneLootList() : UISelvaneWindowBase("framework/loot")
{
    KeyedList<string, FoundThing> rows = null!;

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        rows = UISelvaneLootListEntry.ListIn(window.Need("loot-items"), "framework/loot-entry");
        Wiring.Click(window.Need("loot-button"), FoundThing.TakeAllFromTheCorpse);
        Wiring.Event(EVENTS.LOOT_UPDATE, Follow);
        Wiring.Event(EVENTS.CLOSE_LOOT_WINDOW, Close);
        return true;
    }

    public override void Show()
    {
        base.Show();
        rows.Show(FoundThing.OnTheCorpse);
    }

    public override void Hide()
    {
        var wasOpen = IsVisible;
        base.Hide();
        if (wasOpen) FoundThing.ForgetTheCorpse();
    }

    void Follow()
    {
        if (FoundThing.OnTheCorpse is not { Count: > 0 } found) Close();
        else if (IsVisible) rows.Show(found);
        else Show();
    }

    void Close()
    {
        if (IsVisible) Hide();
    }
}

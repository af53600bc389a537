using Selvane;

namespace Qel;

/// <summary>The menu over the whole screen: the doors to the other windows, and the ways out of the world.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelMainMenu()
    : GameWindow<QelMainMenu>("menu/menu", Order, suppressor: "menu", hold: "Qel.Menu"), IMainMenuDoor
{
    internal const float Order = 33900;

    const float RefreshMs = 250;

    protected override string Title => "Menu";
    protected override string DuplicateWarning => "[QEL Menu] duplicate host retired; the first menu remains authoritative.";
    protected override bool MayOpen => base.MayOpen && !LockScreen.IsUp;

    /// <summary>A line in the chat, since a door has closed the menu before it has anything to say.</summary>
    public override void Say(string line) => SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, line);

    protected override void Listen(Wiring wiring) => wiring.Event(QelLogout.CalledOff, () =>
    {
        if (IsShown) Toast.Show(QelLogout.WordOfCallingOff);
        PaintSoon();
    });

    protected override void Build(Wiring wiring)
    {
        Card = Need("mnu_root");
        wiring.Click(Need("mnu_mid"), Dismiss);
        BuildPanels(wiring);
        WireDoors(wiring);
        WireFooter(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        ScreenshotMode.Close();
        ShowWorldBetween();
        PaintGates();
        OpenPanels(wiring);
        wiring.Every(Root, RefreshMs, PaintSoon);
    }

    /// <summary>The world stays in sight between the two boards, another window's texts do not.</summary>
    void ShowWorldBetween() => Need("mnu_root").Classes.Set("mnu--over", FromTheFront.Any(window => window != this && window.FillsScreen));

    protected override void CameToFront(float order) => ShowWorldBetween();

    protected override void Paint()
    {
        PaintPass();
        PaintBadges();
        PaintFooter();
    }

    protected override bool CloseLayer()
    {
        if (Array.Find(sheets, static sheet => sheet.IsShown) is { } sheet) sheet.Hide();
        else if (more.IsOpen) more.IsOpen = false;
        else if (asking != Asking.Nothing) AskConfirm(Asking.Nothing);
        else return false;
        return true;
    }

    /// <summary>A logout that is under way goes on.</summary>
    protected override void Closed()
    {
        asking = Asking.Nothing;
        more.IsOpen = false;
        foreach (var sheet in sheets) sheet.Hide();
    }

    protected override void Dock()
    {
        Need("Screen").Style.Bottom = Screen.KeyboardArea.Height / Root.Panel!.PixelsPerUnit;
        PadToSafeArea(Need("mnu_root"));
    }

    protected override void PlayEntrance()
    {
        QelUIAudio.Open();
        Need("mnu_root").PlayIn("mnu-in", 24, 460);
    }
}

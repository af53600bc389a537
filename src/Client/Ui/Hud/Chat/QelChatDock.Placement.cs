namespace Qel;

// Where the dock stands: clear of notches and of the keyboard on the screen, and above the windows while the player writes.
public sealed partial class QelChatDock
{
    const float RestingOrder = 31800, OverVeilOrder = 34100;
    /// <summary>So much of a notch the layout's own margins keep clear of.</summary>
    const float AbsorbedAtSides = 150, AbsorbedAbove = 40, AbsorbedBelow = 80;

    bool overVeil;
    float liftPx, lastKeyboardHeight = -1;

    /// <summary>Where the dock's lower edge would be without its lift; 0 while it has no place.</summary>
    public static float DockBottomBase =>
        Instance?.screen.Place.Y + Instance?.body.Place.Y + Instance?.body.Place.Height is > 0 and { } edge ? edge : 0;

    /// <summary>Keeps the dock in sight, and above the veil, while the rest of the HUD is hidden.</summary>
    public static void SetOverVeil(bool on)
    {
        if (Instance is not { } dock) return;
        dock.overVeil = on;
        dock.TakePlace();
        if (on) dock.preview.Clear();
    }

    /// <summary>Whoever writes keeps his field, whatever opens meanwhile. Else a window lies over the dock, and a talk has the foot of the screen.</summary>
    void TakePlace()
    {
        var isWriting = composer.IsWriting && QelHudSystem.Instance is null or { WorldReady: true, visible: true };
        screen.Displayed = overVeil || isWriting || HasPlaceOnScreen && !QelDialogueWindow.IsOpen;
        // What a window has to say would show through.
        body.Classes.Set("ch__dock--solid", isWriting && (Setup.Current != Setups.Game || GameWindow.AnyOpen || QelDialogueWindow.IsOpen));
        var order = overVeil || isWriting ? OverVeilOrder : RestingOrder;
        if (document.Panel is { } panel && panel.Order != order) panel.Order = order;
    }

    /// <param name="px">Downwards.</param>
    public static void SetLift(float px)
    {
        if (Instance is not { body: { } body } dock || MathF.Abs(px - dock.liftPx) < 1) return;
        dock.liftPx = px;
        body.Style.Translate = MathF.Abs(px) < 0.5f ? null : new LengthPair(0, px);
    }

    void ProbeKeyboard()
    {
        if (Screen.KeyboardArea.Height == lastKeyboardHeight) return;
        lastKeyboardHeight = Screen.KeyboardArea.Height;
        ApplyLayout();
    }

    void ApplyLayout()
    {
        if (screen.Panel is not { PixelsPerUnit: > 0 } panel) return;
        var insets = panel.InsetsOf(GameWindow.SafeAreaOverride ?? Screen.SafeArea);
        screen.Style.Left = MathF.Max(0, insets.Left - AbsorbedAtSides);
        screen.Style.Right = MathF.Max(0, insets.Right - AbsorbedAtSides);
        screen.Style.Top = MathF.Max(0, insets.Top - AbsorbedAbove);
        screen.Style.Bottom = MathF.Max(0, insets.Bottom - AbsorbedBelow) + Screen.KeyboardArea.Height / panel.PixelsPerUnit;
    }
}

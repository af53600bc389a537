using Selvane;

namespace Qel;

/// <summary>A key for a slot of the older HUD. In the keyboard form the desktop mode has keys for all of them, and this one is silent.</summary>
public sealed class ActionKey : Component
{
    const int Digits = 10;

    public int action;
    public Key key;

    /// <summary>Asked for in every frame, so the text is made once.</summary>
    string Binding => field ??= $"ActionBar{action + 1}";

    /// <summary>The caption of an action's key; empty for those without one.</summary>
    public static string CaptionOf(int action) =>
        QelDesktopMode.On ? DeskPicker.KeyOfAction(action) ?? "" : action < Digits && !Device.IsMobile ? $"{(action + 1) % Digits}" : "";

    protected override void OnFrame()
    {
        if (!QelDesktopMode.On && QelHudW7SkillsModule.ActionAt(action) is { actionObject: not null } held) SlotKey.Read(held, key, Binding);
    }
}

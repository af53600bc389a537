namespace Qel;

// The fallen can still call for help: the chat lies above the veil, and clear of its panel.
public sealed partial class QelDeathVeil
{
    const float ChatGap = 16;

    static void CarryChat(bool on)
    {
        QelChatDock.SetOverVeil(on);
        if (!on) QelChatDock.SetLift(0);
        // Whoever falls while he writes can end his line.
        else if (!QelChatDock.IsWriting) QelChatDock.CloseDock();
    }

    /// <summary>The chip follows the dock, which Return and Escape open and close as well.</summary>
    void AlignChat()
    {
        veil.Need("ov_veil_chat").Classes.Set("strip__chip--on", QelChatDock.IsOpen);
        var panel = veil.Need(rozozMode ? "ov_veil_rozoz" : "ov_veil_bar").PanelArea;
        if (!QelChatDock.IsOpen || !(panel.Height > 1) || QelChatDock.DockBottomBase is not (> 1 and var bottom)) return;
        QelChatDock.SetLift(rozozMode ? panel.Y + panel.Height - bottom : MathF.Min(0, panel.Y - ChatGap - bottom));
    }
}

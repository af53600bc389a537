/*
 * Shows one world event as an icon and describes it in the shared tooltip while the pointer is
 * over it. UpdateDisplay supplies the event, the pointer handlers set MouseEntered, and its setter
 * describes the event last supplied.
 */
using Qel;

namespace Selvane;

/// <summary>An event that is under way everywhere. Under the pointer it tells of itself.</summary>
public sealed class UISelvaneGlobalEventEntry
{
    readonly Element m_icon;

    GlobalEvent? shown;

    public UISelvaneGlobalEventEntry(Element root)
    {
        m_root = root;
        root.UserData = this;
        m_icon = root.Need("icon");
        root.On<PointerEnter>(_ => MouseEntered = true);
        root.On<PointerLeave>(_ => MouseEntered = false);
    }

    public Element m_root { get; }

    public bool MouseEntered
    {
        get;
        set
        {
            field = value;
            // Until UpdateDisplay has run there is no event to tell of, so entering shows nothing.
            if (!value) UISelvaneTooltip.Instance?.Hide();
            else if (shown is { } told) UISelvaneTooltip.Instance?.Show(m_root, WorldEvents.Describe(told));
        }
    }

    public void UpdateDisplay(GlobalEvent worldEvent)
    {
        shown = worldEvent;
        LateIcon.ShowWhenThere(m_icon, () => WorldEvents.IconOf(worldEvent), static () => { });
    }
}

using Qel;

namespace Selvane;

/// <summary>One line that follows the pointer while it is over what it describes.</summary>
public sealed class UISelvaneMiniTooltip : ListeningComponent
{
    const float Gap = 5;

    Element uiroot = null!;
    Label description = null!;
    Element? target;

    public static UISelvaneMiniTooltip? Instance { get => field.Live(); private set; }

    /// <param name="descriptionText">A term of the player's language, or a text as it stands.</param>
    public void SetDescription(string descriptionText) => description.Text = descriptionText;

    public void Show(Element target)
    {
        this.target = target;
        uiroot.Displayed = true;
        // Where it belongs is known when it has its size.
        uiroot.Style.Visibility = Visibility.Hidden;
        uiroot.Schedule.AfterLayout(() =>
        {
            uiroot.Style.Visibility = Visibility.Visible;
            CalculatePosition();
        });
    }

    public void Hide()
    {
        target = null;
        uiroot.Displayed = false;
    }

    protected override void Listen(Wiring wiring)
    {
        if (Instance is not null && Instance != this)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        uiroot = Get<Document>()!.Root!.Need("mini-tooltip-panel");
        description = uiroot.Need<Label>("message");
        Hide();
    }

    protected override void OnFrame()
    {
        if (target is null) return;
        if (target.IsShown) CalculatePosition();
        else Hide();
    }

    /// <summary>To the right of the pointer and above it, but wholly on the screen.</summary>
    void CalculatePosition()
    {
        if (uiroot.Panel is not { } panel) return;
        var pointer = panel.FromScreen(Input.Pointer);
        var room = panel.Root.Box.Size - uiroot.Box.Size;
        uiroot.Style.Translate = new Vector2(
            MathF.Max(0, MathF.Min(pointer.X + Gap, room.X)), MathF.Max(0, MathF.Min(pointer.Y + Gap - uiroot.Box.Height, room.Y)));
    }

    [StandsIn(Setups.Documents)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/mini-tooltip", DocumentUi.MiniTooltip);
        owner.Add<UISelvaneMiniTooltip>();
    }
}

/// <summary>Lets elements explain themselves.</summary>
public static class MiniTooltips
{
    /// <param name="text">Asked each time the pointer comes; an empty one shows nothing.</param>
    public static void Explain(this Wiring wiring, Element element, Func<string> text)
    {
        wiring.On<PointerEnter>(element, _ => Show(element, text()));
        wiring.On<PointerLeave>(element, _ => UISelvaneMiniTooltip.Instance?.Hide());
    }

    internal static void Show(Element element, string text)
    {
        if (text.Length == 0 || UISelvaneMiniTooltip.Instance is not { } tooltip) return;
        tooltip.SetDescription(text);
        tooltip.Show(element);
    }
}

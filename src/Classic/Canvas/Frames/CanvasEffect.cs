using Qel;

namespace Selvane;

/// <summary>Something that lasts on somebody: its picture, its stacks, and how long it still does. A right click ends one that helps.</summary>
public sealed class CanvasEffect : CanvasPart, IHoverable, IClickable
{
    const float TickSeconds = 0.04f;
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, Week = 7 * Day;

    public CanvasLabel? timeText, RichTimeText, stackText, RichStackText;
    public CanvasPicture? imageEffect;

    /// <summary>Filled by the share of its time that is left.</summary>
    public CanvasPicture? cooldown;

    /// <summary>Whether it is the player who has it. Nobody takes away what others have.</summary>
    public bool isOnPlayer;

    SelvaneEffect? effect;
    int effectPos;
    bool textCount = true;
    Routine? cor;

    public SelvaneEffect? Effect => effect;

    /// <summary>The largest unit of a time in seconds that was not reached yet. Above a week there is nothing to tell.</summary>
    public static string TimeLeft(double seconds) => seconds switch
    {
        > Week or <= 0 => "",
        > Day => $"{(int)seconds / Day}d",
        > Hour => $"{(int)seconds / Hour}h",
        > Minute => $"{(int)seconds / Minute}m",
        _ => $"{(int)seconds}s",
    };

    public void SetEffect(SelvaneEffect? effect, int pos, bool textCount = true)
    {
        this.effect = effect;
        effectPos = pos;
        this.textCount = textCount;
        (stackText, RichStackText).Write(effect?.stackSize > 1 ? $"{effect.stackSize}" : "");
        imageEffect?.Picture = effect?.Icon ?? Picture.None;
        cor?.Stop();
        (timeText, RichTimeText).Write("");
        if (effect is { passive: false }) cor = StartRoutine(UpdateTimer(effect));
        else cooldown?.FillAmount = effect is null ? 1 : 0;
    }

    public void RemoveEffect()
    {
        if (effect is { isBuff: true }) Abilities.Instance!.RemoveBuff(effect, effectPos);
    }

    public void OnPointerEnter(CanvasPointer pointer)
    {
        if (effect is { } shown) ShowTooltip(Word(shown.name), Word(shown.tooltip), shown);
        else CanvasTooltip.Instance?.HideUnlessPinned();

        static string Word(string term) => Translations.Find($"Effects/{term}") ?? term;
    }

    public void OnPointerExit(CanvasPointer pointer) => CanvasTooltip.Instance?.HideUnlessPinned();

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (!isOnPlayer || pointer.Button != 1) return;
        // The next effect moves up into its place, and only left presses are kept from it.
        var isTooSoon = Router.IsTooSoon(pointer.Id, pointer.Position);
        Router.CountOnce();
        if (!isTooSoon) RemoveEffect();
    }

    void ShowTooltip(string title, string description, SelvaneEffect shown)
    {
        if (QelTooltip.LegacyDiversion && QelTooltip.Ready)
            QelTooltip.ShowSimple(title, "EFFECT", description, shown.Icon, QelTooltip.AnchorFor(Object));
        else
            CanvasTooltip.Instance?.Show(Object, new TooltipText
            {
                Title = title, Description = description, Colour = SelvaneSettings.Instance?.effectQualityColor, Icon = () => shown.Icon,
            });
    }

    IEnumerator<Wait?> UpdateTimer(SelvaneEffect running)
    {
        for (var written = -1; running.expiration - Clock.Time is > 0 and var left;)
        {
            if (textCount && (int)left != written)
            {
                written = (int)left;
                (timeText, RichTimeText).Write(TimeLeft(left));
            }
            cooldown?.FillAmount = running.length > 0 ? (float)(left / running.length) : 0;
            // A wait for the time would cost an object.
            for (var next = Clock.Time + TickSeconds; Clock.Time < next;) yield return null;
        }
        (timeText, RichTimeText).Write("");
        cooldown?.FillAmount = 1;
    }
}

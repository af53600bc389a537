/*
 * Follows the player's own cast from its start event to its end. Start works out the end time,
 * fills in icon and name, and shows the bar if the cast is long enough. OnFrame then counts down,
 * sends the aim shortly before the end and calls End when the time is up, as a cancel event does
 * too. endTime tells whether a cast is running, and a short cast takes the same steps unseen.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The player's cast: what it is, and how long it still takes. Short ones run unseen.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasCastingBar : ListeningComponent
{
    const int None = -1;
    /// <summary>Seconds before the end at which the server is told where the player aims.</summary>
    const float AimLead = 0.2f;

    public CanvasPicture? icon, castFill;
    public SceneObject? iconGameObject;
    public CanvasLabel? castName, RichCastName, castTime, RichCastTime;
    public CanvasSlider? slider;
    public float hideBarBelowSeconds = 1.5f;

    double startTime, endTime = None, tenthsShown;
    int abilityId = None;
    /// <summary>
    /// True once the aim has been sent for the present cast, so that it goes out a single time.
    /// </summary>
    bool send;

    public static CanvasCastingBar? Instance { get => field.Live(); private set; }

    public void Show()
    {
        Group.Shown = true;
        Group.IgnoresOuterGroups = true;
    }

    /// <summary>
    /// Leaves endTime alone: a cast that is running counts down unseen, and without its ability id
    /// it sends no aim.
    /// </summary>
    public void Hide()
    {
        Group.Shown = false;
        Group.IgnoresOuterGroups = false;
        abilityId = None;
    }

    CanvasGroup Group => Get<CanvasGroup>()!;

    protected override void OnCreated()
    {
        // The first bar stays; a later one destroys itself, and Listen keeps it from the events.
        if (Instance is null) Instance = this;
        else Object.Destroy();
        Hide();
    }

    protected override void Listen(Wiring wiring)
    {
        if (Instance != this) return;
        wiring.Event(EVENTS.CASTING_STARTED, cast => Start(cast.eventArgs));
        wiring.Event(EVENTS.CASTING_CANCELLED, cast =>
        {
            if (IsOwn(cast.eventArgs)) End();
        });
    }

    protected override void OnFrame()
    {
        if (endTime == None) return;
        // A cast of 2 seconds begun at 10 sends its aim on the first frame after 11.8. This must
        // precede End, which clears the ability id.
        if (abilityId > 0 && !send && Clock.Time > endTime - AimLead)
        {
            send = true;
            Abilities.SendAim(abilityId);
        }
        if (endTime <= Clock.Time) End();
        else ShowTimeLeft(endTime - Clock.Time);
    }

    /// <summary>The arguments are the seconds, and where they are known the caster and the ability.</summary>
    void Start(string?[] cast)
    {
        // Written as not above 0 so that NaN is refused as well. A refused event leaves a running
        // cast as it was.
        if (!IsOwn(cast) || !float.TryParse(cast.ElementAtOrDefault(0), CultureInfo.InvariantCulture, out var seconds) || !(seconds > 0)) return;
        send = false;
        startTime = Clock.Time;
        endTime = Clock.Time + seconds;
        abilityId = int.TryParse(cast.ElementAtOrDefault(2), CultureInfo.InvariantCulture, out var id) ? id : None;
        var ability = abilityId > 0 ? Abilities.Instance?.GetAbility(abilityId) : null;
        // Without a known ability the picture is that of what is being harvested, if anything.
        var picture = ability is null ? Crafting.Instance?.Harvested?.selectedIcon : ability.Icon;
        iconGameObject?.Active = ability is not null || picture is not null;
        icon?.Enabled = picture is not null;
        icon?.Picture = picture;
        (castName, RichCastName).Write(ability is null ? "" : Translations.Say(ability.name));
        if (seconds >= hideBarBelowSeconds) Show();
        else Group.Shown = false;
    }

    void End()
    {
        Hide();
        endTime = None;
    }

    void ShowTimeLeft(double left)
    {
        // The share left falls from 1 to 0: with 1.5 of 2 seconds left, the fill is at 0.75 and
        // the slider at 0.25.
        var share = (float)(left / (endTime - startTime));
        slider?.SetSilently(1 - share);
        castFill?.FillAmount = share;
        var tenths = Math.Round(left * 10);
        // Writes the text again when the rounded tenth changes, not on every frame.
        if (tenths == tenthsShown) return;
        tenthsShown = tenths;
        (castTime, RichCastTime).Write(string.Create(CultureInfo.InvariantCulture, $"{left:0.0}s"));
    }

    /// <summary>
    /// An event that names no caster counts as the player's.
    /// </summary>
    static bool IsOwn(string?[] cast) => cast.Length < 2 || CombatArgs.IsPlayer(cast[1]);
}

using Selvane;

namespace Qel;

/// <summary>The effects on the player and on the target, in the older HUD: as the server lists them, for as many as there are places.</summary>
sealed class QelHudEffectsModule(QelHudContext hud) : QelHudModule
{
    sealed class Slot(QelHudContext hud, string path)
    {
        public readonly Element Root = hud.E(path), Fill = hud.E($"{path}/fill");
        public readonly Label Time = hud.L($"{path}/TimeText"), Stack = hud.L($"{path}/stack");

        /// <summary>In game time; what is over by then lasts for good.</summary>
        public double Expire;
    }

    // In seconds.
    const float PollEvery = 1, TimesEvery = 0.5f;

    readonly Slot[] player = Build(hud, "OfficialWindow/CanvasPlyBars/PlayerEffectsPanel");
    readonly Slot[] target = Build(hud, "OfficialWindow/Quillmere Enemy Portrait/PlayerEffectsPanel");
    double pollAt, textAt;

    protected override void Attach(Wiring wiring) => wiring.Events(
        [EVENTS.EFFECT_UPDATE, EVENTS.EFFECT_ICON_UPDATE, EVENTS.PLAYER_TARGET_CHANGED, EVENTS.TARGET_CLEAR], () => pollAt = 0);

    protected override void Tick(double now)
    {
        if (now >= pollAt)
        {
            pollAt = now + PollEvery;
            textAt = 0;
            Rebuild(player, QelSafeClient.Player);
            Rebuild(target, QelSafeClient.Target);
        }
        if (now < textAt) return;
        textAt = now + TimesEvery;
        foreach (var slot in player) slot.Time.Text = LeftOf(slot);
        foreach (var slot in target) slot.Time.Text = LeftOf(slot);
    }

    static void Rebuild(Slot[] slots, SelvaneObjectNode? node)
    {
        var used = 0;
        foreach (var effect in Abilities.Instance?.ListEffectsOn(node).Take(slots.Length) ?? [])
        {
            var slot = slots[used++];
            slot.Root.Displayed = true;
            slot.Expire = effect.expiration;
            slot.Fill.Style.BackgroundImage = effect.Icon;
            slot.Stack.Text = effect.stackSize > 1 ? $"{effect.stackSize}" : "";
        }
        foreach (var slot in slots.AsSpan(used)) slot.Root.Displayed = false;
    }

    /// <summary>Minutes are cut down and seconds rounded up, so that a time ends when it says 0.</summary>
    static string LeftOf(Slot slot) => (slot.Expire - Clock.Time) switch
    {
        <= 0 => "",
        >= 60 and var left => $"{(int)(left / 60)}m",
        var left => $"{Math.Ceiling(left)}s",
    };

    static Slot[] Build(QelHudContext hud, string panel) =>
    [
        .. hud.Paths.Where(path => path.StartsWith($"{panel}/PlayerEffect", StringComparison.Ordinal) && path.LastIndexOf('/') == panel.Length)
            .Order(StringComparer.Ordinal).Select(path => new Slot(hud, path)),
    ];
}

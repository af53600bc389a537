/*
 * Turns combat events into short texts that float over the target. OnCombat filters the event,
 * lets Word choose text and tone, takes a Floaty from Acquire and shows it; OnFrame then places
 * each active one anew for the camera. The pool grows on demand up to PoolSize, after which the
 * oldest text gives way to the new one.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>The numbers and words of a fight, over the heads of those who are hit.</summary>
public sealed class QelCombatText : ListeningComponent
{
    /// <summary>Below every window.</summary>
    const float PanelOrder = 30800;
    const float DigitSize = 46, Jitter = 26, OthersOpacity = 0.75f;
    /// <summary>Seconds within which hits on one target climb over one another.</summary>
    const float StackWithin = 0.9f;
    const int PoolSize = 50;

    static readonly string[] MissTypes = ["CombatMissed", "CombatDodged", "CombatBlocked", "CombatParried", "CombatEvaded", "CombatImmune"];

    readonly List<Floaty> pool = [];

    public bool showOthersFights = true;

    [StandsIn(Setups.Game, Made.InEachScene)]
    static void Furnish(SceneObject owner)
    {
        WindowPanel.Show(owner, "hud/combat-text", "Combat Text", PanelOrder);
        owner.Add<QelCombatText>();
    }

    protected override void Listen(Wiring wiring)
    {
        Get<Document>()?.Root?.IgnoresPointer = true;
        wiring.Event(EVENTS.COMBAT_EVENT, OnCombat);
        wiring.AtEnd(() => pool.ForEach(floaty => floaty.Release()));
    }

    protected override void OnFrame()
    {
        if (pool.Count == 0 || Camera.Main is not { } camera) return;
        foreach (var floaty in pool)
            if (floaty.Active) floaty.Place(camera);
    }

    void OnCombat(SelvaneEventData news)
    {
        // Needs at least four arguments, the first of them not null; further ones are ignored.
        if (news.eventArgs is not [{ } kind, var casterText, var targetText, var value, ..] || !QelSafeClient.HasPlayer) return;
        var (me, targetOid) = (QelSafeClient.PlayerOid, ParseOid(targetText));
        var isMine = me == targetOid || me == ParseOid(casterText);
        if (!(isMine || showOthersFights) || Word(kind, value ?? "", onMe: me == targetOid) is not var (text, tone)) return;
        // The target is looked up first, because Acquire may release a text that is still showing.
        // A hit on an unknown target thus costs none.
        if (ClientAPI.GetObjectNode(targetOid) is not { } target || Acquire() is not { } floaty) return;

        // Earlier hits choose the side and the height. With two of them, the third text goes to
        // the positive side by 9.1 to 26 and up by 2 * 46 * 0.85 = 78.2, give or take 3.9; the
        // fourth goes to the other side.
        var earlier = pool.Count(other => other.Active && other.Oid == targetOid && Clock.UnscaledTime - other.Born < StackWithin);
        var across = Chance.Range(0.35f, 1f) * Jitter * (earlier % 2 == 0 ? 1 : -1);
        var down = Chance.Range(-0.15f, 0.15f) * Jitter - earlier * DigitSize * 0.85f;
        floaty.Show(target, text, tone, new(across, down), isMine ? 1 : OthersOpacity);
        // Placed at once, so that it need not wait for the next OnFrame to stand over its target.
        if (Camera.Main is { } camera) floaty.Place(camera);
    }

    /// <summary>Null for what is not shown.</summary>
    static (string Text, CombatTone Tone)? Word(string kind, string value, bool onMe)
    {
        var tone = onMe ? CombatTone.Taken : CombatTone.Dealt;
        if (MissTypes.Contains(kind)) return ("MISS", tone);
        if (kind == "CombatDebuffGained") return ("SUCCESS", onMe ? tone : CombatTone.Success);
        if (kind is not ("CombatDamage" or "CombatDamageCritical")) return null;
        // An empty value, or one of zeros alone such as "000", shows a word instead of a number.
        if (value.Trim().TrimStart('0').Length == 0) return ("SUCCESS", CombatTone.Success);
        // Keeps the digits only, so "1,250" reads as 1250 and "-35" as 35. Without a digit, or
        // with more than a long can hold, nothing is shown.
        if (!long.TryParse(string.Concat(value.Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture, out var damage)) return null;
        // A critical hit keeps its own tone even when the player is the one hit.
        return (QelNum.N(damage), kind == "CombatDamageCritical" ? CombatTone.Critical : tone);
    }

    /// <summary>One that is free, else a new one, else the oldest.</summary>
    Floaty? Acquire()
    {
        if (pool.Find(floaty => !floaty.Active) is { } free) return free;
        if (pool.Count >= PoolSize)
        {
            var oldest = pool.MinBy(floaty => floaty.Born)!;
            oldest.Release();
            return oldest;
        }
        // Without the layer nothing joins the pool, and the next event looks for it again.
        if (Get<Document>()?.Root?.Find("qel-floaties") is not { } layer) return null;
        pool.Add(new(layer));
        return pool[^1];
    }

    /// <summary>
    /// Reads bare hexadecimal digits, so "1A" is 26. Null, a "0x" in front or other unreadable text
    /// gives 0.
    /// </summary>
    static long ParseOid(string? text) =>
        long.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var oid) ? oid : 0;
}

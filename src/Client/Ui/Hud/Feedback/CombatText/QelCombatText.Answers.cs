/*
 * Pairs a landed skill of the player with the combat text that answers it. ExpectResult stores the
 * target unless a number was shown there just before; ShowAnswer clears it when a blow on that
 * target arrives, whoever struck it; AnswerSilence, run every frame, shows SUCCESS once the wait
 * is over. A single target is held, 0 meaning none, and a later landing replaces it.
 */
namespace Qel;

// Every skill that is seen to land gets an answer: the server's number when one comes, else "SUCCESS".
public sealed partial class QelCombatText
{
    const float LeastWait = 0.05f, AnsweredWithin = 0.8f, SuccessAfter = 1.2f;

    long _expectOid, _lastNumOid;
    double _expectAt, _lastNumAt;

    /// <summary>A skill of the player has reached its target.</summary>
    public void ExpectResult(long targetOid)
    {
        if (targetOid == 0) return;
        var since = Clock.UnscaledTime - _lastNumAt;
        if (targetOid == _lastNumOid && since < AnsweredWithin)
        {
            Log.Info(FormattableString.Invariant(
                $"[Qel CombatText] skill landed on oid {targetOid} — already answered {since:0.00}s ago, no SUCCESS"));
            return;
        }
        _expectOid = targetOid;
        // The player's own damage numbers are held back by the same bullet time, so the wait
        // starts after it: 0.5 s of flight puts SUCCESS 1.7 s away.
        _expectAt = Clock.UnscaledTime + BulletWait();
        Log.Info($"[Qel CombatText] skill landed on oid {targetOid} — SUCCESS unless a number arrives within 1.2 s");
    }

    public void ShowSuccess(long targetOid) => Show(new(DebuffGained, targetOid, MeTarget: false, MeCaster: true, "", Chain: false));

    static float BulletWait() => OndaraSkillCaster.LocalCaster?.BulletRemainingSeconds() ?? 0;

    void ShowLater(float wait, Blow blow) => Clock.Later(wait, () =>
    {
        // The component may be gone or disabled by the time the delay ends.
        if (this.Live() is { Enabled: true }) ShowAnswer(blow);
    });

    void ShowAnswer(Blow blow)
    {
        if (blow.IsMine) (_lastNumOid, _lastNumAt) = (blow.Target, Clock.UnscaledTime);
        if (_expectOid != 0 && blow.Target == _expectOid)
        {
            Log.Info($"[Qel CombatText] {blow.Kind} {blow.Value} answered the skill on oid {blow.Target} (caster me={blow.MeCaster})");
            _expectOid = 0;
        }
        Show(blow);
    }

    void AnswerSilence()
    {
        if (_expectOid == 0 || Clock.UnscaledTime - _expectAt <= SuccessAfter) return;
        Log.Info($"[Qel CombatText] no number within 1.2 s → SUCCESS on oid {_expectOid}");
        ShowSuccess(_expectOid);
        _expectOid = 0;
    }
}

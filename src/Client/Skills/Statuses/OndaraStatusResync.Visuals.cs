/*
 * Compares the effects listed in a character's property with the status visuals alive on its body,
 * and draws what is missing. Check, which the scan calls for a watch that is due, filters the
 * entries, keeps one for each status key and passes them to Fire, which notes each visual in
 * _mine. Prune runs after the checks and removes noted visuals whose entry or body is gone.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

// Drawing what is missing on a body, and taking it away again.
public sealed partial class OndaraStatusResync
{
    /// <summary>A template that is still being downloaded is asked for so often, every so many seconds.</summary>
    const int MostRetries = 10, RetryAfter = 2;
    const long Untracked = -1;

    sealed record Mine(SceneObject Coord, long Oid, SceneObject Body, int EffectId, long StateId);

    readonly List<Mine> _mine = [];
    /// <summary>
    /// One buffer for all callers: Read clears and refills it, so a list it returned holds good
    /// only until the next Read.
    /// </summary>
    readonly List<LastingEffect> _entries = [];
    readonly Dictionary<int, (LastingEffect Entry, Template Template)> missingByKey = [];

    List<LastingEffect> Read(Watch watch, double now)
    {
        LastingEffect.Read(watch.node, (float)Math.Max(0, now - watch.snapAt), _entries);
        return _entries;
    }

    void Check(Watch watch, double now)
    {
        // Has to come before the entries are looked at, because TemplateToTry may ask for a nearer
        // time through CheckBy, which a later reset would wipe out.
        watch.checkAt = Never;
        if (watch.body is not { } body || OndaraSkillCaster.RemoteFxHidden(body)) return;
        missingByKey.Clear();
        foreach (var entry in Read(watch, now))
        {
            if (TemplateToTry(watch, entry, now) is not { } template) continue;
            if (template.Sample.Get<OndaraSkillCoordData>() is not { kind: OndaraSkillCoordData.Kind.Status } data) continue;
            var key = OndaraCoordEffect.StatusKeyOf(data);
            if (OndaraCoordEffect.HasLiveStatus(body.Id, key)) continue;
            // Of two entries with one key the longer-lasting is kept: 5 s and 12 s left give the
            // one with 12. On a tie the first stays.
            if (!missingByKey.TryGetValue(key, out var other) || entry.Remaining > other.Entry.Remaining) missingByKey[key] = (entry, template);
        }
        if (missingByKey.Count == 0) return;
        // In the order in which they came, so that the same one ends up on top as for those who saw it.
        foreach (var (entry, template) in missingByKey.Values.OrderByDescending(missing => missing.Entry.Age))
            Fire(watch.node.Oid, body, entry, template);
    }

    /// <summary>None for an effect that is not to be drawn, or not yet.</summary>
    static Template? TemplateToTry(Watch watch, LastingEffect entry, double now)
    {
        if (!entry.Active || entry.Passive || !IsResyncable(entry.Id)) return null;
        if (entry.Remaining < MinRemaining || watch.tried.Contains(entry.StateId)) return null;
        if (entry.Age < SettleSeconds)
        {
            // At an age of 0.5 with 1.5 to settle, the next look comes in 1.1 s. An entry of
            // unknown length has the largest age and never waits here.
            watch.CheckBy(now + (SettleSeconds - entry.Age) + 0.1);
            return null;
        }
        var template = QelCoordLibrary.Resolve(KeyPrefix + StatusLooks.CoordByEffect[entry.Id]);
        // A state counts as tried only once its template is there, so a pending download does not
        // rule it out. Retries are counted for the whole watch, until StartOver.
        if (template is not null) watch.tried.Add(entry.StateId);
        else if (watch.retries++ < MostRetries) watch.CheckBy(now + RetryAfter);
        return template;
    }

    void Fire(long oid, SceneObject body, LastingEffect entry, Template template)
    {
        var coord = template.Make(Vector3.Zero, Quaternion.Identity);
        foreach (var part in coord.GetAll<CoordinatedEffect>()) part.id = Untracked;
        coord.Send(nameof(CoordinatedEffect.Execute), new Dictionary<string, EncodedValue>
        {
            ["ceId"] = Untracked,
            ["sourceOID"] = new OID(oid),
            ["targetOID"] = new OID(oid),
            ["length"] = entry.Remaining,
        });
        _mine.Add(new(coord, oid, body, entry.Id, entry.StateId));
        if (Trace)
            Log.Info(Invariant($"{Tag} re-drew {template.Name} for effect {entry.Id} (state {entry.StateId}) on {oid}, {entry.Remaining:F0}s left"));
    }

    void Prune(double now)
    {
        for (var i = _mine.Count - 1; i >= 0; i--)
        {
            var mine = _mine[i];
            if (mine.Coord.Exists() && StillHas(mine, now)) continue;
            if (Trace && mine.Coord.Exists()) Log.Info($"{Tag} drop effect {mine.EffectId} on {mine.Oid}");
            OndaraSkillCaster.Kill(mine.Coord);
            _mine.RemoveAt(i);
        }
    }

    /// <summary>
    /// A visual on a body that was since replaced fails here and is dropped; Follow has cleared the
    /// tried states, so Check can draw it on the new body.
    /// </summary>
    bool StillHas(Mine mine, double now) => _watch.TryGetValue(mine.Oid, out var watch) && watch.body == mine.Body
        && Read(watch, now).Exists(entry => entry.Active && entry.StateId == mine.StateId && entry.Id == mine.EffectId);
}

/*
 * Finds the model's clips by the endings of their names when TryBindVat binds a model, and keeps
 * the names for the other methods to play. A kind with neither clip nor substitute stays null, and
 * Enter then leaves the state unchanged.
 */
namespace Selvane;

// Which of the model's clips is for what.
public sealed partial class VATMobController
{
    public string stdSuffix = "_STD", idlSuffix = "_IDL", wlkSuffix = "_WLK", runSuffix = "_RUN";
    public string atk1Suffix = "_ATK1", atk2Suffix = "_ATK2", atk3Suffix = "_ATK3";
    public string hitSuffix = "_HIT", dieSuffix = "_DIE";

    string? standClip, idleClip, walkClip, runClip, hitClip, dieClip, secondAttack, thirdAttack;
    string[] attackCycle = [];

    void Resolve()
    {
        idleClip = Find(idlSuffix);
        standClip = Find(stdSuffix) ?? idleClip;
        // Run borrows the walk clip and walk the run clip, so a model with one of them still has
        // both gaits.
        runClip = Find(runSuffix) ?? Find(wlkSuffix);
        walkClip = Find(wlkSuffix) ?? runClip;
        hitClip = Find(hitSuffix);
        dieClip = Find(dieSuffix);
        var firstAttack = Find(atk1Suffix) ?? Find("_ATT_A") ?? Find("_ATTACK1") ?? Find("_ATK") ?? Find("_ATT");
        secondAttack = Find(atk2Suffix) ?? Find("_ATT_B") ?? Find("_ATTACK2");
        thirdAttack = Find(atk3Suffix);
        attackCycle = [.. new[] { firstAttack, secondAttack, thirdAttack }.OfType<string>()];
        nextAttack = 0;
    }

    /// <summary>
    /// Any name ends with an empty suffix, so without the check the first clip would match.
    /// </summary>
    string? Find(string suffix) =>
        string.IsNullOrEmpty(suffix) ? null : Find(suffix, StringComparison.Ordinal) ?? Find(suffix, StringComparison.OrdinalIgnoreCase);

    string? Find(string suffix, StringComparison comparison) => vat!.clips.Find(clip => clip.name.EndsWith(suffix, comparison)).name;
}

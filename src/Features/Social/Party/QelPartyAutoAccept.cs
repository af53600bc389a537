/*
 * Decides whether a party invitation is accepted without asking, by rules stored for each
 * character. The service hands TryAccept to the group object at start and takes it away at the
 * end. An invitation passes through ObjectionTo, which checks the player's state and then Passes
 * for faction and level; Join answers it when nothing objects. FollowCharacter loads the settings
 * whenever the player's name changes, both on each frame and before an invitation is judged.
 * Passes also serves the nearby scan.
 */
using Selvane;

namespace Qel;

/// <summary>The player's rules for party invitations. One that passes them is accepted without a question; any other is asked as usual.</summary>
[Service]
public sealed partial class QelPartyAutoAccept : SoleService<QelPartyAutoAccept>
{
    /// <summary>
    /// NoFaction marks a faction that could not be read, a value kept apart from real ones such as
    /// 0.
    /// </summary>
    const int UsualBand = 10, NoFaction = int.MinValue;

    /// <summary>The bands that are offered; 0 is any level.</summary>
    public static readonly IReadOnlyList<int> Bands = [5, 10, 20, 0];

    // Stored for each character.
    public bool enabledForMe, sameFactionOnly = true, autoRecruit, listedForApplications;
    /// <summary>The largest difference of levels that is accepted; 0 for any.</summary>
    public int levelBand = UsualBand;

    // On again for each character.
    public bool neverInPvP = true, neverWhileDead = true;

    /// <summary>
    /// The character whose rules are in the fields; null before the first load. Save writes under
    /// this name.
    /// </summary>
    string? loadedFor;

    public static string KeyFor(string character) => $"Qel.Party.{character}.";

    /// <summary>
    /// True means that the invitation has been answered; false leaves it to the normal prompt.
    /// </summary>
    public bool TryAccept(OID inviterOid, string inviterName)
    {
        // An answer to the player's own application comes first, so it is joined even while
        // automatic acceptance is off.
        if (QelPartyLink.IsApplicationAnswer(inviterOid.ToLong(), inviterName)) return Join(inviterOid, inviterName, "application accepted");
        if (QelSafeClient.Player is not { } me) return false;
        // Needed before the rules are read: an invitation could arrive before the next frame, with
        // the previous character's rules still loaded.
        FollowCharacter(me);
        if (!enabledForMe) return false;
        if (ObjectionTo(me, ClientAPI.GetObjectNode(inviterOid.ToLong())) is { } why)
        {
            Log.Info($"[QEL-PARTY-AUTO] invite from '{inviterName}' NOT auto-accepted: {why} — showing the normal prompt.");
            return false;
        }
        return Join(inviterOid, inviterName, "auto-accept");
    }

    /// <summary>The rules of faction and level. A faction that is not known passes, a level that is not known does not.</summary>
    public bool Passes(SelvaneObjectNode me, SelvaneObjectNode them, out string? why)
    {
        var myFaction = QelPartyCore.ReadInt(me, "faction", NoFaction);
        var theirFaction = QelPartyCore.ReadInt(them, "faction", NoFaction);
        var (myLevel, theirLevel) = (QelPartyCore.ReadInt(me, "level", -1), QelPartyCore.ReadInt(them, "level", -1));
        // Both factions must be known for a difference to count.
        var isStranger = sameFactionOnly && myFaction != NoFaction && theirFaction != NoFaction && myFaction != theirFaction;
        // With a band of 10, levels 30 and 40 pass and 30 and 41 do not. An unknown level reads as
        // -1 and fails, except with a band of 0, where levels are not compared.
        var isInBand = levelBand <= 0 || myLevel >= 0 && theirLevel >= 0 && Math.Abs(myLevel - theirLevel) <= levelBand;
        why = isStranger ? $"different faction ({myFaction} vs {theirFaction})"
            : !isInBand ? $"level band ±{levelBand} (mine {myLevel}, theirs {theirLevel})"
            : null;
        return why is null;
    }

    public void Load(string character)
    {
        // Sets loadedFor in the same step, so FollowCharacter does not load again on each frame
        // and Save finds the right key.
        var key = KeyFor(loadedFor = character);
        enabledForMe = IsOn("accept");
        autoRecruit = IsOn("recruit");
        listedForApplications = IsOn("listed");
        sameFactionOnly = IsOn("faction", 1);
        levelBand = Preferences.GetInt(key + "band", UsualBand);
        // These two are not stored, so switching them off lasts only until another character is
        // loaded.
        neverInPvP = true;
        neverWhileDead = true;

        // Only a stored 1 is on. A rule never saved takes the default, which is on for faction
        // alone.
        bool IsOn(string rule, int usually = 0) => Preferences.GetInt(key + rule, usually) == 1;
    }

    public void Save()
    {
        // Before a load there is no character to save for, and the fields hold only defaults.
        if (loadedFor is null) return;
        var key = KeyFor(loadedFor);
        Preferences.Set(key + "accept", enabledForMe ? 1 : 0);
        Preferences.Set(key + "recruit", autoRecruit ? 1 : 0);
        Preferences.Set(key + "listed", listedForApplications ? 1 : 0);
        Preferences.Set(key + "faction", sameFactionOnly ? 1 : 0);
        Preferences.Set(key + "band", levelBand);
        Preferences.Save();
    }

    /// <summary>
    /// Takes the callback back, so that the group does not call a service that has ended.
    /// </summary>
    protected override void Listen(Wiring wiring) => wiring.AtEnd(static () => SelvaneGroup.Instance?.AutoAccept = null);

    // Services are made in no certain order.
    protected override void OnStarted() => SelvaneGroup.Instance?.AutoAccept = TryAccept;

    protected override void OnFrame()
    {
        if (QelSafeClient.Player is not { } me) return;
        FollowCharacter(me);
        ScanWhenDue(me);
    }

    static bool Join(OID inviterOid, string inviterName, string why)
    {
        SelvaneGroup.Instance?.GroupInviteResponse(inviterOid, accepted: true);
        QelPartyCore.Toast($"Joined {inviterName}'s party ({why}).");
        return true;
    }

    void FollowCharacter(SelvaneObjectNode me)
    {
        // An empty name is ignored until the real one is there. Loading overwrites the fields, so
        // changes have to be saved before the character switches.
        if (me.Name is { Length: > 0 } name && name != loadedFor) Load(name);
    }

    /// <summary>
    /// Returns the first objection, or null when there is none. The inviter is tested for null
    /// before Passes, which reads faction and level from the node.
    /// </summary>
    string? ObjectionTo(SelvaneObjectNode me, SelvaneObjectNode? inviter) =>
        neverWhileDead && (me.CheckBooleanProperty("dead") || me.CheckBooleanProperty("deadstate")) ? "dead"
        : neverInPvP && me.CheckBooleanProperty("rpColorName") ? "in PvP"
        : inviter is null ? "inviter not visible to this client"
        : Passes(me, inviter, out var why) ? null : why;
}

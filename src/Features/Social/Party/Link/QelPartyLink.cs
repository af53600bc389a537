using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>
/// The clients' news of their parties to one another, in lines of the chat that nobody sees. This client hears them and draws its
/// conclusions, but it never whispers to other players: what it would say ends in <see cref="Send"/>.
/// </summary>
public sealed partial class QelPartyLink : ListeningComponent
{
    const string TokenPrefix = "#QELP:";
    const string Nobody = "-";

    /// <summary>Logs what is heard.</summary>
    public bool logTraffic = true;

    bool warnedSilent;

    public static QelPartyLink? Instance { get => field.Live(); private set; }

    static SelvaneGroup? Group => SelvaneGroup.Instance;
    static QelPartyAutoAccept? Rules => QelPartyAutoAccept.Instance;
    static int MyLevel => QelPartyCore.ReadInt(QelSafeClient.Player, "level", -1);
    static double Now => Clock.UnscaledTime;

    /// <summary>
    /// Takes digits with an optional sign and nothing else: "-1" is read, while "", " 5", "1,000"
    /// and a number too large for an int give the fallback.
    /// </summary>
    public static int ParseInt(string text, int fallback) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : fallback;

    /// <summary>
    /// The first payload with a name is logged and sets warnedSilent; from then on each call
    /// returns at once. Callers still keep their own times and counts as if the line had gone out.
    /// </summary>
    public void Send(string playerName, string payload)
    {
        if (playerName.Length == 0 || warnedSilent) return;
        warnedSilent = true;
        Log.Info("[QEL-PARTY-LINK] silent by design: this client never whispers other players (QEL-PARTY-QUIET-001). "
            + $"First suppressed payload: {payload}");
    }

    protected override void Listen(Wiring wiring)
    {
        Instance = this;
        wiring.AtEnd(() =>
        {
            // A later component may have taken the place already, and its Instance must survive
            // the end of this one.
            if (Instance == this) Instance = null;
        });
        wiring.Event(EVENTS.CHAT_MSG_SAY, said => Hear(said.eventArgs));
    }

    protected override void OnFrame() => WatchOwnParty();

    /// <param name="said">The text, the sender's name, the channel, and the sender's id.</param>
    void Hear(string?[] said)
    {
        // Text and sender must be there; channel and id may be missing, hence the lookups with a
        // default.
        if (said is not [{ } text, { } sender, ..]
            || !text.StartsWith(TokenPrefix, StringComparison.Ordinal) || IsMe(sender, said.ElementAtOrDefault(3))) return;
        if (logTraffic) Log.Info($"[QEL-PARTY-LINK] ← {sender}: {text} (ch {said.ElementAtOrDefault(2) ?? "?"})");
        switch (text[TokenPrefix.Length..].Split('|'))
        {
            case ["Q", ..]:
                AnswerQuery(sender);
                break;
            // The letter counts as a field, so seven means "I" and six values. A shorter line
            // matches no case and is dropped.
            case ["I", ..] and { Length: >= InfoFields } fields:
                StoreInfo(sender, fields);
                break;
            // The slice may be empty: a bare "A" yields "" and so level −1, not known.
            case ["A", .. var level]:
                OnApplication(sender, ParseInt(level.FirstOrDefault(""), -1), forwarded: false);
                break;
            // Anybody could claim that somebody wants to join.
            case ["F", var applicant, var level, ..] when Group?.Members.Any(member => IsCalled(member.name, sender)) is true:
                OnApplication(applicant, ParseInt(level, -1), forwarded: true);
                break;
            case ["R", .. var reason]:
                OnRefusal(reason.FirstOrDefault(""));
                break;
        }
    }

    /// <summary>
    /// Either the exact name or the id is enough. Without a player nobody is taken for him.
    /// </summary>
    static bool IsMe(string sender, string? id) =>
        QelSafeClient.Player is { } me && (sender == me.Name || CombatArgs.ParseOid(id) == me.Oid);

    static bool IsCalled(string name, string other) => string.Equals(name, other, StringComparison.OrdinalIgnoreCase);

    void AnswerQuery(string asker)
    {
        var count = QelPartyCore.SizeOf(Group);
        // Only a leader with rules speaks for the party; others send −1 and 0. Welcoming needs
        // both switches on. The order of the fields below must match the indexes in StoreInfo.
        var (auto, band) = !QelPartyCore.IsLeader(Group) || Rules is not { } rules ? (-1, 0)
            : (rules is { enabledForMe: true, listedForApplications: true } ? 1 : 0, rules.levelBand);
        Send(asker, $"{TokenPrefix}I|{(count > 0 ? 1 : 0)}|{QelPartyCore.LeaderName(Group)}|{count}|{QelPartyCore.PartyCap}|{auto}|{band}");
    }
}

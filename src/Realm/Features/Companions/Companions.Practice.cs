namespace Realm;

/// <summary>A companion is told to withdraw its invitations of one kind: "party", "friend" or "trade".</summary>
public sealed record TakesBack(Player Player, string Question) : PlayerNotice(Player);

// "/try as Ana invite". A feature adds a verb with [Practice("as verb")], whose first word is the companion.
public sealed partial class Companions
{
    /// <summary>How long one stays offline, in seconds.</summary>
    const int Absence = 60;

    /// <summary>In place of a verb there can be any slash command, which the companion aims at the player.</summary>
    [Practice("as", Usage = "COMPANION VERB")]
    void As(Player player, Companion companion, string order)
    {
        var (verb, rest) = Wording.Split(order);
        if (verb.StartsWith('/')) companion.Command(order, player);
        else if (World.Ways.IsPractice($"as {verb}")) World.Ways.Practise(player, $"as {verb} \"{companion.Name}\" {rest}");
        else throw new Refusal($"{companion.Name} does not know how to {verb}.");
    }

    [Practice("as invite")]
    static void Invite(Player player, Companion companion) => companion.Ask("sv.GROUP_INVITE", new() { ["target"] = new Oid(player.Id) });

    /// <summary>Lets a companion come and trade: nobody does so across the village.</summary>
    [Practice("as trade")]
    void Trade(Player player, Companion companion)
    {
        const float AtHand = 5;
        if (!companion.IsNear(player, AtHand)) World.TakeTo(companion, player.Instance, player.Place + player.Turn.Forward * 2);
        companion.Command("/trade", player);
    }

    [Practice("as withdraw")]
    void Withdraw(Companion companion, string question = "party") => World.Raise(new TakesBack(companion, question));

    /// <summary>Far enough for a client to end a trade, but still in sight.</summary>
    [Practice("as walk")]
    static void WalkOff(Player player, Companion companion, float metres = 8.5f)
    {
        companion.Follows = null;
        companion.StepTo(player.Place + player.Turn.Forward * metres);
    }

    [Practice("as write")]
    void Write(Player player, Companion companion, string text = "The lamps are lit at the ford. Come and see.") =>
        Ledger.Deal().Send(companion, player, new(companion.Name, $"From {companion.Name}", text), []).Close();

    [Practice("as say")]
    static void Say(Companion companion, string text) => companion.Speak(text);

    [Practice("as accept")]
    static void Accept(Companion companion) => companion.Answers = Answers.Yes;

    [Practice("as refuse")]
    static void Refuse(Companion companion) => companion.Answers = Answers.No;

    [Practice("as wait")]
    static void Wait(Companion companion) => companion.Answers = Answers.Never;

    [Practice("as follow")]
    static void Follow(Player player, Companion companion) => companion.Follows = player;

    [Practice("as leave")]
    void Leave(Companion companion) => SendHome(companion);

    [Practice("as offline")]
    public void GoOffline(Companion companion)
    {
        companion.Leave();
        World.After(Absence, () => Call(companion.Name));
    }
}

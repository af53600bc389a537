namespace Realm;

// The client's messages that have a type of their own. The ids in them are the client's word, still unchecked.

public sealed record Attack(Player Player, long Target, string Kind, bool Starts) : PlayerNotice(Player);

public sealed record Equip(Player Player, long Item, string Slot) : PlayerNotice(Player);

public sealed record QuestAnswer(Player Player, long Giver, long Quest, bool Accepts) : PlayerNotice(Player);

public sealed record TradeOffer(Player Player, long Partner, bool Accepted, bool Cancelled, long[] Items) : PlayerNotice(Player);

/// <summary>Has walked; turning on the spot does not count.</summary>
public sealed record Moved(Player Player, Place From) : PlayerNotice(Player);

public sealed record Said(Player Player, int Channel, string Text) : PlayerNotice(Player);

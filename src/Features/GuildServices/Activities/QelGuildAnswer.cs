namespace Qel;

/// <summary>How a request to the guild ended. What its kind does not tell stands as in the answer before it.</summary>
/// <param name="Outcome">"CREDITED", "PURCHASED", "LAUNCHED" and their like, or "REJECTED".</param>
/// <param name="BadNames">The members that kept a run from starting, between commas.</param>
/// <param name="Charged">What a contribution took from the player.</param>
/// <param name="NewCur">What the guild has reached by it.</param>
/// <param name="NewMine">What the player has given in all.</param>
public sealed record QelGuildAnswer(
    string Uuid = "", string Outcome = "", string RejectKey = "", string BadNames = "", long Charged = 0, long NewCur = 0, long NewMine = 0);

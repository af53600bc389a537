namespace Qel;

/// <summary>How a request to the guild ended.</summary>
/// <param name="Outcome">"CREDITED", "PURCHASED", "LAUNCHED" and their like, or "REJECTED".</param>
/// <param name="BadNames">The members that kept a run from starting, between commas.</param>
/// <param name="Charged">What a contribution took from the player.</param>
public sealed record QelGuildAnswer(string Uuid = "", string Outcome = "", string RejectKey = "", string BadNames = "", long Charged = 0);

namespace Qel;

/// <summary>The player's last try at a portal or gate. The server's refusal does not say what was lacking; this does.</summary>
public static class GateAttempt
{
    const float RememberedSeconds = 30;

    static double triedAt = double.NegativeInfinity;
    static string? requirement;

    /// <param name="needs">The name of what the way asks for; null when it only costs money.</param>
    public static void Note(string? needs)
    {
        triedAt = Clock.UnscaledTime;
        requirement = needs;
    }

    internal static string WhatWasLacking()
    {
        if (Clock.UnscaledTime - triedAt >= RememberedSeconds) return "You do not have the required item or Verida.";
        if (string.IsNullOrEmpty(requirement)) return "Not enough Verida for this portal.";
        return $"You need {InWords.One(requirement)} for this journey.";
    }
}

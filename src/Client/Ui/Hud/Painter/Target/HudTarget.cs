namespace Qel;

/// <summary>A target, as the HUD shows it.</summary>
/// <param name="Hp">A share of the whole health.</param>
public sealed record HudTarget(string Name, int Level, double Hp, int HpMax)
{
    public int Patron { get; init; }
    public string Guild { get; init; } = "";

    /// <summary>Whether its menu may open, and the reason when not.</summary>
    public bool SocialOk { get; init; }
    public string SocialWhy { get; init; } = "";

    public bool CanGuildInvite { get; init; }
    /// <summary>In the player's party already.</summary>
    public bool IsMate { get; init; }
}

namespace Qel;

/// <summary>The worn pet, and what can be done for it and with it.</summary>
public interface IPetSource
{
    /// <summary>A new record at each reading; null while no pet is worn.</summary>
    InvPet? Pet { get; }

    /// <summary>-1 leaves the choice of the food to the server.</summary>
    InvResult Feed(int foodSlotIndex);
    InvResult Revive();

    /// <summary>Puts a skill on the HUD: where it already is, else on the first free slot.</summary>
    InvResult SelectSkill(int skillIndex);

    /// <summary>Only a skill that is on the HUD can be used.</summary>
    InvResult UseSkill(int skillIndex);

    event Action? Changed;
}

/// <summary>A source that follows a running game.</summary>
public interface ILivePetSource : IPetSource
{
    void Attach();
    void Detach();
    InvResult SelectSkill(int skillIndex, int hudSlot);
    InvResult ClearSkill(int hudSlot);
    InvResult UseSlot(int hudSlot);

    /// <summary>The server's words about the last request, which may be none.</summary>
    event Action<string>? Noted;
}

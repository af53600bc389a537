namespace Qel;

/// <summary>The state of the inventory window: its pages and its chosen cell. The window turns it, and the pages read it.</summary>
sealed class InventoryFace(ILiveInventorySource source)
{
    /// <summary>The page of the player's own stall.</summary>
    public bool IsVend { get; set; }
    public bool IsWardrobe { get; set; }

    /// <summary>The bags alone.</summary>
    public bool IsNarrow { get; set; }

    /// <summary>The equipment's tab.</summary>
    public int Tab { get; set; }

    /// <summary>The cell that was chosen last, with what lay in it at the last paint; none for an empty one.</summary>
    public InvSlotRef Selected { get; set; }

    public InvEquipGroup? OpenGroup => source.EquipGroups.ElementAtOrDefault(Tab);
    public bool IsPetTab => OpenGroup is { isPetProfile: true };
    public bool ShowsPet => IsPetTab && !IsVend && !IsWardrobe;
    public bool ShowsHero => !ShowsPet && !IsVend;
    public bool IsSelling => IsNarrow && source.IsTrading;

    public InvStageSubject StageSubject =>
        IsVend && !QelVendState.KeepsInPerson ? InvStageSubject.Prop : ShowsPet ? InvStageSubject.Pet : InvStageSubject.Character;
}

using Qel;

namespace Selvane;

/// <summary>Where an ability is taken from. It stays there wherever it is let go, and nothing can be put in its place.</summary>
public sealed class UISelvaneAbilitySlot : UISelvaneDraggableSlot
{
    readonly Element m_Root, m_icon;

    SelvaneAbility? ability;

    /// <param name="place">The part of a row that it works on; it does not stand in the document itself.</param>
    public UISelvaneAbilitySlot(Element place)
    {
        m_Root = place;
        m_icon = place.Need("icon");
        SlotBehaviour = DraggableBehaviour.SourceOnly;
    }

    public void UpdateAbilityData(SelvaneAbility? shown, bool isKnown)
    {
        ability = shown;
        if (shown is null) LateIcon.Clear(m_icon);
        else LateIcon.Show(m_icon, () => shown.Icon);
        // A row is used again for other abilities.
        if (shown is null || !isKnown) TakeDown();
        else (UIActivatable ??= new(m_Root)).SetActivatable(shown, ActivatableType.Ability, this);
    }

    public override void Activate() => ability?.Activate();

    public void TakeDown()
    {
        UIActivatable?.Dispose();
        UIActivatable = null;
    }
}

using Qel;

namespace Selvane;

/// <summary>The follow-up on offer, in a slot of its own near the middle of the view. A click takes it.</summary>
public sealed class UISelvaneActionCombo : ListeningComponent
{
    UISelvaneActionBarSlot comboSlot = null!;

    public void UpdateActions()
    {
        var offer = Actions.Instance is { ComboShowCenter: true, ComboAction: { } action } ? action : null;
        comboSlot.Displayed = offer is not null;
        comboSlot.UpdateActionData(offer, UISelvaneActionBarSlot.NoBar);
    }

    protected override void Listen(Wiring wiring)
    {
        comboSlot = Get<Document>()!.Root!.FindAll<UISelvaneActionBarSlot>().Single();
        wiring.Events([EVENTS.ACTION_UPDATE, EVENTS.ABILITY_UPDATE], UpdateActions);
        wiring.AtEnd(comboSlot.TakeDown);
        UpdateActions();
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/action-combo", DocumentUi.Hud);
        owner.Add<UISelvaneActionCombo>();
    }
}

using Selvane;
using static Qel.QelDisciplineWindow;

namespace Qel;

/// <summary>
/// The chosen skill, and what the player's hand holds: an ability, or a slot of the bar, or nothing. From these follows what a tap does.
/// </summary>
/// <param name="nodeOf">Finds the skill of an entry of the bar.</param>
sealed class SkillHand(ISource src, BarPlacement bar, Func<Activatable, SkillNode?> nodeOf, Action repaint)
{
    const string NoBar = "The bar is not loaded yet.";
    /// <summary>In seconds.</summary>
    const double DoubleClick = 0.35;

    public SkillNode? Sel { get; private set; }
    bool isRemembered;
    /// <summary>Waits for the slot that it goes into.</summary>
    public SelvaneAbility? ArmedAbility { get; private set; }
    /// <summary>The slot that was picked up.</summary>
    public int? Moving { get; private set; }
    (int Slot, double When) tapped = (-1, 0);

    /// <summary>A tap has led to nothing, for this reason.</summary>
    public event Action<string>? Refused;

    public void Deselect() => Sel = null;

    /// <summary>
    /// The player opens the window again. The skill chosen last time is still shown, but a click on it is the first one, and takes nothing off the bar.
    /// </summary>
    public void ComeBack()
    {
        LetGo();
        isRemembered = true;
    }

    /// <summary>False when it held nothing.</summary>
    public bool LetGo()
    {
        var held = ArmedAbility is not null || Moving is not null;
        ArmedAbility = null;
        Moving = null;
        return held;
    }

    public void TapNode(SkillNode node)
    {
        if (node == Sel && ArmedAbility is null && !isRemembered)
        {
            EquipPressed();
            return;
        }
        isRemembered = false;
        // A double click is not to take it off the bar again.
        if (bar.SlotOf(node) is not null) Router.CountOnce();
        Sel = node;
        LetGo();
        Acknowledge();
    }

    public void EquipPressed()
    {
        // The second click of a double one would take back the first: the button has another meaning by then.
        Router.CountOnce();
        if (Sel is not { } node) return;
        if (bar.SlotOf(node) is { } slot) ChangeBar(() => bar.ClearSlot(slot));
        else if (node.Placeable is { } ability) ToggleArmed(ability);
        else Refused?.Invoke(node.Rank > 0 ? "Passive skills are always on." : "Learn this skill to equip it.");
    }

    public void ToggleArmed(SelvaneAbility ability)
    {
        ArmedAbility = ArmedAbility is null ? ability : null;
        Moving = null;
        Acknowledge();
    }

    public void TapSlot(int slot)
    {
        // A double click neither picks up again what the first has put down, nor takes off the bar what it has picked up. The next slot lies so close
        // to a finger that only the slot can tell one, and not the spot.
        var isDouble = tapped.Slot == slot && Input.FollowsWithin(DoubleClick, tapped.When);
        tapped = (slot, Clock.UnscaledTime);
        if (isDouble) return;
        if (!src.BarReady) Refused?.Invoke(NoBar);
        else if (ArmedAbility is { } ability) ChangeBar(() => bar.Place(slot, ability));
        else if (Moving == slot) ChangeBar(() => bar.ClearSlot(slot));
        else if (Moving is { } from) ChangeBar(() => bar.Swap(from, slot));
        else if (bar.Shown(slot) is { } entry)
        {
            Moving = slot;
            Sel = nodeOf(entry) ?? Sel;
            Acknowledge();
        }
    }

    void ChangeBar(Action change)
    {
        if (!src.BarReady)
        {
            Refused?.Invoke(NoBar);
            return;
        }
        change();
        LetGo();
        QelUIAudio.Confirm();
        repaint();
    }

    void Acknowledge()
    {
        QelUIAudio.Tick();
        repaint();
    }
}

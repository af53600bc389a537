/*
 * Writes the chosen skill onto the card: its state, the figures of its first ability, a chip for
 * the current rank and the list of requirements. SkillCard calls Paint with the node and whether
 * it is on the bar, and all else is read afresh from the node, the source and the hand. Only the
 * chip takes input: it arms the ability or shows its tooltip.
 */
using Selvane;
using static Qel.QelDisciplineWindow;
using static Qel.SkillWording;

namespace Qel;

/// <summary>The chosen skill in words and figures: how the player stands with it, what it does and what it asks for.</summary>
sealed class SkillFacts
{
    readonly NamedParts parts;
    readonly ISource src;
    readonly SkillHand hand;

    public SkillFacts(Wiring wiring, ScrollView facts, ISource src, SkillHand hand)
    {
        parts = new(facts);
        this.src = src;
        this.hand = hand;
        QelDragScroll.Enable(facts);
        wiring.Click(parts["dc_c_abil"], TapChip);
    }

    public void Paint(SkillNode node, bool isOnBar)
    {
        LateIcon.Show(parts["dc_c_icon"], () => node.Template.Icon);
        parts.SetPlain("dc_c_n", node.Name.ToUpperInvariant());
        parts.Set("dc_c_r", node.Max is { } max ? $"Rank {node.Rank} / {max}" : $"Rank {node.Rank}");
        parts.Set("dc_c_state", StateLine(node) + (isOnBar ? $"{Dot}On your bar" : ""));
        var dot = parts["dc_c_dot"].Classes;
        // Gold goes by rank and the other two by state; an available skill without ranks gets none
        // of them.
        dot.Set("dc__dot--gold", node.Rank > 0);
        dot.Set("dc__dot--red", node.State == NodeState.LevelLocked);
        dot.Set("dc__dot--grey", node.State == NodeState.PrereqLocked);

        PaintFigures(node.FirstAbility);
        var description = node.FirstAbility is { } first ? Plain(Loc(first.tooltip)) : "This skill grants no ability of its own.";
        // The suffix is added outside Plain, so any markup in it reaches the label as it is.
        parts.Get<Label>("dc_c_f").Text = description + QelChainTable.CardSuffix(node.SkillId, node.Rank);
        PaintChip(node);
        PaintRequirements(node);
    }

    /// <summary>
    /// What is left over counts as learned. At rank 2 with the next rank locked, the line names
    /// rank 3 and the level it needs.
    /// </summary>
    static string StateLine(SkillNode node) => node.State switch
    {
        NodeState.Maxed => "Maxed",
        NodeState.PrereqLocked => "Locked",
        NodeState.LevelLocked => $"Locked until {QelLevel.Word(node.Template.playerLevelReq)}",
        NodeState.Available => "Available to learn",
        _ => node.IsRankLocked ? $"Learned{Dot}Rank {node.Rank + 1} at {QelLevel.Word(node.NextRankReq)}" : "Learned",
    };

    void PaintFigures(SelvaneAbility? ability)
    {
        // Without an active ability there is nothing to measure: the figures are dashes, and the
        // last one tells a passive from a skill with no ability.
        if (ability is not { passive: false })
        {
            Figures(Dash, Dash, Dash, "Type", ability is null ? "skill" : "passive");
            return;
        }
        // The pool's name is lowered here and gets its capital below, so "MANA" and "mana" both
        // read "Mana cost". An empty name would fail at pool[0], hence the default.
        var pool = ability.costProperty is { Length: > 0 } named ? named.ToLowerInvariant() : "mana";
        // A fixed cost goes before a share: with cost 0 and costPercentage 0.25 this gives "25%",
        // and with neither "0".
        var cost = ability.cost > 0 ? $"{ability.cost}" : ability.costPercentage > 0 ? $"{ability.costPercentage * 100:0}%" : "0";
        var cast = ability.castTime > 0 ? Sec(ability.castTime) : "instant";
        Figures(Sec(ability.cooldownLength), $"{ability.maxRange} m", cast, $"{char.ToUpperInvariant(pool[0])}{pool[1..]} cost", cost);

        void Figures(string cooldown, string range, string castTime, string priceCaption, string price)
        {
            parts.Set("dc_t_cd", cooldown);
            parts.Set("dc_t_range", range);
            parts.Set("dc_t_cast", castTime);
            parts.Set("dc_t_costk", priceCaption);
            parts.Set("dc_t_cost", price);
        }
    }

    /// <summary>The rank that is reached, of a skill that has several.</summary>
    SelvaneAbility? ChipAbility(SkillNode? node) =>
        node is { Template.abilities: { Count: > 1 } ranks } ? src.Ability(ranks[node.CurrentRankIndex]) : null;

    void PaintChip(SkillNode node)
    {
        var chip = parts["dc_c_abil"];
        var ability = ChipAbility(node);
        // A skill with a single ability gets no chip, as ChipAbility answers null for it.
        chip.Displayed = ability is not null;
        if (ability is null) return;
        var isOwned = src.PlayerAbility(ability.id) is not null;
        // ElementAtOrDefault gives 0 when the list has no entry for this index, and Max turns that
        // into 1.
        var rank = Math.Max(1, node.Template.abilityLevelReqs.ElementAtOrDefault(node.CurrentRankIndex));
        chip.Classes.Set("chip--on", isOwned);
        chip.Classes.Set("chip--armed", hand.ArmedAbility?.id == ability.id);
        parts.SetPlain("dc_chip_t", Loc(ability.name));
        parts.Set("dc_chip_n", ability.passive ? "PASSIVE" : isOwned ? $"RANK {rank}" : $"AT RANK {rank}");
    }

    void TapChip()
    {
        // An ability in Current goes into the hand, or out of it if one is armed. Without one the
        // tap only explains what the chip stands for.
        if (hand.Sel?.Current is { } current) hand.ToggleArmed(current);
        else QelTooltip.ShowAbility(ChipAbility(hand.Sel), parts["dc_c_abil"]);
    }

    void PaintRequirements(SkillNode node)
    {
        var list = parts["dc_reqs"];
        var level = node.Template.playerLevelReq;
        // The rows are made anew at each paint and would pile up without this.
        list.Clear();
        Req(LevelHeading(level), level <= src.Level);
        foreach (var prereq in node.Prereqs)
        {
            // A prerequisite whose template is not found is still listed, by its number.
            var name = src.Template(prereq.Skill) is { } skill ? RichText.Escape(Loc(skill.skillname)) : $"Skill {prereq.Skill}";
            Req($"{name}{Dot}Level {prereq.Level}", node.IsMet(prereq));
        }
        if (node is { IsGod: true, State: not NodeState.Maxed }) Req($"A God Skill Point{Dot}earned by caste rank", node.Points > 0);
        // Shown only for a learned skill whose next rank asks for a level: at rank 2 with
        // NextRankReq 20 the row names rank 3 and level 20, and is marked bad while the rank is
        // locked.
        if (node is { State: NodeState.Learned, NextRankReq: > 0 and var next })
            Req($"Rank {node.Rank + 1}{Dot}{LevelHeading(next)}", !node.IsRankLocked);
        if (node is { Prereqs: [], IsGod: false } && level <= 1) Req("None", true);

        void Req(string text, bool ok)
        {
            var row = Layout.Need("discipline/requirement").CreateOne();
            row.Need<Label>("text").Text = text;
            row.Classes.Set("dc__req--bad", !ok);
            list.Add(row);
        }
    }
}

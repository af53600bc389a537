/*
 * Fills the card of the chosen skill: its state, figures, description, rank chip, requirements and
 * buttons. PaintCard leads and hands the same node to the other paint methods, which read its
 * state afresh and keep nothing between calls. Whether the skill is on the bar is looked up once
 * there and passed on, so that the state line, the buttons and the hint agree. Without a chosen
 * skill only the hint is filled.
 */
using Selvane;
using static Qel.SkillWording;

namespace Qel;

// The card of the chosen skill.
public sealed partial class QelDisciplineWindow
{
    void WireCard(Wiring wiring)
    {
        QelDragScroll.Enable(Need<ScrollView>("dc_cardscroll"));
        wiring.Tap(Need("dc_learn"), Learn);
        wiring.Click(Need("dc_equip"), EquipPressed);
        wiring.Click(Need("dc_c_abil"), TapChip);
    }

    void PaintCard()
    {
        Need("dc_sel").Displayed = sel is not null;
        Need("dc_pick").Displayed = sel is null;
        if (sel is not { } node)
        {
            Set("dc_hint", note ?? "");
            return;
        }
        // Any rank of the skill counts, and so do changes to the bar that the server has not
        // confirmed yet.
        var isOnBar = bar.SlotOf(node) is not null;
        LateIcon.Show(Need("dc_c_icon"), () => node.Template.Icon);
        SetPlain("dc_c_n", node.Name.ToUpperInvariant());
        // The highest rank is unknown until the player's record holds it, and is then left out.
        Set("dc_c_r", node.Max is { } max ? $"Rank {node.Rank} / {max}" : $"Rank {node.Rank}");
        Set("dc_c_state", StateLine(node) + (isOnBar ? $"{Dot}On your bar" : ""));
        var dot = Need("dc_c_dot").Classes;
        dot.Set("dc__dot--gold", node.Rank > 0);
        dot.Set("dc__dot--red", node.State == NodeState.LevelLocked);
        dot.Set("dc__dot--grey", node.State == NodeState.PrereqLocked);

        // The figures and the description come from the first ability that the catalogue knows,
        // not from the rank that is reached; the chip shows that one.
        PaintFigures(node.FirstAbility);
        var description = node.FirstAbility is { } first ? Plain(Loc(first.tooltip)) : "This skill grants no ability of its own.";
        Need<Label>("dc_c_f").Text = description + QelChainTable.CardSuffix(node.SkillId, node.Rank);
        PaintChip(node);
        PaintRequirements(node);
        PaintButtons(node, isOnBar);
        // A note from the window takes the place of the usual advice.
        Set("dc_hint", note ?? Hint(node, isOnBar));
    }

    /// <summary>
    /// The last case is Learned, the one state in which a further rank may still wait for a level.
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
        // True for no ability as well as for a passive one; neither has a cost or a cooldown to
        // show.
        if (ability is not { passive: false })
        {
            Figures(Dash, Dash, Dash, "Type", ability is null ? "skill" : "passive");
            return;
        }
        // The name is lowered, then given one capital for the caption: "RAGE" becomes "Rage cost",
        // and an empty name "Mana cost".
        var pool = ability.costProperty is { Length: > 0 } named ? named.ToLowerInvariant() : "mana";
        // A fixed cost goes before a share: with no fixed cost, a costPercentage of 0.25 gives
        // "25%".
        var cost = ability.cost > 0 ? $"{ability.cost}" : ability.costPercentage > 0 ? $"{ability.costPercentage * 100:0}%" : "0";
        var cast = ability.castTime > 0 ? Sec(ability.castTime) : "instant";
        Figures(Sec(ability.cooldownLength), $"{ability.maxRange} m", cast, $"{char.ToUpperInvariant(pool[0])}{pool[1..]} cost", cost);

        void Figures(string cooldown, string range, string castTime, string priceCaption, string price)
        {
            Set("dc_t_cd", cooldown);
            Set("dc_t_range", range);
            Set("dc_t_cast", castTime);
            Set("dc_t_costk", priceCaption);
            Set("dc_t_cost", price);
        }
    }

    /// <summary>The rank that is reached, of a skill that has several.</summary>
    static SelvaneAbility? ChipAbility(SkillNode? node) =>
        node is { Template.abilities: { Count: > 1 } ranks } ? src.Ability(ranks[node.CurrentRankIndex]) : null;

    void PaintChip(SkillNode node)
    {
        var chip = Need("dc_c_abil");
        var ability = ChipAbility(node);
        chip.Displayed = ability is not null;
        if (ability is null) return;
        var isOwned = src.PlayerAbility(ability.id) is not null;
        // A missing entry reads as 0 and is raised to rank 1.
        var rank = Math.Max(1, node.Template.abilityLevelReqs.ElementAtOrDefault(node.CurrentRankIndex));
        chip.Classes.Set("chip--on", isOwned);
        chip.Classes.Set("chip--armed", armedAbility?.id == ability.id);
        SetPlain("dc_chip_t", Loc(ability.name));
        // Passive goes first, owned or not; "AT RANK 3" tells of a rank that the player does not
        // have yet.
        Set("dc_chip_n", ability.passive ? "PASSIVE" : isOwned ? $"RANK {rank}" : $"AT RANK {rank}");
    }

    void TapChip()
    {
        // Only a rank that the player owns and can cast may be armed for the bar; otherwise the
        // tap explains the ability.
        if (sel?.Current is { } current) ToggleArmed(current);
        else QelTooltip.ShowAbility(ChipAbility(sel), Need("dc_c_abil"));
    }

    void PaintRequirements(SkillNode node)
    {
        var list = Need("dc_reqs");
        var level = node.Template.playerLevelReq;
        // Rows are appended below, so without this each repaint would repeat them.
        list.Clear();
        Req(LevelHeading(level), level <= src.Level);
        foreach (var prereq in node.Prereqs)
        {
            var name = src.Template(prereq.Skill) is { } skill ? RichText.Escape(Loc(skill.skillname)) : $"Skill {prereq.Skill}";
            Req($"{name}{Dot}Level {prereq.Level}", node.IsMet(prereq));
        }
        // A god skill costs one point, so any point left is enough.
        if (node is { IsGod: true, State: not NodeState.Maxed }) Req($"A God Skill Point{Dot}earned by caste rank", node.Points > 0);
        // At rank 2 with a next rank that needs level 40, a player of level 35 gets a row for rank
        // 3 marked as not met.
        if (node is { State: NodeState.Learned, NextRankReq: > 0 and var next })
            Req($"Rank {node.Rank + 1}{Dot}{LevelHeading(next)}", !node.IsRankLocked);
        if (node is { Prereqs: [], IsGod: false } && level <= 1) Req("None", true);

        void Req(string text, bool ok)
        {
            var row = Piece("requirement");
            row.Need<Label>("text").Text = text;
            row.Classes.Set("dc__req--bad", !ok);
            list.Add(row);
        }
    }

    void PaintButtons(SkillNode node, bool isOnBar)
    {
        Need("dc_learn").Enabled = CanLearn;
        // The order matters: a request under way hides the state, and a locked next rank hides the
        // price even when the points are there.
        Set("dc_learn_t", busy ? "SENDING..."
            : node.State == NodeState.Maxed ? "MAXED"
            : node.IsLocked || node.IsRankLocked ? "LOCKED"
            : Offer(node));
        var equip = Need("dc_equip");
        // Taking a skill off needs no ability that can be cast, so being on the bar is enough.
        equip.Enabled = (isOnBar || node.Placeable is not null) && !busy && src.BarReady;
        equip.Classes.Set("dc__btn--teal", armedAbility is not null);
        Set("dc_equip_t", isOnBar ? "UNEQUIP" : armedAbility is not null ? "CANCEL" : "EQUIP");
    }

    /// <summary>
    /// The first case that fits wins. A maxed skill passes over the objection, so that advice about
    /// the bar can still show. A skill with nothing to place counts as passive once it has a rank,
    /// and only an unlearned one gets the last line.
    /// </summary>
    string Hint(SkillNode node, bool isOnBar) =>
        node.State != NodeState.Maxed && Objection is { } why ? why
        : isOnBar ? "Unequip to free its slot."
        : armedAbility is not null ? "Now tap a slot on your skill bar."
        : node.Placeable is not null ? ""
        : node.IsPassive || node.Rank > 0 ? "Passive skills are always on."
        : "Learn this skill to equip it.";
}

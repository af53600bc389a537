/*
 * Lists the character's attributes under headings and keeps their values current. The constructor
 * walks the static table once, makes a line for each heading and row, and remembers the value
 * label beside its row. Paint then goes through those pairs, reads the properties anew and
 * rewrites the texts, without touching the layout. Nothing here listens for changes, so Paint has
 * to be called after the constructor and whenever the values may have moved.
 */
using static Qel.PlayerProps;

namespace Qel;

/// <summary>The character's attributes, in sections.</summary>
sealed class AttributeList
{
    /// <param name="Offset">Added to the property before it is shown.</param>
    /// <param name="Signed">Above 0 with a plus.</param>
    sealed record AttrRow(string Label, string Prop, string Suffix = "", int Offset = 0, bool Signed = false);

    /// <summary>
    /// The order here is the order on the screen. The second text of a row is the key that PropInt
    /// reads, so it must match the property's name exactly, while the first is free to change.
    /// </summary>
    static readonly (string Head, AttrRow[] Rows)[] attrSections =
    [
        ("VITALS",
        [
            new("HP", "health-max"), new("TP", "mana-max"), Rate("HP RECOVERY", "hp_recovery_rate"), Rate("TP RECOVERY", "tp_recovery_rate"),
        ]),
        ("CHAKRA", [new("MUSCLE", "muscle"), new("NERVE", "nerve"), new("HEART", "heart"), new("MENTAL", "mental")]),
        ("DAMAGE",
        [
            new("DAMAGE", "dmg-base"), Rate("ALL POWER STRIKE", "damage_dealt"), Bonus("CRITICAL BONUS", "qel_critical_bonus"),
            new("ATTACK SPEED", "attack_speed"), new("MOVE SPEED", "movement_speed"),
        ]),
        ("COMBAT", [new("ACCURACY (ATTACK SUCCESS)", "attack_rate"), new("AVOIDANCE (AVOID)", "dodge_rate")]),
        ("DEFENSE",
        [
            new("DEFENSE", "defense"), new("ARMOR (AC)", "physical_defense"), Bonus("DAMAGE ABSORB", "absorb_damage"),
            new("DAMAGE REFLECT", "reflect_damage", Signed: true), Bonus("REFLECT", "reflect_damage_pct"),
        ]),
        ("RESISTANCE",
        [
            new("FIRE", "fire_resistance"), new("LIGHTNING", "lightning_resistance"), new("ICE", "ice_resistance"),
            new("POISON", "poison_resistance"), Bonus("ELEMENTAL ABSORB", "absorb_elemental"),
        ]),
        ("TOLERANCE",
        [
            new("STUN", "stun_resistance", "%"), new("SLEEP", "sleep_resistance", "%"),
            new("CHAYA", "chaya_resistance", "%"), new("BLIND", "blind_resistance", "%"),
        ]),
        ("SKILL", [Rate("SKILL CONSUME", "cost"), Rate("COOLDOWN", "cooldown"), Rate("RANGE", "range")]),
    ];

    /// <summary>
    /// Pairs in the order of the table, headings left out, since they have no value to paint.
    /// </summary>
    readonly (AttrRow Row, Label Value)[] attrRows;

    public AttributeList(ScrollView list)
    {
        var made = new List<(AttrRow, Label)>();
        foreach (var (head, rows) in attrSections)
        {
            list.Add(Line("attribute-head", head));
            foreach (var row in rows)
            {
                var line = Line("attribute", row.Label);
                // The line is named after its property, so a changed key also changes the name by
                // which the element can be found.
                line.Name = row.Prop;
                list.Add(line);
                made.Add((row, line.Need<Label>("value")));
            }
        }
        attrRows = [.. made];
        QelDragScroll.Enable(list);

        // Both layouts need a "title" label; "value" is asked of the attribute lines alone.
        static Element Line(string layout, string title)
        {
            var line = Layout.Need($"chakra/{layout}").CreateOne();
            line.Need<Label>("title").Text = title;
            return line;
        }
    }

    /// <summary>A percentage of the usual, of which the difference is shown: 85 reads "-15%".</summary>
    static AttrRow Rate(string label, string prop) => new(label, prop, "%", Offset: -100, Signed: true);

    /// <summary>
    /// Unlike Rate, the property is already the difference: 15 reads "+15%" here, where Rate needs
    /// 115 for the same text.
    /// </summary>
    static AttrRow Bonus(string label, string prop) => new(label, prop, "%", Signed: true);

    public void Paint()
    {
        foreach (var (row, label) in attrRows)
        {
            // A property without a value stays null through the sum. The widening to long comes
            // before the offset, so that taking 100 from a very low int cannot overflow.
            var shown = (long?)PropInt(row.Prop) + row.Offset;
            // The suffix belongs to the number alone, so an unknown value is shown without a
            // percent sign.
            label.Text = shown is { } number ? (row.Signed ? Signed(number) : QelNum.N(number)) + row.Suffix : Unknown;
            // Judged after the offset: a Rate of 100 counts as zero. An unknown value does not, as
            // null is not equal to 0.
            label.Classes.Set("cka__v--zero", shown == 0);
        }
    }
}

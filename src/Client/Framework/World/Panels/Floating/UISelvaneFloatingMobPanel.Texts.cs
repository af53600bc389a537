namespace Selvane;

// What shows for a moment: a number or word that rises, and a line of the chat.
public sealed partial class UISelvaneFloatingMobPanel
{
    /// <summary>In seconds.</summary>
    const float NormalDamageDisplayTime = 2, chatDisplayTime = 3;
    /// <summary>A text begins larger and shrinks at so much a second; a critical one stays large.</summary>
    const float initialScaleFactor = 1.5f, combatTextScaleDownSpeed = 3;

    /// <summary>How often a number is strewn anew that would cover another.</summary>
    const int MostThrows = 40;

    readonly Label m_combat = m_root.Need<Label>("combat"), m_chat = m_root.Need<Label>("chat");
    readonly Element m_chatPanel = m_root.Need("chatPanel");
    FloatingText shown;
    Hanging? room;
    double ThisTextTime, stopDisplay;
    string? look;

    public bool IsOver => Clock.Time > stopDisplay;

    public static bool Shows(string? eventType) =>
        eventType is not ("CombatBuffGained" or "CombatDebuffGained" or "CombatDebuffLost" or "CombatBuffLost" or "CombatAbilityLearned");

    /// <param name="others">Those whose numbers it shall not cover.</param>
    public void ShowCombatText(string message, string eventType, string damageType, IReadOnlyList<UISelvaneFloatingMobPanel> others)
    {
        if (!Shows(eventType)) return;
        var isSelf = mobNode is SelvanePlayer;
        shown = FloatingText.Of(eventType, message, isSelf);
        var ending = damageType + (shown.IsCritical ? "-critic" : "") + (isSelf ? "-self" : "");
        var style = eventType switch
        {
            "CombatDamage" or "CombatDamageCritical" => "floating-panel-damage-" + ending,
            "CombatHeal" or "CombatHealCritical" => "floating-panel-heal-" + ending,
            "CombatExpGained" => "floating-panel-exp",
            _ => $"floating-panel-event{eventType}{(isSelf ? "-self" : "-target")}",
        };
        if (look is not null) m_combat.Classes.Remove(look);
        m_combat.Classes.Add(look = style);
        m_combat.Plain = shown.Text;
        ThisTextTime = Clock.Time;
        stopDisplay = Clock.Time + NormalDamageDisplayTime;
        // In a crowd of numbers the last place has to do. Those of the player have one place only.
        for (var i = 0; i < MostThrows && !isSelf && others.Any(Meets); i++) shown = FloatingText.Of(eventType, message, isSelf);
        (room ??= new(this)).Hangs = true;
    }

    /// <summary>Whether its number covers another one over the same head, now or while both rise.</summary>
    bool Meets(UISelvaneFloatingMobPanel other)
    {
        if (other == this || other.mobNode != mobNode || other.IsOver || other.m_combat.Text.Length == 0) return false;
        var way = NumberArea;
        var gain = (RiseSpeed - other.RiseSpeed) * (float)(other.stopDisplay - Clock.Time);
        way.Y += MathF.Min(0, gain);
        way.Height += MathF.Abs(gain);
        return way.Overlaps(other.NumberArea);
    }

    /// <summary>From the head, upwards.</summary>
    Rect NumberArea
    {
        get
        {
            var size = m_combat.MeasureText() * (shown.IsCritical ? initialScaleFactor : 1);
            return new(shown.Start.X - size.X / 2, shown.Start.Y + Rise - size.Y / 2, size.X, size.Y);
        }
    }

    /// <summary>A critical one stays where it began.</summary>
    float RiseSpeed => shown.IsCritical ? 0 : FloatingPanelController.combatTextSpeed;

    float Rise => (float)(Clock.Time - ThisTextTime) * RiseSpeed;

    public void ShowChatBubble(string text)
    {
        m_chatPanel.Displayed = true;
        m_chat.Plain = FloatingText.Broken(text);
        stopDisplay = Clock.Time + chatDisplayTime;
        (room ??= new(this)).Hangs = true;
    }

    public void ClearTexts()
    {
        m_combat.Plain = "";
        m_chat.Plain = "";
        m_chatPanel.Displayed = false;
        stopDisplay = 0;
        room?.Hangs = false;
    }

    bool IHangs.Wish(Camera camera, Hanging place)
    {
        if (!IsShown || m_root.Panel is not { } panel) return false;
        var isSaid = m_chatPanel.Displayed;
        var area = (isSaid ? m_chatPanel : m_combat).PanelArea;
        var scale = panel.PixelsPerUnit;
        var foot = panel.ToScreen(new(area.X, area.Bottom));
        place.Text = new(foot.X, foot.Y, area.Width * scale, area.Height * scale);
        place.Weight = isSaid ? Weight.Speech : Weight.Number;
        return area.Width > 0;
    }

    void UpdateCombatText()
    {
        if (IsOver && stopDisplay > 0) ClearTexts();
        if (m_combat.Text.Length == 0) return;
        var age = (float)(Clock.Time - ThisTextTime);
        m_combat.Style.Translate = new Vector2(shown.Start.X, -shown.Start.Y - Rise);
        m_combat.Style.Scale =
            Vector2.One * (shown.IsCritical ? initialScaleFactor : MathF.Max(1, initialScaleFactor - age * combatTextScaleDownSpeed));
        // Only seen where a bubble keeps the panel for longer.
        m_combat.Style.Opacity = Maths.Clamp01(NormalDamageDisplayTime + 1 - age);
    }
}

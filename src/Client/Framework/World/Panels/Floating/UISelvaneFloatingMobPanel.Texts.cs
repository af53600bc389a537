/*
 * Shows a number and a chat bubble on the same panel, with one common end time in stopDisplay.
 * ShowCombatText and ShowChatBubble set that time, IsOver compares it with the clock, and
 * ClearTexts puts it back to 0. While the panel is shown, RunUpdate calls UpdateCombatText to
 * move, shrink and fade the number. Wish tells the Hanging which part of the screen the text
 * covers.
 */
namespace Selvane;

// What shows for a moment: a number or word that rises, and a line of the chat.
public sealed partial class UISelvaneFloatingMobPanel
{
    /// <summary>In seconds.</summary>
    const float NormalDamageDisplayTime = 2, chatDisplayTime = 3;
    /// <summary>A text begins larger and shrinks at so much a second; a critical one stays large.</summary>
    const float initialScaleFactor = 1.5f, combatTextScaleDownSpeed = 3;

    readonly Label m_combat = m_root.Need<Label>("combat"), m_chat = m_root.Need<Label>("chat");
    readonly Element m_chatPanel = m_root.Need("chatPanel");
    FloatingText shown;
    Hanging? room;
    double ThisTextTime, stopDisplay;
    string? look;

    public bool IsOver => Clock.Time > stopDisplay;

    /// <summary>
    /// Names the kinds that stay silent; an unknown kind, or null, is shown.
    /// </summary>
    public static bool Shows(string? eventType) =>
        eventType is not ("CombatBuffGained" or "CombatDebuffGained" or "CombatDebuffLost" or "CombatBuffLost" or "CombatAbilityLearned");

    public void ShowCombatText(string message, string eventType, string damageType)
    {
        if (!Shows(eventType)) return;
        // Depends on SetMobDetails having been called before. For a building the node is null,
        // which counts as somebody else.
        var isSelf = mobNode is SelvanePlayer;
        shown = FloatingText.Of(eventType, message, isSelf);
        // A critical hit of type "fire" on the player gives
        // "floating-panel-damage-fire-critic-self".
        var ending = damageType + (shown.IsCritical ? "-critic" : "") + (isSelf ? "-self" : "");
        var style = eventType switch
        {
            "CombatDamage" or "CombatDamageCritical" => "floating-panel-damage-" + ending,
            "CombatHeal" or "CombatHealCritical" => "floating-panel-heal-" + ending,
            "CombatExpGained" => "floating-panel-exp",
            _ => $"floating-panel-event{eventType}{(isSelf ? "-self" : "-target")}",
        };
        // The label is used again for later texts, so the last style has to go or the classes
        // would pile up.
        if (look is not null) m_combat.Classes.Remove(look);
        m_combat.Classes.Add(look = style);
        m_combat.Plain = shown.Text;
        ThisTextTime = Clock.Time;
        stopDisplay = Clock.Time + NormalDamageDisplayTime;
        (room ??= new(this)).Hangs = true;
    }

    public void ShowChatBubble(string text)
    {
        m_chatPanel.Displayed = true;
        m_chat.Plain = FloatingText.Broken(text);
        // The later text sets the end for both: a number from second 10 and a bubble from second
        // 11 go together at 14.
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
        // When both are on show, the bubble's area and weight stand for the panel.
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
        // After clearing, stopDisplay is 0, and the second test keeps an idle panel from being
        // cleared again in each frame.
        if (IsOver && stopDisplay > 0) ClearTexts();
        if (m_combat.Text.Length == 0) return;
        var age = (float)(Clock.Time - ThisTextTime);
        var rise = shown.IsCritical ? 0 : age * FloatingPanelController.combatTextSpeed;
        // Y grows downwards in the layout, so both the start height and the rise are subtracted.
        m_combat.Style.Translate = new Vector2(shown.Start.X, -shown.Start.Y - rise);
        // An ordinary number has scale 1.5 at first, 1.2 after 0.1 seconds and 1 from about 0.17
        // seconds on.
        m_combat.Style.Scale =
            Vector2.One * (shown.IsCritical ? initialScaleFactor : MathF.Max(1, initialScaleFactor - age * combatTextScaleDownSpeed));
        // Only seen where a bubble keeps the panel for longer.
        m_combat.Style.Opacity = Maths.Clamp01(NormalDamageDisplayTime + 1 - age);
    }
}

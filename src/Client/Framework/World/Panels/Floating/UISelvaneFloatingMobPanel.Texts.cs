namespace Selvane;

// What shows for a moment: a number or word that rises, and a line of the chat.
public sealed partial class UISelvaneFloatingMobPanel
{
    /// <summary>In seconds.</summary>
    const float NormalDamageDisplayTime = 2, chatDisplayTime = 3;
    /// <summary>A text begins larger and shrinks at so much a second; a critical one stays large.</summary>
    const float initialScaleFactor = 1.5f, combatTextScaleDownSpeed = 3;
    /// <summary>Wounds stand to the player's right and cures to the left; above others, numbers are strewn.</summary>
    const int BesideThePlayer = 225, Strewn = 70;
    const int LettersInALine = 60, MostLetters = 240;

    readonly Label m_combat = m_root.Need<Label>("combat"), m_chat = m_root.Need<Label>("chat");
    readonly Element m_chatPanel = m_root.Need("chatPanel");
    Vector2 startPosition;
    double ThisTextTime, stopDisplay;
    string? look;
    bool IsCritical;

    /// <summary>Its text or bubble has had its time.</summary>
    public bool IsOver => Clock.Time > stopDisplay;

    public static bool Shows(string? eventType) =>
        eventType is not ("CombatBuffGained" or "CombatDebuffGained" or "CombatDebuffLost" or "CombatBuffLost" or "CombatAbilityLearned");

    /// <summary>Breaks before the first blank after every sixty letters. A bubble has room for four such lines.</summary>
    public static string Broken(string text)
    {
        if (text.Length > MostLetters) text = text[..MostLetters] + "…";
        var lines = text.Length / LettersInALine;
        for (var line = 1; line <= lines; line++)
            if (text.IndexOf(' ', line * LettersInALine) is > 0 and var blank && text[blank - 1] != '\n') text = text.Insert(blank, "\n");
        return text;
    }

    public void ShowCombatText(string message, string eventType, string damageType)
    {
        if (!Shows(eventType)) return;
        var isSelf = mobNode is SelvanePlayer;
        IsCritical = eventType is "CombatDamageCritical" or "CombatHealCritical";
        var ending = damageType + (IsCritical ? "-critic" : "") + (isSelf ? "-self" : "");
        var strewn = new Vector2(Chance.Range(-Strewn, Strewn), Chance.Range(-Strewn, Strewn));

        (var text, var style, startPosition) = eventType switch
        {
            "CombatDamage" or "CombatDamageCritical" => (isSelf && !(IsCritical && message == "0") ? "- " + message : message,
                "floating-panel-damage-" + ending, isSelf ? new(BesideThePlayer, 0) : strewn),
            "CombatHeal" or "CombatHealCritical" =>
                (isSelf ? "+ " + message : message, "floating-panel-heal-" + ending, isSelf ? new(-BesideThePlayer, 0) : strewn),
            "CombatExpGained" => ("Exp: " + message, "floating-panel-exp", Vector2.Zero),
            _ => (message, $"floating-panel-event{eventType}{(isSelf ? "-self" : "-target")}", Vector2.Zero),
        };
        if (look is not null) m_combat.Classes.Remove(look);
        m_combat.Classes.Add(look = style);
        m_combat.Plain = text;
        (ThisTextTime, stopDisplay) = (Clock.Time, Clock.Time + NormalDamageDisplayTime);
    }

    public void ShowChatBubble(string text)
    {
        (m_chatPanel.Displayed, m_chat.Plain) = (true, Broken(text));
        stopDisplay = Clock.Time + chatDisplayTime;
    }

    public void ClearTexts() => (m_combat.Plain, m_chat.Plain, m_chatPanel.Displayed, stopDisplay) = ("", "", false, 0);

    void UpdateCombatText()
    {
        if (IsOver && stopDisplay > 0) ClearTexts();
        if (m_combat.Text.Length == 0) return;
        var age = (float)(Clock.Time - ThisTextTime);
        var rise = IsCritical ? 0 : age * FloatingPanelController.combatTextSpeed;
        m_combat.Style.Translate = new Vector2(startPosition.X, -startPosition.Y - rise);
        m_combat.Style.Scale = Vector2.One * (IsCritical ? initialScaleFactor : MathF.Max(1, initialScaleFactor - age * combatTextScaleDownSpeed));
        // Only seen where a bubble keeps the panel for longer.
        m_combat.Style.Opacity = Maths.Clamp01(NormalDamageDisplayTime + 1 - age);
    }
}

/*
 * Shows and animates one combat text at a time, and the chat bubble. ShowCombatText picks wording,
 * colour and size, resets scale, opacity and offset, and sets the end time. RunUpdate then calls
 * UpdateCombatText, which advances those values and lets Move write them to the moving object
 * until IsOver. The bubble does not move here, but shares stopDisplay with the combat text and
 * asks for its place on the screen through Wish. ClearTexts empties both.
 */
namespace Selvane;

// What shows for a moment: a number or word that rises, and a line of the chat.
public sealed partial class CanvasFloatingMobPanel
{
    const int Small = 20, Middle = 30, Large = 40, Huge = 65;
    /// <summary>A critical text swells and shrinks around this size.</summary>
    const float CriticalSize = 1.5f;

    public CanvasLabel? combatText, combatTextRich, chatText, chatTextRich;
    public SceneObject? chatPanel;

    public Colour myMessageColour = Colour.FromBytes(255, 235, 4), targetMessageColour = Colour.FromBytes(255, 235, 4), XPTextColor = Colour.White;
    public Colour HealColor, CriticalHealColor, DebuffGainedColor, DamageColor, SelfDamageColor, CriticalDamageColor;
    /// <summary>
    /// When a type is listed twice the last entry counts; one that is not listed gets DamageColor
    /// and CriticalDamageColor.
    /// </summary>
    public List<DamageType> damageTypeColor = [];

    /// <summary>In seconds.</summary>
    public float NormalDamageDisplayTime = 1.2f, CriticalDmgDisplayTime = 1.5f, chatDisplayTime = 3;

    /// <summary>Steps of a critical text's size in a frame.</summary>
    public float CriticalSizeUpRate = 0.1f, CriticalSizeDownRate = 0.1f;

    /// <summary>A text begins so much larger, and so opaque that it does not fade at once.</summary>
    public float initialScaleFactor = 3, initialAlphaFactor = 3;

    /// <summary>In a second: how far it rises, fades and shrinks.</summary>
    public float combatTextSpeed = 50, combatColorSpeed = 1, combatTextScaleDownSpeed = 3;

    /// <summary>Stretches all sizes: those of usual texts, and those of critical ones, which are large already.</summary>
    public float startScale = 1, criticalStartScale = 1;

    FloatingText shown;
    /// <summary>
    /// Made with the first bubble and used again for later ones. Its Hangs must be turned off when
    /// the bubble goes, which ClearTexts and OnDestroyed do.
    /// </summary>
    Hanging? room;
    /// <summary>
    /// Combat text and bubble both write this, so whichever was shown last decides when the panel
    /// is over.
    /// </summary>
    double stopDisplay;
    float currentScale, currentAlpha, currentOffset;
    /// <summary>
    /// Set once a critical text has been above CriticalSize, so that it does not grow again after
    /// shrinking.
    /// </summary>
    bool MaxCritSizedReached;

    public bool IsOver => Clock.Time > stopDisplay;

    /// <summary>
    /// One object moves: the row of digits if it is in use, else the rich label, else the plain
    /// one.
    /// </summary>
    SceneObject? Moving => (activeSpriteRect ?? combatTextRich?.Object ?? combatText?.Object).Live();

    public void ShowCombatText(string message, string eventType, string damageType, bool isBonusDamage)
    {
        // A refused event returns before anything is reset, so a text already moving goes on. With
        // pictures, "CombatHeal" is refused and "CombatDebuffGained" passes; without them it is
        // the other way round.
        if (!Shows(eventType, useSpriteNumbers)) return;
        var isSelf = mobNode is SelvanePlayer;
        shown = FloatingText.Of(eventType, message, isSelf);
        currentOffset = 0;
        currentScale = initialScaleFactor;
        currentAlpha = initialAlphaFactor;
        MaxCritSizedReached = false;
        stopDisplay = Clock.Time + (shown.IsCritical ? CriticalDmgDisplayTime : NormalDamageDisplayTime);

        // Forgets the row of an earlier number, or Moving would still choose it over the label.
        // ShowSprites sets it again.
        activeSpriteRect = null;
        var (colour, size) = StyleOf(eventType, damageType, isSelf);
        (combatText, combatTextRich).WritePlain(useSpriteNumbers ? "" : shown.Text);
        (combatText, combatTextRich).Tint(colour);
        // The plain label keeps its own font size.
        combatTextRich?.FontSize = size;
        if (useSpriteNumbers) ShowSprites(message, eventType, isSelf, isBonusDamage, getDamageTypeColor(damageType).Critical);
        // Comes after ShowSprites, so that Moving already finds the row, and places the text at
        // once instead of leaving it where the last one ended.
        Move();
    }

    public void ShowChatBubble(string text)
    {
        chatPanel?.Active = true;
        (chatText, chatTextRich).WritePlain(FloatingText.Broken(text));
        stopDisplay = Clock.Time + chatDisplayTime;
        (room ??= new(this)).Hangs = true;
    }

    bool IHangs.Wish(Camera camera, Hanging place)
    {
        // The place is filled in only when there is a visible bubble; otherwise the answer is
        // false and it stays untouched.
        if (!IsShown || chatPanel.Live() is not { Active: true, Box: { } bubble }) return false;
        place.Text = bubble.OnScreen;
        place.Weight = Weight.Speech;
        return true;
    }

    protected override void OnDestroyed() => room?.Hangs = false;

    public void ClearTexts()
    {
        (combatText, combatTextRich).Write("");
        (chatText, chatTextRich).Write("");
        chatPanel?.Active = false;
        HideAllDigitImages();
        // Puts the end in the past, so UpdateCombatText stops at its first check.
        stopDisplay = 0;
        room?.Hangs = false;
    }

    /// <summary>With pictures for digits, words are left to the other windows.</summary>
    internal static bool Shows(string? eventType, bool asSprites) => eventType switch
    {
        "CombatBuffGained" or "CombatDebuffLost" or "CombatBuffLost" or "CombatAbilityLearned" => false,
        "CombatDebuffGained" => asSprites,
        "CombatHeal" or "CombatHealCritical" => !asSprites,
        _ => true,
    };

    (Colour Colour, int Size) StyleOf(string eventType, string damageType, bool isSelf) => eventType switch
    {
        "CombatDamage" => isSelf ? (SelfDamageColor, Large) : (getDamageTypeColor(damageType).Usual, Small),
        "CombatDamageCritical" => (isSelf ? SelfDamageColor : getDamageTypeColor(damageType).Critical, Huge),
        "CombatHeal" => (HealColor, isSelf ? Large : Small),
        "CombatHealCritical" => (CriticalHealColor, Huge),
        "CombatExpGained" => (XPTextColor, Middle),
        "CombatDebuffGained" => (DebuffGainedColor, Small),
        _ => (isSelf ? myMessageColour : targetMessageColour, Small),
    };

    (Colour Usual, Colour Critical) getDamageTypeColor(string damageType) =>
        damageTypeColor.FindLast(kind => kind.type == damageType) is { } known
            ? (known.damageColor, known.criticDamageColor)
            : (DamageColor, CriticalDamageColor);

    void UpdateCombatText()
    {
        // Stops the motion but hides nothing: the text stays as the last Move left it until
        // ClearTexts or a new text.
        if (IsOver) return;
        currentAlpha = MathF.Max(0, currentAlpha - Clock.Step * combatColorSpeed);
        if (shown.IsCritical)
        {
            // These steps go by calls, not by time, and a critical text does not rise. From 3,
            // steps of 0.1 bring it down to about 1.5, where it stays. From 1 it would grow just
            // past 1.5, step back once and stay.
            if (currentScale > CriticalSize) (MaxCritSizedReached, currentScale) = (true, currentScale - CriticalSizeDownRate);
            else if (!MaxCritSizedReached) currentScale += CriticalSizeUpRate;
        }
        else
        {
            currentOffset += Clock.Step * combatTextSpeed;
            // With the defaults it shrinks from 3 to 1 in two thirds of a second and then keeps
            // that size, while it rises 60 in its 1.2 seconds.
            currentScale = MathF.Max(1, currentScale - Clock.Step * combatTextScaleDownSpeed);
        }
        Move();
    }

    void Move()
    {
        if (Moving is not { } text) return;
        // Counted from the text's own start each time, so the offset does not add up over calls.
        // The panel itself is put above the head by RunUpdate.
        text.Box!.AnchoredPosition = shown.Start + new Vector2(0, currentOffset);
        text.LocalScale = Vector3.One * (currentScale * (shown.IsCritical ? criticalStartScale : startScale));
        // Without a CanvasGroup on the moving object the text does not fade.
        text.Get<CanvasGroup>()?.Opacity = currentAlpha;
    }
}

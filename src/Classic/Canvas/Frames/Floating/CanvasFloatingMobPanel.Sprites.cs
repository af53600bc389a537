/*
 * Draws a fight event as pictures in the slots of digitImages, for panels with useSpriteNumbers.
 * ShowSprites clears the row, chooses a picture set by event and by who was hit, and fills the
 * slots through Put: one per digit, or the first alone for a whole word. Setting activeSpriteRect
 * last hands the row to the code that moves, scales and fades the text.
 */
using Qel;

namespace Selvane;

// The numbers as pictures, a digit beside the other.
public sealed partial class CanvasFloatingMobPanel
{
    const string Yellow = "yellow", Red = "red", White = "white";
    /// <summary>A colour that cannot be seen stands for none.</summary>
    const float LeastOpacity = 0.01f;

    public bool useSpriteNumbers;
    /// <summary>Holds the digits in their order.</summary>
    public SceneObject? spriteContainer;
    public List<CanvasPicture> digitImages = [];

    /// <summary>The row that is moving.</summary>
    SceneObject? activeSpriteRect;

    internal static bool IsMissEvent(string eventType) =>
        eventType is "CombatMissed" or "CombatDodged" or "CombatBlocked" or "CombatParried" or "CombatEvaded" or "CombatResisted" or "CombatImmune";

    void ShowSprites(string message, string eventType, bool isSelf, bool isBonusDamage, Colour criticalTint)
    {
        // Without this a shorter number would leave the last digits of a longer one standing.
        HideAllDigitImages();
        var tone = isSelf ? Red : White;
        if (IsMissEvent(eventType)) Put(0, tone, QelLocalize.T("MISS", "Combat"), Colour.White);
        else if (eventType == "CombatDebuffGained") Put(0, tone, QelLocalize.T("SUCCESS", "Combat"), Colour.White);
        else if (eventType == "CombatDamage") PopulateSpriteDigits(message, isBonusDamage ? Yellow : tone, Colour.White);
        else if (eventType == "CombatDamageCritical")
            PopulateSpriteDigits(message, Yellow, criticalTint.A < LeastOpacity ? Colour.White : criticalTint);
        spriteContainer?.Active = true;
        activeSpriteRect = spriteContainer;
    }

    void PopulateSpriteDigits(string message, string digitSet, Colour tint)
    {
        var place = 0;
        // Signs and separators are skipped without using up a slot: "-1,250" fills places 0 to 3
        // with 1, 2, 5 and 0. Digits beyond the number of images are dropped.
        foreach (var letter in message)
            if (char.IsAsciiDigit(letter) && place < digitImages.Count) Put(place++, digitSet, $"{letter}", tint);
    }

    void Put(int place, string digitSet, string name, Colour tint)
    {
        // Without a slot or a picture nothing is drawn, and the slot stays hidden as
        // HideAllDigitImages left it.
        if (digitImages.ElementAtOrDefault(place) is not { } image || Resources.Load<Picture>($"combat/{digitSet}/{name}") is not { } picture) return;
        image.Picture = picture;
        image.Colour = tint;
        image.Object.Active = true;
        // Keeps the picture's proportions at the slot's height: a 30 by 60 picture in a slot 40
        // high becomes 20 wide.
        image.Box.Width = image.Box.Height * picture.Size.X / picture.Size.Y;
    }

    void HideAllDigitImages()
    {
        foreach (var image in digitImages) image.Object.Active = false;
        spriteContainer?.Active = false;
        activeSpriteRect = null;
    }
}

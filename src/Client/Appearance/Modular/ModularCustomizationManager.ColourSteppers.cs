/*
 * Steps through palettes of ready-made colours and paints the body with the colour it lands on.
 * Each public method joins a move, an index field, a palette and the Update method that paints,
 * and Pick carries them out. The index fields keep the place between calls. Hair, beard and
 * eyebrows have an index each but share one palette.
 */
namespace Brightfen.Selvane;

// The creation screen's steppers for ready-made colours: the next, or the one at an index.
public sealed partial class ModularCustomizationManager
{
    public ByteColour[] skinColors = [], hairColors = [], eyeColors = [], stubbleColors = [], bodyArtColors = [], scarColors = [];

    /// <summary>
    /// These follow the steppers alone. A colour painted directly through an Update method leaves
    /// them as they are, so the next step goes on from the last index and not from the colour on
    /// show.
    /// </summary>
    public int skinColorIndex, hairColorIndex, beardColorIndex, eyebrowColorIndex, eyeColorIndex;
    public int stubbleColorIndex, skinScarColorIndex, bodyArtColorIndex;

    public void SkinColorUP() => Pick(Move.Next, ref skinColorIndex, skinColors, UpdateBodyColor);
    public void SkinColorUP(int id) => Pick(Move.Clamp(id), ref skinColorIndex, skinColors, UpdateBodyColor);

    /// <summary>
    /// Moves the hair's index only, though it paints all three. The beard and eyebrow steppers go
    /// on from their own places afterwards.
    /// </summary>
    public void SyncHairColorUP() => Pick(Move.Next, ref hairColorIndex, hairColors, UpdateAllHairColors);
    public void SyncHairColorUP(int id) => Pick(Move.Clamp(id), ref hairColorIndex, hairColors, UpdateAllHairColors);

    public void HairColorUP() => Pick(Move.Next, ref hairColorIndex, hairColors, UpdateHairColor);
    public void HairColorUP(int id) => Pick(Move.Clamp(id), ref hairColorIndex, hairColors, UpdateHairColor);

    public void BeardColorUP() => Pick(Move.Next, ref beardColorIndex, hairColors, UpdateBeardColor);
    public void BeardColorUP(int id) => Pick(Move.Clamp(id), ref beardColorIndex, hairColors, UpdateBeardColor);

    public void EyebrowColorUP() => Pick(Move.Next, ref eyebrowColorIndex, hairColors, UpdateEyebrowColor);
    public void EyebrowColorUP(int id) => Pick(Move.Clamp(id), ref eyebrowColorIndex, hairColors, UpdateEyebrowColor);

    public void EyeColorUP() => Pick(Move.Next, ref eyeColorIndex, eyeColors, UpdateEyeColor);
    public void EyeColorUP(int id) => Pick(Move.Clamp(id), ref eyeColorIndex, eyeColors, UpdateEyeColor);

    public void StubbleColorUP() => Pick(Move.Next, ref stubbleColorIndex, stubbleColors, UpdateStubbleColor);
    public void StubbleColorUP(int id) => Pick(Move.Clamp(id), ref stubbleColorIndex, stubbleColors, UpdateStubbleColor);

    public void SkinScarColorUP() => Pick(Move.Next, ref skinScarColorIndex, scarColors, UpdateBodyScarColor);
    public void SkinScarColorUP(int id) => Pick(Move.Clamp(id), ref skinScarColorIndex, scarColors, UpdateBodyScarColor);

    public void BodyArtColorUP() => Pick(Move.Next, ref bodyArtColorIndex, bodyArtColors, UpdateBodyArtColor);
    public void BodyArtColorUP(int id) => Pick(Move.Clamp(id), ref bodyArtColorIndex, bodyArtColors, UpdateBodyArtColor);

    /// <summary>
    /// Each call looks for its own material, so one that finds none does not keep the others from
    /// painting.
    /// </summary>
    void UpdateAllHairColors(ByteColour colour)
    {
        UpdateHairColor(colour);
        UpdateBeardColor(colour);
        UpdateEyebrowColor(colour);
    }

    /// <summary>
    /// The index is passed by reference, so the stepper's field has moved before the colour is
    /// read. When the move reports false, nothing is painted; when it reports true, the index must
    /// lie within the palette, as it is used unchecked.
    /// </summary>
    static void Pick(Move move, ref int position, ByteColour[] colours, Action<ByteColour> paint)
    {
        if (move.From(ref position, colours.Length)) paint(colours[position]);
    }
}

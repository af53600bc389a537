/*
 * Passes the buttons for head, face, trunk and limbs on to the preview's body, either as a step
 * with a direction or as an index. Most calls go straight through Body, which logs an error and
 * leaves things as they are if there is none. Head changes take the way through ChangeHead, which
 * afterwards sets the scar and tattoo buttons by the name of the head now active.
 */
using Brightfen.Selvane;

namespace Selvane;

// What the buttons for the preview's head, trunk and limbs call.
public partial class CharacterSelectionCreationManager
{
    /// <summary>Offered only for the heads that can carry a scar, or a tattoo.</summary>
    public SceneObject? scarbutton, tattoobutton;

    public void SwitchHead() => ChangeHead(static body => body.SwitchHead(reverse: false));
    public void SwitchHead(int id) => ChangeHead(body => body.SwitchHead(id));
    public void SwitchHeadBack() => ChangeHead(static body => body.SwitchHead(reverse: true));

    public void SwitchFace() => SwitchFaceForward();
    public void SwitchFace(int id) => SwitchFaceForward(id);
    public void SwitchFaceForward() => Body?.SwitchFace(reverse: false);
    public void SwitchFaceForward(int id) => Body?.SwitchFace(id);
    public void SwitchFaceBack() => Body?.SwitchFace(reverse: true);

    public void SwitchHands() => Body?.SwitchHands(reverse: false);
    public void SwitchHands(int id) => Body?.SwitchHands(id);

    public void SwitchLowerArms() => Body?.SwitchLowerArm(reverse: false);
    public void SwitchLowerArms(int id) => Body?.SwitchLowerArm(id);

    public void SwitchUpperArms() => Body?.SwitchUpperArm(reverse: false);
    public void SwitchUpperArms(int id) => Body?.SwitchUpperArm(id);

    public void SwitchHips() => Body?.SwitchHips(reverse: false);
    public void SwitchHips(int id) => Body?.SwitchHips(id);

    public void SwitchLowerLegs() => Body?.SwitchLowerLegs(reverse: false);
    public void SwitchLowerLegs(int id) => Body?.SwitchLowerLegs(id);

    // Forward runs through the list of torsos from its end.
    public void SwitchTorso() => SwitchTorsoForward();
    public void SwitchTorso(int id) => SwitchTorsoForward(id);
    public void SwitchTorsoForward() => Body?.SwitchTorso(reverse: true);
    public void SwitchTorsoForward(int id) => Body?.SwitchTorso(id);
    /// <summary>
    /// Passes false where the other Back methods pass true. Making it match them would have both
    /// torso buttons step the same way.
    /// </summary>
    public void SwitchTorsoBack() => Body?.SwitchTorso(reverse: false);

    public void SwitchFeet(int id) => SwitchFeetForward(id);
    public void SwitchFeetForward() => Body?.SwitchFeet(reverse: false);
    public void SwitchFeetForward(int id) => Body?.SwitchFeet(id);
    public void SwitchFeetBackward() => Body?.SwitchFeet(reverse: true);

    /// <summary>
    /// Makes the change first and only then reads ActiveHead, so that the buttons follow the new
    /// head. A head changed without this method leaves them as they were.
    /// </summary>
    void ChangeHead(Action<ModularCustomizationManager> change)
    {
        if (Body is not { } body) return;
        change(body);
        // A missing ActiveHead counts as an empty list. Names must match exactly, and one other
        // than these three touches neither button.
        foreach (var head in body.ActiveHead ?? [])
        {
            if (head.Name is "Char_Head_Male_00") OfferMarks(scar: true);
            if (head.Name is "Char_Head_Male_10" or "Char_Head_Male_11") OfferMarks(scar: false);
        }
    }

    /// <summary>
    /// The two buttons are opposites: true shows the scar button and hides the tattoo button, false
    /// the reverse.
    /// </summary>
    void OfferMarks(bool scar)
    {
        scarbutton.Live()?.Active = scar;
        tattoobutton.Live()?.Active = !scar;
    }
}

using Qel;

namespace Selvane;

/// <summary>The pets of one kind, on the panel of the pets. Its picture opens the window of the first.</summary>
public sealed class UISelvanePetProfileEntry
{
    readonly Element m_icon;
    readonly Label m_info;
    long petOid = -1;

    public UISelvanePetProfileEntry(Element root)
    {
        m_root = root;
        root.UserData = this;
        m_icon = root.Need("icon");
        m_info = root.Need<Label>("info");
        m_icon.On<Click>(_ => Door<IPetSheetDoor>.Window?.UpdateCharacterData(petOid));
    }

    public Element m_root { get; }

    public void UpdateData(Picture? picture, string text, long pet)
    {
        petOid = pet;
        m_info.Text = text;
        m_icon.Style.BackgroundImage = picture;
    }
}

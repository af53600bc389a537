namespace Diya;

/// <summary>Shows a picture of the game by its path: "icon/Cog", "relief/steel/AxeBattle".</summary>
public class Icon : Element
{
    public Icon()
    {
        IgnoresPointer = true;
        SetState(ElementStates.Empty, true);
    }

    public Icon(string source) : this() => Source = source;

    /// <summary>Empty for what the style sheets say.</summary>
    public string Source
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            SetState(ElementStates.Empty, value.Length == 0);
            Style.BackgroundImage = value.Length == 0 ? null : Resources.Load<Picture>(value);
            if (value.Length > 0 && Style.BackgroundImage is null) Log.Error($"There is no picture \"{value}\".", null);
        }
    } = "";

    /// <summary>Shows a picture that has no path, such as one from a server.</summary>
    public void Show(Picture? picture)
    {
        Source = "";
        SetState(ElementStates.Empty, picture is null);
        Style.BackgroundImage = picture;
    }
}

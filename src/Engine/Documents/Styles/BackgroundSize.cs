namespace Diya;

public enum BackgroundFit : byte
{
    /// <summary>Over the whole box.</summary>
    Stretch,
    /// <summary>As large as fits inside, in its own proportions.</summary>
    Contain,
    /// <summary>Over the whole box in its own proportions; what is too much is cut off.</summary>
    Cover,
    Given,
}

/// <summary>How large a background picture is drawn.</summary>
public readonly record struct BackgroundSize(BackgroundFit Fit, Length Width = default, Length Height = default)
{
    public static BackgroundSize Stretch => default;
    public static BackgroundSize Contain => new(BackgroundFit.Contain);
    public static BackgroundSize Cover => new(BackgroundFit.Cover);
    public static BackgroundSize Of(Length width, Length height) => new(BackgroundFit.Given, width, height);
}

namespace Selvane;

/// <summary>A form to log in with, whichever set-up it belongs to.</summary>
public interface ILoginForm
{
    /// <summary>Shows it with an account in it, ready to be sent.</summary>
    void Fill(string name, string secret);
}

namespace Diya.Art;

/// <summary>All clips of people, by the names that the game's data knows.</summary>
public static partial class PersonClips
{
    public static Clip? Make(string name) => name switch
    {
        "Stand" => Actions.Stand(name),
        "Guard" => Actions.Guard(name),
        "Idle" => Actions.Idle(name),
        "Walk" => Gaits.Walk(name),
        "Run" => Gaits.Run(name),
        "Back" => Gaits.Back(name),
        "Jump" => Actions.Jump(name),
        "Attack1" => Actions.Slash(name),
        "Attack2" => Actions.Backhand(name),
        "Attack3" => Actions.Smite(name),
        "Ready" => Actions.Ready(name),
        "Cast" => Actions.Cast(name),
        "Activate" => Actions.Activate(name),
        "Hit" => Actions.Hit(name),
        "Die" => Actions.Die(name, woman: false),
        "DieWoman" => Actions.Die(name, woman: true),
        "SitDown" => Actions.SitDown(name),
        "Sit" => Actions.Sit(name),
        "StandUp" => Actions.StandUp(name),
        "Ride" => Actions.Ride(name),
        _ => null,
    };
}

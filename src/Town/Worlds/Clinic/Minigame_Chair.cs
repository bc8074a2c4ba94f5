using Wuvi.Characters;

namespace Wuvi.Worlds.Clinic;

/// <summary>The eye chair. Its light flutters for whoever sits there; who leaves takes their eye along, and so ends the game.</summary>
public sealed class Minigame_Chair : IOChair
{
    /// <summary>The light that flutters for whoever sits on the chair.</summary>
    [Own] public ButterflyMinigame minigame = null!;

    public CharacterBehaviour? Sitter => child.Value as CharacterBehaviour;

    public override void Init()
    {
        base.Init();
        OnObjectAdded += _ => minigame.ChangeTo(1);
        OnObjectRemoved += () => minigame.ChangeTo(0);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver == child.Value) minigame.EndGame();
        base.OnChildRemoved(leaver);
    }
}

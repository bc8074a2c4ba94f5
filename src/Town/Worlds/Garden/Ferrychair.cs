namespace Wuvi.Worlds.Garden;

/// <summary>A cabin of the big wheel. Whoever sits down in it sets the wheel going, until a finger takes over.</summary>
public sealed class Ferrychair : IOChair
{
    /// <summary>One of them is heard when somebody sits down.</summary>
    [SoundKey] public List<string> soundsOnChildAttached = [];

    public bool characterPlacedOnChair { get; private set; }

    /// <summary>The wheel turns by itself.</summary>
    public bool changeControl { get; set; }

    /// <summary>A finger on a cabin turns the wheel.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override void OnChildAttached(IEntity sitter)
    {
        base.OnChildAttached(sitter);
        characterPlacedOnChair = changeControl = true;
        if (soundsOnChildAttached.Count > 0 && !iSystem.IsRestoring) iSystem.Audio.PlayOneShot(soundsOnChildAttached.GetRandomElement());
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        characterPlacedOnChair = false;
    }
}

using Wuvi.Palette;

namespace Wuvi.Kit.Gadgets;

/// <summary>The stand between a scene and the character creator: people go in from here, and come out here.</summary>
public class IECharacterSpawner : IEntity
{
    const float StepPerTick = 5;

    /// <summary>Where a character's pivot goes; a third number is its depth.</summary>
    [Place] public Vector3 characterStandPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>Ways from the stand to the places where a character goes to make room for a new one.</summary>
    [Span] public Vector3[] randomSpawnPoint = [Vector3.Zero];

    /// <summary>Greets a character that comes out of the creator.</summary>
    [Own] public Particles? particleEffect;

    /// <summary>Whom it lets in; without it, everybody.</summary>
    public Predicate<IObject>? admits { get; set; }

    TimedTask? takingIn;

    /// <summary>A character that was dropped here has reached the stand point: the moment to open the creator.</summary>
    public event Action<IObject>? OnCharacterTakenIn;

    public Link<IObject> current { get; private set; }

    /// <summary>Once somebody listens, whoever gets in ends the play out here.</summary>
    public override bool IsWayOut => OnCharacterTakenIn != null;

    public override void Init() => id = ID.CHARACTER_SPAWNER;

    public override bool Suits(IObject thing) => thing.IsCharacter;

    public override bool SeemsToTake(IObject thing) => Suits(thing);

    public override bool Accepts(IObject thing) => current.Value == null && admits?.Invoke(thing) != false;

    protected override void Receive(IObject thing)
    {
        Hold(thing);
        takingIn = Run(TakeCharacterIn());
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child != current.Value) return;
        takingIn?.Stop();
        current = null;
    }

    /// <summary>Whoever stands here steps aside, and the character that comes out of the creator, if any, takes the place.</summary>
    public void SetCharacter(IObject? character)
    {
        if (current.Value is { } former)
        {
            former.SetParent(null);
            SendAside(former);
        }
        if (character == null) return;
        if (character is PaletteObject someone) iSystem.gameplay.palette?.TransferObjectToCurrentScene(someone);
        Hold(character);
        character.LocalPosition = characterStandPoint;
        character.LocalScaleLerped = character.OwnSize;
        particleEffect?.Burst(14);
    }

    /// <summary>Puts somebody down beside the stand, so that nobody stands before it.</summary>
    public void SendAside(IObject someone)
    {
        someone.Position = Node.Position + randomSpawnPoint.GetRandomElement();
        OwnFloor.OnHandleInteractee(someone);
    }

    void Hold(IObject character)
    {
        character.MoveTask?.Stop();
        character.SetParent(this);
        current = character;
    }

    Steps TakeCharacterIn()
    {
        while (current.Value is { } character)
        {
            var place = character.LocalPosition.Towards(characterStandPoint, StepPerTick);
            character.LocalPosition = place;
            if (place == characterStandPoint)
            {
                OnCharacterTakenIn?.Invoke(character);
                yield break;
            }
            yield return Wait.Frame;
        }
    }
}

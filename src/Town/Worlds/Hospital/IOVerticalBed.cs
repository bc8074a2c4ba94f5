using Wuvi.Characters;
using Wuvi.Characters.States;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// A bed that stands upright; at its rest point lies the sleeper's neck. He is made to fit: a little smaller, and without legs under the
/// blanket.
/// </summary>
public sealed class IOVerticalBed : IOChair, ITucksIn
{
    const float Small = 0.75f, StepPerTick = 0.05f;

    /// <summary>The blanket over a sleeper, and the one on an empty bed.</summary>
    [Own] public Node curveblanket = null!, blanket = null!;

    /// <summary>The clip that the sleeper plays; left out, the last one goes on.</summary>
    public string characterAnimation = "";

    /// <summary>Heard when somebody is tucked in.</summary>
    [SoundKey] public string? CharSleepSound;

    Link<CharacterBehaviour> child1;
    TimedTask? resizing;

    public bool TucksIn => true;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER);
        ShowBlanket(false);
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    /// <summary>It says no to a baby too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsCharacter && base.SeemsToTake(thing);

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        var sleeper = (CharacterBehaviour)thing;
        child1 = sleeper;
        // Large and small look out over the same blanket.
        var neck = sleeper.Rig.PlaceIn(CharacterState.Rest, "head", sleeper.Rig["head"].Bone.Pivot);
        sleeper.MoveTo(restPoint - new Vector3(neck * Small, 0), isLocal: true);
        ShowBlanket(true);
        iSystem.Audio.PlayOneShot(CharSleepSound);
        resizing = Run(Resizing(sleeper));
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver is not CharacterBehaviour sleeper || sleeper != child1.Value) return;
        var size = sleeper.LocalScale;
        child1 = null;
        base.OnChildRemoved(sleeper);
        ShowBlanket(false);
        sleeper.ToggleLegs(true, true);
        resizing?.Stop();
        (sleeper.LocalScale, sleeper.LocalScaleLerped) = (size, sleeper.OwnSize);
    }

    /// <summary>Down to fit into the bed.</summary>
    public Steps Resizing(Link<CharacterBehaviour> character)
    {
        for (float size = 1; size > Small; size -= StepPerTick)
        {
            character.Value?.LocalScale = new(size);
            yield return Wait.Frame;
        }
        if (character.Value is not { } person) yield break;
        person.LocalScale = new(Small);
        person.ToggleLegs(false, false);
        if (characterAnimation != "") person.SetCharacterAnimation(characterAnimation, -1);
    }

    void ShowBlanket(bool isOver)
    {
        curveblanket.Show(isOver);
        blanket.Show(!isOver);
    }
}

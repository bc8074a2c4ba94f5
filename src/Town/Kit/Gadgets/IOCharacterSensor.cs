using Wuvi.Characters;

namespace Wuvi.Kit.Gadgets;

/// <summary>
/// Plays "anim1" while anybody stands on it or is carried through its box, and "anim0" when the last has left. An AudioSource on its node is
/// heard as long.
/// </summary>
public class IOCharacterSensor : IObject, ISensesCharacters
{
    const float Reaction = 0.1f;

    /// <summary>Where people stand on it. Without one it only notices those who are carried past.</summary>
    [Own] public Node? position;

    /// <summary>The lamp; left out, the nearest above it.</summary>
    [Own] public Animator? anim;

    int passers;
    TimedTask? cor;

    public override bool IsHolder => position != null;

    public override void Init()
    {
        (isStatic, id) = (true, ID.BULB);
        onReleaseFilter.AddInteractors(ID.SIMPLE);
        anim ??= Node.GetAbove<Animator>();
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => position != null;

    protected override void Receive(IObject thing)
    {
        Node.HeldObjects().ForEach(StepAside);
        RunAnew(ref cor, Playanim());
        thing.SetParent(this);
        thing.MoveTo(Node.ToLocal(position!.Position), isLocal: true);
    }

    public Steps Playanim()
    {
        yield return Wait.Seconds(Reaction);
        Show();
    }

    public override void OnChildRemoved(IEntity child)
    {
        cor?.Stop();
        Show();
        (child as CharacterBehaviour)?.StopPerformingAt(this);
    }

    public void OnCharacterEnter()
    {
        passers++;
        Show();
    }

    /// <summary>Whoever is let go here is gone for a moment, and stands on it in the next.</summary>
    public void OnCharacterExit()
    {
        passers--;
        RunAnew(ref cor, Playanim());
    }

    /// <summary>Puts somebody beside it whom the newcomer would hide.</summary>
    void StepAside(IObject someone)
    {
        if (someone.Parent != this) return;
        someone.SetParent(null);
        OwnFloor.LetFall(someone, someone.Bottom, Left - someone.Width / 2);
    }

    void Show()
    {
        bool isSomebodyThere = passers > 0 || Node.HeldObjects().Exists(thing => thing.Parent == this);
        anim?.Play(isSomebodyThere ? "anim1" : "anim0");
        if (Get<AudioSource>() is not { } music || music.IsPlaying == isSomebodyThere) return;
        if (isSomebodyThere) music.Play();
        else music.Stop();
    }
}

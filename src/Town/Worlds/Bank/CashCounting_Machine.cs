using Wuvi.Kit.Stacks;

namespace Wuvi.Worlds.Bank;

/// <summary>Swallows a bundle of notes, counts it and gives it back. "anim1" is counting, "anim0" rest.</summary>
public sealed class CashCounting_Machine : IOSimple
{
    const string Nothing = ".....";
    const float SecondsToCount = 2, SecondsToForget = 2;
    const int Fewest = 80, Most = 99;

    /// <summary>Shows how many notes there were.</summary>
    [Own] public Label text = null!;

    /// <summary>Where a bundle sits.</summary>
    [Own] public Node pos = null!;

    /// <summary>Plays its clips; left out, the one on its own node.</summary>
    [Own] public Animator anim = null!;

    /// <summary>Heard while it counts.</summary>
    [SoundKey] public string? countingSound = "Bank scene_cash counting maching";

    Link<IObject> child;
    TimedTask? work;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    /// <summary>The scene waits for the count before it is written.</summary>
    public override bool IsAtRest => base.IsAtRest && work is not { IsRunning: true };

    public override void Init()
    {
        base.Init();
        id = ID.COUNTING_MACHINE;
        text.text = Nothing;
    }

    public override bool Suits(IObject thing) => thing is IOStack { id: ID.STACKOBJECT, stackCategory: StackObjects.NoteBudles };

    /// <summary>Pads on a floor share its number.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOStack;

    public override bool Accepts(IObject thing) => child.Value == null;

    protected override void Receive(IObject thing)
    {
        PutIn(thing);
        anim.Play("anim1");
        iSystem.Audio.PlayOneShot(countingSound);
        Work(Count(thing));
    }

    /// <summary>It has been counted.</summary>
    public override void PutBack(IObject thing)
    {
        PutIn(thing);
        ShowCount();
        anim.PlayToEnd("anim1");
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver != child.Value) return;
        child = null;
        anim.Play("anim0");
        Work(Forget());
    }

    [Saved("count")]
    string Counted
    {
        get => text.text;
        set
        {
            if (value != Nothing) text.text = value;
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(child);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is not { } item || iSystem.RestoreHeld(item, PutBack) == null) return;
        base.FromJSON(node);
    }

    /// <summary>A new bundle is not forgotten together with the one before.</summary>
    void Work(Steps steps) => RunAnew(ref work, steps);

    void PutIn(IObject bundle)
    {
        bundle.SetParent(this, pos);
        (bundle.LocalPosition, bundle.LocalScale, bundle.LocalRotation) = (default, Vector2.One, 0);
        child = bundle;
    }

    void ShowCount() => text.Number = Stage.Random.Next(Fewest, Most + 1);

    /// <summary>Whatever ends it, the bundle can be seen and taken again, with all that lies on it.</summary>
    Steps Count(Link<IObject> counted)
    {
        SetAway(true);
        try
        {
            yield return Wait.Seconds(SecondsToCount);
            iSystem.Audio.Stop();
            ShowCount();
        }
        finally
        {
            SetAway(false);
        }

        void SetAway(bool away)
        {
            if (counted.Value is not { } bundle) return;
            bundle.Node.Visible = !away;
            foreach (var notes in bundle.Node.GetAllBelow<IObject>()) notes.ToggleAllColliders(!away);
        }
    }

    Steps Forget()
    {
        yield return Wait.Seconds(SecondsToForget);
        text.text = Nothing;
    }
}

namespace Wuvi.Kit.Seats;

/// <summary>A seesaw, which tips to the side of a single rider, and rocks with two.</summary>
public sealed class IOSeeSaw : IObject
{
    /// <summary>How it is turned, against the clock, when the left end is up, and when the right one is.</summary>
    public float leftAngle = -12, rightAngle = 12;

    /// <summary>The seats at its two ends.</summary>
    [Own] public IOChair leftChair = null!, rightChair = null!;

    /// <summary>Heard when somebody sits down.</summary>
    [SoundKey] public string? squeakSound;

    TimedTask? tipping;
    int childCount;

    float Tilt => float.Ieee754Remainder(Node.Turn, 360);

    public override void Init()
    {
        isStatic = true;
        foreach (var chair in (IOChair[])[leftChair, rightChair])
        {
            chair.OnObjectAdded += OnCharacterAttachedToSeeSaw;
            chair.OnObjectRemoved += OnCharacterRemovedFromSeeSaw;
        }
    }

    /// <summary>Its seats are saved with the whole.</summary>
    public void OnCharacterAttachedToSeeSaw(IObject rider)
    {
        childCount = Riders();
        iSystem.Audio.PlayOneShot(squeakSound);
        RunAnew(ref tipping, childCount == 2 ? Rock() : Tip());
    }

    public void OnCharacterRemovedFromSeeSaw()
    {
        childCount = Riders();
        if (childCount == 0) tipping?.Stop();
    }

    int Riders() => (leftChair.ISChild() ? 1 : 0) + (rightChair.ISChild() ? 1 : 0);

    float ProgressFrom(float a, float b) => a == b ? 0 : Math.Clamp((Tilt - a) / (b - a), 0, 1);

    /// <summary>It begins where it is, and so with that part of the swing.</summary>
    Steps Rock()
    {
        float there = ProgressFrom(leftAngle, rightAngle);
        float begun = there < 0.5f ? MathF.Sqrt(there / 2) : 1 - MathF.Sqrt((1 - there) / 2);
        for (float way = begun; childCount == 2; way += Stage.TickSeconds)
        {
            float back = 1 - Math.Abs(way % 2 - 1);
            Node.LocalTurn = Easing.EaseInOutQuad(leftAngle, rightAngle, back);
            yield return Wait.Frame;
        }
        yield return Wait.For(Tip());
    }

    /// <summary>The shorter the way, the shorter it takes.</summary>
    Steps Tip()
    {
        if (childCount == 0) yield break;
        var (from, target) = leftChair.ISChild() ? (leftAngle, rightAngle) : (rightAngle, leftAngle);
        float start = Node.LocalTurn, seconds = 1 - ProgressFrom(from, target);
        Log.Info($"end Rotation is :: {target}");
        for (float passed = 0; passed < seconds; passed += Stage.TickSeconds)
        {
            Node.LocalTurn = Easing.EaseInOutQuad(start, target, passed / seconds);
            yield return Wait.Frame;
        }
        Node.LocalTurn = target;
    }
}

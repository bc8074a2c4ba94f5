namespace Wuvi.Worlds.Monsters.Den;

/// <summary>A gramophone: a record makes it play. A tap stops and starts that; without a record it only turns its crank.</summary>
public sealed class IOGramophone : IOCDHolder
{
    /// <summary>Turns in its clip "anim0" at every tap.</summary>
    [Own] public Animator crank = null!;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        crank.Restart("anim0");
        if (Record != null) ChangeTo(1 - currentState);
        return true;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(crank), crank, "anim0");
    }
}

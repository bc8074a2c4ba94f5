namespace Wuvi.Kit.Machines;

/// <summary>
/// Where a machine lays what it gives, side by side. Things may be put back into it; somebody would hide the machine there, or be shut in.
/// </summary>
public sealed class MachineTray : IEGroundSurface
{
    /// <summary>The machine sees to that.</summary>
    public override bool MakesRoom => true;

    public override bool Suits(IObject thing) => thing is not IInhabitant && base.Suits(thing);

    /// <summary>What the machine still owed has been laid here first, and makes room for what lay here before.</summary>
    public override void FromJSON(JsonNode? node)
    {
        var owed = Node.HeldObjects();
        base.FromJSON(node);
        foreach (var thing in owed)
        {
            thing.Position = thing.Position.SetX(thing.Beside(this));
            PutBack(thing);
        }
    }

    public override float NearestX(IObject thing, float wished) =>
        iSystem.IsRestoring ? base.NearestX(thing, wished) : thing.Beside(this, thing.XWithin(Left, Right, wished: wished));
}

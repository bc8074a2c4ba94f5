namespace Wuvi.Tests.Play.Kit;

static class Makers
{
    /// <summary>The scene, once its silent start is over.</summary>
    public static Playtime Open() => Town.Open("workshop/machines").Wait(2.5f);

    /// <summary>Presses a bowl, and answers what the finger then holds.</summary>
    public static Carrying PullFrom(this Playtime town, string source)
    {
        town.Hand.Press(town.TryReach(town.Find<IObject>(source), toCarry: true)!.Value);
        return new(town, town.Hand, town.Things.Single(thing => thing.IsSelected));
    }
}

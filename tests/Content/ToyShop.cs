using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Trial.Worlds.ToyShop;

/// <summary>It has the name of a class of the kit, a kind of its own, and sneezes at a tap.</summary>
public sealed class IOTissue : IOSimple
{
    public const int Kind = 20_000 + 100 * (int)IslandNames.Gym;

    public override void Init()
    {
        base.Init();
        id = Kind;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlaySound("atishoo");
        return true;
    }
}

/// <summary>Only this world has it.</summary>
public sealed class IOSpinningToy : IOSimple
{
    [Own] public Kit.Gadgets.NewGift? becomes;

    public IOSpinningToy() => pickSound = "atishoo";
}

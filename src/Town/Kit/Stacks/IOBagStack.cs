namespace Wuvi.Kit.Stacks;

/// <summary>A bag that only other bags stand on.</summary>
public class IOBagStack : IOStack
{
    public override bool Suits(IObject thing) => thing is IOBagStack && base.Suits(thing);
}

using Wuvi.Worlds.Princess.Kitchen;

namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>A box that only tissues go back into.</summary>
public class IETissueBox_Princess : IETableShelf_Princess
{
    public override bool Suits(IObject thing) => thing.id == ID.TISSUE;
}

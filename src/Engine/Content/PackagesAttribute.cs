namespace Wuvi.Engine.Content;

/// <summary>A game's assembly says with this what its packages share and what each has to itself.</summary>
/// <param name="ownCodeIn">The folder of the code that has one folder a package: in it, "FireStation" is that of "fire-station".</param>
/// <param name="sharedSoundsIn">The packages whose sounds everybody may name.</param>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class PackagesAttribute(string ownCodeIn, string[] sharedSoundsIn) : Attribute
{
    public string OwnCodeIn => ownCodeIn;

    public string[] SharedSoundsIn => sharedSoundsIn;
}

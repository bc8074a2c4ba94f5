namespace Wuvi.Core.Barriers;

/// <summary>A wall that only people notice: they come down at its foot, while things pass it by.</summary>
public sealed class IEWallForCharacter : IEWall
{
    public override void Init()
    {
        base.Init();
        id = ID.WALL_FOR_CHAR;
    }
}

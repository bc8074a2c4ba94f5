using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Tools;

/// <summary>A bucket in which one broom stands.</summary>
public sealed class IOBroomBucket : IOBallStand
{
    public override void Init()
    {
        base.Init();
        id = ID.BUCKET;
    }

    public override bool Suits(IObject thing) => thing is IOBroom && base.Suits(thing);
}

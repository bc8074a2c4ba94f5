namespace Wuvi.Worlds.Beach;

/// <summary>The bucket, which breaks the sand castle.</summary>
public sealed class Bucket_Beach() : SandTool(ID.BUCKETBEACH)
{
    protected override bool Begin(SandCastle found) => found.BeginBreaking();

    protected override bool Work(SandCastle found) => found.Break();

    protected override void End(SandCastle left) => left.EndBreaking();
}

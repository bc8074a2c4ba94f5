namespace Wuvi.Creator;

/// <summary>
/// Opens the category that its node is named after, in the creator above it. Its first picture is its background, the second its icon.
/// </summary>
public sealed class CreatorCategory : Button
{
    protected override void Click()
    {
        base.Click();
        Node.GetAbove<CharacterCreatorBase>()?.OnCategorySelected(this);
    }
}

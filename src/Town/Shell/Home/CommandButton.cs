namespace Wuvi.Shell.Home;

/// <summary>A button of the home screen that says what it wants in words.</summary>
public sealed class CommandButton : Button
{
    /// <summary>One that <see cref="HomeScreenPlayBtn.OnButtonClick"/> knows, or a web address.</summary>
    public string command = "";

    protected override void Awake() => Clicked += () => Node.GetAbove<HomeScreenPlayBtn>()!.OnButtonClick(command);
}

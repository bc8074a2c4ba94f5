namespace Wuvi.Shell.Screens;

/// <summary>Turns a clip's events into messages: the event "X" runs every operation "AE_X" above or below it.</summary>
public sealed class AnimationEventsDelegate : Component
{
    const string Prefix = "AE_";

    public void SendEventUpwards(string eventName) => Messages.SendToAll(Node.SelfAndAncestors(), Prefix + eventName);

    public void SendEvent(string eventName) => Messages.SendToAll(Node.SelfAndDescendants(), Prefix + eventName);

    /// <summary>Gives clips a voice where there is no room to lend them one.</summary>
    public void PlaySound(string key)
    {
        Node.FetchComponentInChild("voice " + key, out AudioSource voice);
        if (!Stage.IsHurrying) voice.Play(Stage.Content.FindSound(key)!, 1, endlessly: false);
    }
}

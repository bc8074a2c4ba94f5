using System.Text;

namespace Wuvi.Services.Web;

/// <summary>A question to another machine, and in time its answer. Timed tasks wait until it <see cref="IsDone"/>.</summary>
public sealed class WebAnswer(string address)
{
    volatile bool isDone;

    public string Address => address;

    public bool IsDone => isDone;

    /// <summary>How much has arrived, from 0 to 1; 0 while its length is unknown.</summary>
    public float Progress { get; internal set; }

    /// <summary>Why there is no answer; none if all went well.</summary>
    public string? Error { get; private set; }

    /// <summary>All of it, or nothing.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>What lies on this machine already.</summary>
    public static WebAnswer Known(string address, byte[] bytes)
    {
        var answer = new WebAnswer(address);
        answer.Succeed(bytes);
        return answer;
    }

    internal void Succeed(byte[] bytes)
    {
        Bytes = bytes;
        isDone = true;
    }

    internal void Fail(string error)
    {
        Error = error;
        isDone = true;
    }
}

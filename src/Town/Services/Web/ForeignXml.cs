using System.Xml;
using System.Xml.Linq;

namespace Wuvi.Services.Web;

/// <summary>Reads XML that another machine has sent.</summary>
static class ForeignXml
{
    const int MostElements = 1000;

    /// <exception cref="XmlException">It is not well-formed, or has thousands of elements: inside each other, they would take
    /// minutes.</exception>
    public static XElement Read(byte[] bytes)
    {
        using (var counted = Open(bytes))
            for (int count = 0; counted.Read();)
                if (counted.NodeType == XmlNodeType.Element && ++count > MostElements) throw new XmlException("it has too many elements");
        using var reader = Open(bytes);
        return XElement.Load(reader);
    }

    static XmlReader Open(byte[] bytes) =>
        XmlReader.Create(new MemoryStream(bytes), new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
}

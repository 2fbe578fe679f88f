using System.Net;
using System.Net.Sockets;

namespace Server;

/// <summary>Counts what is open to clients. Each costs memory, so there is an end to them, and one address cannot take them all.</summary>
internal sealed class Lines
{
    private const int Most = 4096;
    private const int MostFromOneAddress = 256;

    private readonly Dictionary<string, int> _open = [];
    private int _count;

    /// <summary>Who counts as one client: an address, or the network that one connection gets of the longer kind.</summary>
    public static string Origin(IPAddress? address)
    {
        if (address is null)
        {
            return "";
        }
        if (address.IsIPv4MappedToIPv6 || address.AddressFamily != AddressFamily.InterNetworkV6)
        {
            return address.MapToIPv4().ToString();
        }
        return Convert.ToHexString(address.GetAddressBytes().AsSpan(0, 8));
    }

    /// <summary>False when there are too many.</summary>
    public bool Open(string origin)
    {
        lock (_open)
        {
            var before = _open.GetValueOrDefault(origin);
            if (_count == Most || before == MostFromOneAddress)
            {
                return false;
            }
            _count++;
            _open[origin] = before + 1;
            return true;
        }
    }

    public void Close(string origin)
    {
        lock (_open)
        {
            _count--;
            if (--_open[origin] == 0)
            {
                _open.Remove(origin);
            }
        }
    }
}

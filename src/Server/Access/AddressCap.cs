namespace Server.Access;

/// <summary>Lets each address have only so many of something. The server's own machine may have any number, unless it is limited too.</summary>
internal sealed class AddressCap(int most, ServerOptions options)
{
    private readonly Dictionary<IPAddress, int> _counts = [];

    public bool TryTake(IPAddress address)
    {
        if (!options.IsLimited(address))
            return true;
        address = Addresses.NetworkOf(address);
        lock (_counts)
        {
            int count = _counts.GetValueOrDefault(address);
            if (count >= most)
                return false;
            _counts[address] = count + 1;
            return true;
        }
    }

    public void Release(IPAddress address)
    {
        address = Addresses.NetworkOf(address);
        lock (_counts)
        {
            if (_counts.Remove(address, out int count) && count > 1)
                _counts[address] = count - 1;
        }
    }

    public void Clear()
    {
        lock (_counts)
            _counts.Clear();
    }
}

namespace Quillmoor.Game.Tests;

public sealed class RequestSignatureTests
{
    /// <summary>The example from the protocol's own description.</summary>
    [Fact]
    public void A_request_signature_matches_the_protocol() =>
        Assert.Equal(
            "tR3+Ty81lMeYAr/Fid0kMTYa/WM=",
            new RequestSignature("dpf43f3p2l4k3l03", "kd94hf93k423kf44", "nnch734d00sl2jdk", "pfkkdhi9sl3r4s00").Sign(
                "GET",
                "http://photos.example.net/photos",
                [
                    ("size", "original"), ("file", "vacation.jpg"), ("oauth_consumer_key", "dpf43f3p2l4k3l03"),
                    ("oauth_token", "nnch734d00sl2jdk"), ("oauth_signature_method", "HMAC-SHA1"), ("oauth_timestamp", "1191242096"),
                    ("oauth_nonce", "kllo9940pd9333jh"), ("oauth_version", "1.0"),
                ]));
}

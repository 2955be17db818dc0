// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.20;

import {TestToken} from "TestToken.sol";

/// Pays out what its caller was quoted, less what the market took since then.
contract SwapRouter {
    address constant COIN = 0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE;

    /// In hundredths of a per cent. The node writes it, so it has to come first.
    uint256 public shortfall;

    receive() external payable {}

    function swap(
        address source,
        address destination,
        uint256 amount,
        uint256 minimum,
        address recipient,
        uint256 quoted
    ) external payable {
        require(msg.value == (source == COIN ? amount : 0), "value differs from amount");
        if (source != COIN) TestToken(source).transferFrom(msg.sender, address(this), amount);

        uint256 output = (quoted * (10_000 - shortfall)) / 10_000;
        require(output >= minimum, "less than the minimum");
        if (destination == COIN) payable(recipient).transfer(output);
        else TestToken(destination).transfer(recipient, output);
    }
}

// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.20;

import {TestToken} from "TestToken.sol";

/// Swaps the chain's coin for any token and back, at one fixed price.
contract CoinRouter {
    uint256 constant TOKENS_FOR_A_COIN = 500;

    receive() external payable {}

    function buy(address token) external payable {
        TestToken(token).transfer(msg.sender, (msg.value * price(token)) / 1 ether);
    }

    /// Needs an approval for the amount.
    function sell(address token, uint256 amount) external {
        TestToken(token).transferFrom(msg.sender, address(this), amount);
        payable(msg.sender).transfer((amount * 1 ether) / price(token));
    }

    function price(address token) private view returns (uint256) {
        return TOKENS_FOR_A_COIN * 10 ** TestToken(token).decimals();
    }
}

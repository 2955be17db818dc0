// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.20;

/// What a roll-up charges on top of gas for publishing a transaction's data.
contract DataFeeOracle {
    function getL1Fee(bytes memory transaction) external pure returns (uint256) {
        return transaction.length * 1e7;
    }
}

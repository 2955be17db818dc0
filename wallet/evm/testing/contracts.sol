// SPDX-License-Identifier: MIT
pragma solidity ^0.8.0;

contract Token {
    string public constant name = "Test Dollar";
    string public constant symbol = "TUSD";
    uint8 public constant decimals = 6;
    mapping(address => uint256) public balanceOf;

    function mint(address owner, uint256 amount) external {
        balanceOf[owner] += amount;
    }

    function transfer(address to, uint256 amount) external returns (bool) {
        balanceOf[msg.sender] -= amount;
        balanceOf[to] += amount;
        return true;
    }
}

/// Names itself in 32 bytes, as tokens did before the standard settled, and hides its balances.
contract EarlyToken {
    bytes32 public constant name = "Early";
    bytes32 public constant symbol = "ERL";
    uint256 public constant decimals = 18;
}

contract Multicall {
    struct Call {
        address target;
        bool allowFailure;
        bytes callData;
    }

    struct Result {
        bool success;
        bytes returnData;
    }

    function aggregate3(Call[] calldata calls) external payable returns (Result[] memory results) {
        results = new Result[](calls.length);
        for (uint256 i = 0; i < calls.length; i++) {
            (results[i].success, results[i].returnData) = calls[i].target.call(calls[i].callData);
        }
    }

    function getEthBalance(address owner) external view returns (uint256) {
        return owner.balance;
    }
}

contract GasPriceOracle {
    function getL1Fee(bytes memory transaction) external pure returns (uint256) {
        return transaction.length * 1000;
    }
}

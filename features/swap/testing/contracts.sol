// SPDX-License-Identifier: MIT
pragma solidity ^0.8.0;

contract Token {
    string public constant name = "Test Dollar";
    string public constant symbol = "TUSD";
    uint8 public constant decimals = 6;
    mapping(address => uint256) public balanceOf;
    mapping(address => mapping(address => uint256)) public allowance;

    event Transfer(address indexed from, address indexed to, uint256 value);

    function mint(address owner, uint256 amount) external {
        balanceOf[owner] += amount;
        emit Transfer(address(0), owner, amount);
    }

    function approve(address spender, uint256 amount) external returns (bool) {
        allowance[msg.sender][spender] = amount;
        return true;
    }

    function transferFrom(address from, address to, uint256 amount) external returns (bool) {
        allowance[from][msg.sender] -= amount;
        balanceOf[from] -= amount;
        balanceOf[to] += amount;
        emit Transfer(from, to, amount);
        return true;
    }
}

/// Pays one unit for each unit that it gets.
contract Router {
    address constant COIN = 0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE;
    uint256 public swaps;

    function swap(
        address source,
        address destination,
        uint256 amount,
        uint256 minimum,
        address recipient
    ) external payable {
        require(amount >= minimum, "MINIMUM");
        swaps += 1;
        if (source == COIN) require(msg.value == amount, "VALUE");
        else Token(source).transferFrom(msg.sender, address(this), amount);
        if (destination == COIN) payable(recipient).transfer(amount);
        else Token(destination).mint(recipient, amount);
    }
}

/*
 * Compiles a Solidity source file and returns a lookup from a contract's name to its deployed
 * bytecode as 0x-prefixed hex. The compiler runs once per outer call, so several names can be read
 * from one result.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

interface CompilerOutput {
  contracts: { source: Record<string, { evm: { deployedBytecode: { object: string } } }> };
}

/** The runtime code of each contract in a file, by hardhat's own copy of the compiler. */
export function compileContracts(
  path = join(__dirname, 'contracts.sol'),
): (name: string) => string {
  const compiler: { compile(input: string): string } = require('solc');
  // The key `source` is the file's name to the compiler, so its contracts come back under
  // `contracts.source`.
  const input = {
    language: 'Solidity',
    sources: { source: { content: readFileSync(path, 'utf8') } },
    settings: { outputSelection: { '*': { '*': ['evm.deployedBytecode.object'] } } },
  };
  const output: CompilerOutput = JSON.parse(compiler.compile(JSON.stringify(input)));
  return (name) => {
    const contract = output.contracts.source[name];
    if (!contract) throw new Error(`${path} has no contract ${name}`);
    return `0x${contract.evm.deployedBytecode.object}`;
  };
}

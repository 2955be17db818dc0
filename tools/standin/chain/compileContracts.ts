/** Writes contracts.json anew after a change in contracts/: node --import tsx tools/standin/chain/compileContracts.ts */
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * The part of the compiler's output that is read here; contracts are keyed by source file, then by
 * contract name.
 */
type Compiled = {
  errors?: { severity: string; formattedMessage: string }[];
  contracts: Record<string, Record<string, { evm: { deployedBytecode: { object: string } } }>>;
};

// The compiler comes with hardhat and has no type declarations.
const solc: { compile(input: string): string } = require('solc');

const sourceDir = join(__dirname, 'contracts');
const files = readdirSync(sourceDir);
/**
 * Asks for the runtime code alone, because the node puts it in place with `hardhat_setCode` and no
 * constructor runs.
 */
const output: Compiled = JSON.parse(
  solc.compile(
    JSON.stringify({
      language: 'Solidity',
      sources: Object.fromEntries(
        files.map((file) => [file, { content: readFileSync(join(sourceDir, file), 'utf8') }]),
      ),
      settings: {
        evmVersion: 'paris',
        metadata: { bytecodeHash: 'none', appendCBOR: false },
        optimizer: { enabled: true, runs: 200 },
        outputSelection: { '*': { '*': ['evm.deployedBytecode.object'] } },
      },
    }),
  ),
);
/**
 * The compiler reports failures in its output, next to mere warnings. Stopping here leaves the old
 * contracts.json untouched.
 */
const failure = output.errors?.find((error) => error.severity === 'error');
if (failure) throw new Error(failure.formattedMessage);

/**
 * Drops the file level, so contract names must be unique across all sources: of two alike, the
 * later one wins.
 */
const runtimeCode = Object.fromEntries(
  Object.values(output.contracts).flatMap((contracts) =>
    Object.entries(contracts).map(([name, contract]) => [
      name,
      `0x${contract.evm.deployedBytecode.object}`,
    ]),
  ),
);
writeFileSync(join(__dirname, 'contracts.json'), `${JSON.stringify(runtimeCode, null, 2)}\n`);

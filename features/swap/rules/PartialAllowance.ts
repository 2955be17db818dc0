/** The router may take less than is to be swapped, and nothing new can be approved before it has. */
export class PartialAllowance extends Error {
  constructor(/** In base units. */ readonly allowance: bigint) {
    super('SWAP_ALLOWANCE_CHANGED');
  }
}

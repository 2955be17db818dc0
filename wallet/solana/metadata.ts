/*
 * Finds the name, symbol and URI of a token. A Token-2022 mint is expected to carry them in an
 * extension of its own account, a classic one in a separate record whose address is derived from
 * the mint. Both hold the same run of texts behind headers of different size, so one reader serves
 * both.
 */
import { ExtensionType, getExtensionData, unpackMint } from '@solana/spl-token';
import { PublicKey } from '@solana/web3.js';
import type { SolanaClient } from './client';
import { getMintAccountInfo, tokenProgram } from './mints';

export interface SplMetadata {
  name: string;
  symbol: string;
  uri: string;
}

const METADATA_PROGRAM = new PublicKey('metaqbxxUerdq28cj1RbAWkYQm3ybzjb6a8bt518x1s');
/** The update authority and the mint stand before the texts; classic records begin with a kind. */
const TOKEN_2022_HEADER = 64;
const CLASSIC_HEADER = 65;

export async function getSPLMetadata(query: {
  client: SolanaClient;
  mintAddress: string;
  isToken2022?: boolean;
}): Promise<SplMetadata | undefined> {
  const { client, mintAddress } = query;
  const mint = new PublicKey(mintAddress);
  // The account's owner decides; the caller's flag fills in only when neither token program owns
  // the mint.
  const { mintAccount, isToken2022 = query.isToken2022 } = await getMintAccountInfo(query);
  if (isToken2022 === undefined) throw new Error('Unknown mint account owner');
  if (isToken2022) {
    const { tlvData } = unpackMint(mint, mintAccount, tokenProgram(true));
    if (tlvData.length === 0) throw new Error('No extensions found in Token 2022 mint');
    const data = getExtensionData(ExtensionType.TokenMetadata, tlvData);
    if (!data) throw new Error('TokenMetadata extension not found in Token 2022 mint');
    return readTexts(data, TOKEN_2022_HEADER);
  }
  // The order of the seeds is part of the address: swapped, they would lead to another account.
  const seeds = [Buffer.from('metadata'), METADATA_PROGRAM.toBuffer(), mint.toBuffer()];
  const [address] = PublicKey.findProgramAddressSync(seeds, METADATA_PROGRAM);
  const account = await client.getAccountInfo(address);
  return account ? readTexts(account.data, CLASSIC_HEADER) : undefined;
}

/** Name, symbol and address, each after its length in four bytes; classic ones are padded. */
function readTexts(data: Buffer, start: number): SplMetadata {
  let offset = start;
  // Each call moves the offset, so the texts must be read in stored order. At offset 65 with
  // length 8, the text spans 69 to 77 and the next length starts at 77.
  const next = () => {
    const length = data.readUInt32LE(offset);
    const text = data.toString('utf8', offset + 4, offset + 4 + length);
    offset += 4 + length;
    return text.replaceAll('\0', '').trim();
  };
  return { name: next(), symbol: next(), uri: next() };
}

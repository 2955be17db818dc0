/*
 * Checks a page's typed data, computes the digest to sign and lists the fields that the digest
 * covers. The request is measured as text before it is parsed, then checked for shape and chain,
 * hashed, and finally measured again by its number of fields. The same listing can serve a screen,
 * since the returned data carries its domain type.
 */
import { getTypesForEIP712Domain, type Hex, hashTypedData, type TypedDataDefinition } from 'viem';
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import type { Network } from '@/config/network';
import { networkToNetworkId } from '@/config/networkFamilies';
import { parseDappRpcQuantity } from '../rules/parseDappRpcQuantity';
import { invalidParams, requireShowable, unsupportedMethod } from './pageErrors';

/**
 * Order matters: EIP-712 hashes the fields of a type in the order in which they are declared.
 */
type Fields = readonly { name: string; type: string }[];

export interface TypedData {
  domain: Readonly<Record<string, unknown>>;
  primaryType: string;
  types: Readonly<Record<string, Fields>>;
  message: Readonly<Record<string, unknown>>;
}

export interface TypedDataRequest {
  signer: string;
  data: TypedData;
  digest: Hex;
}

const DOMAIN_TYPE = 'EIP712Domain';

export function readTypedDataRequest(
  method: string,
  [signer, sent]: readonly unknown[],
  network: Network,
): TypedDataRequest {
  // The old list form has no domain: any site could use its signatures.
  if (method === 'eth_signTypedData_v1' || Array.isArray(signer)) throw unsupportedMethod(method);
  // JSON.stringify gives undefined for a missing value; String turns that into a harmless text,
  // and the shape check below refuses the request.
  const text = typeof sent === 'string' ? sent : String(JSON.stringify(sent));
  requireShowable(text);
  const data = typeof sent === 'string' ? parseJson(sent) : sent;
  if (typeof signer !== 'string' || !isTypedData(data)) {
    throw invalidParams('An address and typed data are required');
  }
  const { chainId } = data.domain;
  // A domain may leave the chain out; only one that names a different chain is refused.
  if (chainId != null && Number(parseDappRpcQuantity(chainId)) !== networkToNetworkId(network)) {
    throw invalidParams('The typed data is for another chain');
  }
  // A domain type of the page's own wins over the derived one, because its types are spread last.
  const { domain, types } = data;
  // Pages may leave the usual domain type out.
  const complete = { [DOMAIN_TYPE]: getTypesForEIP712Domain({ domain }), ...types };
  const request = { signer, data: { ...data, types: complete }, digest: digestOf(data) };
  // Short text can still hold many rows: 10,000 array items of one digit take about 20,000
  // characters, below the limit of 50,000, but make 10,000 fields where 1000 are allowed.
  requireShowable(text, listTypedDataFields(request.data));
  return request;
}

export interface TypedDataField {
  /** As in "orders[0].amount". */
  name: string;
  value: string;
}

/** All that the signature covers. The page may send more fields along, which mean nothing. */
export function listTypedDataFields({ types, domain, ...data }: TypedData): TypedDataField[] {
  return [
    ...listFields(types, DOMAIN_TYPE, domain, 'domain'),
    ...listFields(types, data.primaryType, data.message, ''),
  ];
}

/**
 * Walks along the declared types, not the values, so undeclared values never turn up. With the
 * name 'from', a field 'wallet' becomes 'from.wallet'; an empty name adds no dot.
 */
function listFields(
  types: TypedData['types'],
  type: string,
  value: unknown,
  name: string,
): TypedDataField[] {
  const fields = types[type];
  if (fields && isRecord(value)) {
    return fields.flatMap((field) =>
      listFields(types, field.type, value[field.name], name ? `${name}.${field.name}` : field.name),
    );
  }
  // Takes off the last pair of brackets only, so 'uint8[2][]' is a list of 'uint8[2]' and the next
  // call opens that one. An empty list yields no fields.
  const itemType = /^(.+)\[\d*\]$/.exec(type)?.[1];
  if (itemType && Array.isArray(value)) {
    return value.flatMap((item, index) => listFields(types, itemType, item, `${name}[${index}]`));
  }
  return [{ name, value: String(value) }];
}

function digestOf(data: TypedData): Hex {
  try {
    // viem throws where a value doesn't fit its type, for instance when a declared field is
    // missing from the message.
    return hashTypedData(data as unknown as TypedDataDefinition);
  } catch {
    throw invalidParams('The typed data does not fit its types');
  }
}

/**
 * Checks the structure alone; whether the values fit is left to the hashing. Object.hasOwn keeps
 * inherited names such as 'toString' from passing as a primary type.
 */
function isTypedData(value: unknown): value is TypedData {
  return (
    isRecord(value) &&
    isRecord(value.domain) &&
    isRecord(value.message) &&
    isRecord(value.types) &&
    Object.values(value.types).every(isFieldList) &&
    typeof value.primaryType === 'string' &&
    // The domain alone is no message.
    value.primaryType !== DOMAIN_TYPE &&
    Object.hasOwn(value.types, value.primaryType)
  );
}

function isFieldList(value: unknown): value is Fields {
  return (
    Array.isArray(value) &&
    value.every(
      (field) =>
        isRecord(field) && typeof field.name === 'string' && typeof field.type === 'string',
    )
  );
}

import BigNumber from 'bignumber.js';
import { customType } from 'drizzle-orm/sqlite-core';
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';

export type JsonObject = Record<string, unknown>;

/** SQLite keeps this many digits of a NUMERIC value. */
const STORED_DIGITS = 15;

/** Cut, never rounded: a balance must not read back as more than is owned. */
export function toStoredDecimal(value: string): string {
  const decimal = new BigNumber(value);
  return decimal.isFinite()
    ? decimal.precision(STORED_DIGITS, BigNumber.ROUND_DOWN).toFixed()
    : value;
}

/** Plain decimal text, also where SQLite gives a number that JavaScript writes with an exponent. */
function fromStoredDecimal(value: string | number): string {
  const text = String(value);
  return /e/i.test(text) ? new BigNumber(text).toFixed() : text;
}

/** An amount or a price: decimal text on both sides of the database. */
export const decimal = customType<{ data: string; driverData: string | number }>({
  dataType: () => 'numeric',
  toDriver: toStoredDecimal,
  fromDriver: fromStoredDecimal,
});

function parseJsonObject(text: string): JsonObject {
  const value = parseJson(text);
  return isRecord(value) ? value : {};
}

/** A JSON object; stored text that holds anything else reads as an empty one. */
export const jsonObject = customType<{ data: JsonObject; driverData: string }>({
  dataType: () => 'text',
  toDriver: (value) => JSON.stringify(value),
  fromDriver: parseJsonObject,
});

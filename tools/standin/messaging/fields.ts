/*
 * Turns the untyped body or query of a request into typed values, one field at a time. `fieldsOf`
 * and `queryOf` give the record, and the readers below either return a value of the promised type
 * or throw an invalid request that names the field. None of them changes the record.
 */
import { isRecord, parseJson, type StandinRequest } from '../http';
import { invalidRequest } from '../wallet-core/envelope';

export type Fields = Record<string, unknown>;

/** Of every request: what it doesn't hold in the right form is refused. */
export function fieldsOf(request: StandinRequest): Fields {
  const body = parseJson(request.body);
  if (!isRecord(body)) throw invalidRequest('The request has no body');
  return body;
}

export function queryOf(request: StandinRequest): Fields {
  return Object.fromEntries(request.query);
}

/**
 * Blank text is refused, yet the value is returned untrimmed, and its length is measured with the
 * spaces.
 */
export function textIn(fields: Fields, name: string, maxLength = 256): string {
  const value = fields[name];
  if (typeof value === 'string' && value.trim() && value.length <= maxLength) return value;
  throw invalidRequest(`${name} is missing`);
}

/** A text that may be empty, as a description or a reason. */
export function noteIn(fields: Fields, name: string, maxLength = 2048): string {
  // An absent field and null both become empty text; a number or an object is still refused.
  const value = fields[name] ?? '';
  if (typeof value === 'string' && value.length <= maxLength) return value;
  throw invalidRequest(`${name} is no text`);
}

export function flagIn(fields: Fields, name: string): boolean {
  const value = fields[name];
  if (typeof value === 'boolean') return value;
  throw invalidRequest(`${name} is no flag`);
}

/**
 * Both bounds are included. Numbers written as text, such as "5", fail here, because
 * `Number.isSafeInteger` converts nothing.
 */
export function wholeIn(fields: Fields, name: string, least: number, most: number): number {
  const value = fields[name];
  if (Number.isSafeInteger(value) && Number(value) >= least && Number(value) <= most) {
    return Number(value);
  }
  throw invalidRequest(`${name} is no whole number from ${least} to ${most}`);
}

/** A whole number in a query, where everything is text. */
export function countIn(fields: Fields, name: string, usual: number, most: number): number {
  const value = fields[name];
  // Only an absent field gets the usual value. "20" becomes 20 and is then held to 0 to `most`;
  // "abc" becomes NaN, which `wholeIn` refuses.
  return value === undefined ? usual : wholeIn({ [name]: Number(value) }, name, 0, most);
}

export function choiceIn<Choice extends string>(
  fields: Fields,
  name: string,
  choices: readonly Choice[],
): Choice {
  // Returns the entry of `choices` and not the field, which gives the narrow type without a cast.
  const choice = choices.find((item) => item === fields[name]);
  if (choice === undefined) throw invalidRequest(`${name} is none of ${choices.join(', ')}`);
  return choice;
}

/**
 * An empty list passes, but a single blank or non-text entry refuses the whole list.
 */
export function textsIn(fields: Fields, name: string, most: number): string[] {
  const value = fields[name];
  const isList =
    Array.isArray(value) &&
    value.length <= most &&
    value.every((item) => typeof item === 'string' && item.trim());
  if (!isList) throw invalidRequest(`${name} is no list of at most ${most} texts`);
  return value;
}

/*
 * Turns whatever was thrown into an error record with a message for the user, in Chinese. The
 * record first gets its fixed shape from `normalizeJsonRpcError`; then the first match wins, from
 * a public code in the message over the numeric code to the phrases of libraries and of the
 * browser. What matches nothing is shown as it is if it is readable Chinese, and otherwise becomes
 * one general sentence.
 */
import { type DappRpcError, normalizeJsonRpcError } from './dappRpcError';

/** Codes that pages know by name. */
const PUBLIC_CODE = /^(SELFHOST|SOCIAL_WALLET)_[A-Z_]+$/;

/**
 * These go before the phrases, so under 4001 even a Chinese message of the thrown error is
 * replaced.
 */
const TEXTS_BY_CODE: ReadonlyMap<number, string> = new Map([
  [4001, '用户已取消操作'],
  [4902, '暂不支持该网络，请切换到可用网络'],
  [-32002, '请求正在处理中，请勿重复操作'],
]);

type TextsByPhrase = readonly (readonly [phrase: RegExp, text: string])[];

/** What chain libraries and nodes say. Their data quotes the request, so it stays here. */
const LIBRARY_TEXTS: TextsByPhrase = [
  [
    /insufficient funds|insufficient balance|exceeds the balance/i,
    '网络币余额不足，无法支付交易金额和网络费',
  ],
  [/already known/i, '交易已提交或存在待确认交易，请查看交易记录'],
  [
    /nonce too low|nonce too high|nonce has already been used|replacement transaction underpriced/i,
    '交易序号冲突或已有待确认交易，请检查交易记录后重试',
  ],
  [
    /failed to fetch|network request failed|network error|fetch failed|http request failed|timed out|timeout|service unavailable|rpc.*unavailable/is,
    '网络或 RPC 服务暂不可用，请稍后重试',
  ],
];

/** What the browser's own gates say. */
const BRIDGE_TEXTS: TextsByPhrase = [
  [/wallet connections require a secure https site/i, '仅支持安全 HTTPS 网站连接钱包'],
  [/connect this site before signing/i, '请先连接此网站，再发起签名'],
  [/connect this site before switching networks/i, '请先连接此网站，再切换网络'],
  [/no compatible account is available/i, '没有可用的兼容账户'],
  [/evm network not available/i, '当前网络暂不支持 EVM'],
  [/requested account does not match/i, '钱包账户已切换，请重新选择账户'],
  [/network switch request already pending/i, '网络切换请求正在处理中'],
];

const OTHER_TEXT = '钱包请求未完成，请稍后重试';
const CHINESE = /[\u4e00-\u9fff]/;
/**
 * The pattern has no end, so a hash of 64 digits matches as well as an address, while a short
 * value such as 0x12 doesn't.
 */
const REQUEST_DUMP = /0x[\da-f]{40}|request arguments:/i;

/** The error in the words that the page shows to the user. */
export function normalizeDappUserFacingError(thrown: unknown): DappRpcError {
  const error = normalizeJsonRpcError(thrown);
  const { message } = error;
  // The message must be the code and nothing else. The thrown data gives way to `publicCode`.
  if (PUBLIC_CODE.test(message)) {
    return { ...error, message: `钱包请求未完成（${message}）`, data: { publicCode: message } };
  }
  const codeText = TEXTS_BY_CODE.get(error.code);
  if (codeText) return { ...error, message: codeText };
  const libraryText = findText(LIBRARY_TEXTS, message);
  if (libraryText) {
    const { data, ...rest } = error;
    return { ...rest, message: libraryText };
  }
  // '余额不足' passes as it is; followed by an address it becomes the general sentence.
  const isReadable = CHINESE.test(message) && !REQUEST_DUMP.test(message);
  const text = findText(BRIDGE_TEXTS, message) ?? (isReadable ? message : OTHER_TEXT);
  return { ...error, message: text };
}

function findText(texts: TextsByPhrase, message: string): string | undefined {
  // The phrases carry no g flag, so `test` keeps no position between calls and the tables can be
  // shared.
  return texts.find(([phrase]) => phrase.test(message))?.[1];
}

/*
 * Checks a web address through checkRisk, which sends nothing while chain safety is off.
 */
import { checkRisk, type RiskCheck } from './riskCheck';

export type UrlRisk = RiskCheck;

export function checkUrlRisk(request: { url: string }): Promise<UrlRisk> {
  return checkRisk('url', request);
}

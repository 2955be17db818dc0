import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useT } from '../i18n/t';
import { Text } from '../text/Text';
import { rgbaFromHex } from '../theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { Icon } from '../toolkit/Icon';
import { Spinner } from '../toolkit/Spinner';
import type { SecurityAnalysis } from '../transfer/securityAnalysis';
import { listSecurityFacts, listSecurityReasons } from './securityFacts';
import { SECURITY_LEVELS } from './securityLevels';

export interface SecurityAnalysisCardProps {
  securityAnalysis?: SecurityAnalysis;
  securityAnalysisLoading: boolean;
  /** The analysis is on for this request. */
  securityAnalysisEnabled: boolean;
  securityAnalysisError?: unknown;
  fallbackSummary?: string;
  /** Drawn above the facts. */
  detailContent?: ReactNode;
  showAssetRow?: boolean;
  feeText?: string;
  feeUsdApprox?: string;
  /** The request is a signature, not a transaction. */
  signatureMode?: boolean;
  /** Without a surface of its own, inside a sheet. */
  noCard?: boolean;
  className?: string;
}

/** The verdict on a request, before the user confirms it. */
export function SecurityAnalysisCard(props: SecurityAnalysisCardProps) {
  const { securityAnalysis, securityAnalysisLoading, securityAnalysisEnabled } = props;
  const { detailContent, feeText, noCard = false } = props;
  const t = useT();
  const look = useLevelLook(securityAnalysis?.riskLevel);
  const hasAnything = securityAnalysisEnabled || securityAnalysisLoading || securityAnalysis;
  if (!hasAnything && !props.securityAnalysisError) return null;

  const isSettled = !securityAnalysisLoading;
  const facts = listSecurityFacts(securityAnalysis, props.showAssetRow ?? true, t);
  const reasons = isSettled ? listSecurityReasons(securityAnalysis, t) : null;
  const summary = isSettled ? summarize(props, t) : describeCheck(props, t);
  const surface = [styles.card, { backgroundColor: look.surface, borderColor: look.border }];
  return (
    <Box className={cn('w-full gap-[10px]', props.className)} style={noCard ? undefined : surface}>
      <Box className="flex-row gap-[10px]">
        <Box
          className="h-[28px] w-[28px] items-center justify-center rounded-[8px]"
          style={{ backgroundColor: look.tile }}
        >
          {isSettled ? (
            <Icon as={look.level.glyph} size={16} color={look.accent} />
          ) : (
            <Spinner size="small" color={look.accent} />
          )}
        </Box>
        <Box className="min-w-0 flex-1">
          <Text className="text-[14px] font-bold leading-[18px]">
            {t(isSettled ? look.level.title : 'browser.securityChecking')}
          </Text>
          {summary ? (
            <Text className="text-[12px] font-medium leading-[17px] text-fg-secondary">
              {summary}
            </Text>
          ) : null}
          {isSettled && feeText !== undefined ? (
            <Text className="text-[11px] font-medium leading-[16px] text-fg-muted">
              {`${t('browser.gasFee')}: ${feeText}`}
              {props.feeUsdApprox ? ` (${props.feeUsdApprox})` : ''}
            </Text>
          ) : null}
        </Box>
      </Box>
      {isSettled && (detailContent || facts.length > 0) ? (
        <Box>
          <Divider color={look.divider} />
          {detailContent}
          {facts.map((fact, index) => (
            <Box key={fact.label}>
              {index > 0 || detailContent ? <Divider color={look.divider} /> : null}
              <Box className="min-h-[32px] flex-row items-center justify-between gap-[12px] py-[4px]">
                <Text className="shrink text-[11px] leading-[16px] text-fg-muted">
                  {fact.label}
                </Text>
                <Text
                  numberOfLines={2}
                  className="max-w-[66%] text-right text-[12px] font-semibold leading-[17px]"
                  style={fact.isDangerous ? { color: look.danger } : undefined}
                >
                  {fact.value}
                </Text>
              </Box>
            </Box>
          ))}
        </Box>
      ) : null}
      {reasons ? (
        <Box className="gap-[6px]">
          <Divider color={look.divider} />
          <Text className="text-[10px] font-bold leading-[14px] tracking-[0.2px] text-fg-muted">
            {t(look.level.reasonTitle)}
          </Text>
          {reasons.blockHint ? (
            <Text className={REASON_CLASS} style={{ color: look.danger }}>
              {reasons.blockHint}
            </Text>
          ) : null}
          {reasons.permitHint ? (
            <Text className={cn(REASON_CLASS, 'text-fg-secondary')}>{reasons.permitHint}</Text>
          ) : null}
          {reasons.warnings.map((warning) => (
            <Box key={warning} className="flex-row gap-[8px]">
              <Box
                className="mt-[6px] h-[5px] w-[5px] rounded-full"
                style={{ backgroundColor: look.accent }}
              />
              <Text className={cn(REASON_CLASS, 'min-w-0 flex-1 text-fg-secondary')}>
                {warning}
              </Text>
            </Box>
          ))}
        </Box>
      ) : null}
    </Box>
  );
}

const REASON_CLASS = 'text-[12px] font-medium leading-[17px]';

function Divider({ color }: { color: string }) {
  return <Box style={[styles.divider, { backgroundColor: color }]} />;
}

function useLevelLook(riskLevel: SecurityAnalysis['riskLevel'] = 'unknown') {
  const brand = useBrandTokens();
  const { primary } = useTextTokens();
  const isDark = useThemeTokenMode() === 'dark';
  const level = SECURITY_LEVELS[riskLevel];
  const accent = brand[level.accent];
  const isRisky = riskLevel === 'high' || riskLevel === 'medium';
  return {
    level,
    accent,
    danger: brand.errorAccent,
    tile: rgbaFromHex(accent, isDark ? 0.14 : 0.07),
    border: isRisky ? rgbaFromHex(accent, isDark ? 0.28 : 0.18) : brand.safetyCardBorder,
    surface: brand.safetyCardSurface,
    divider: rgbaFromHex(primary, isDark ? 0.11 : 0.07),
  };
}

function describeCheck(props: SecurityAnalysisCardProps, t: ReturnType<typeof useT>): string {
  if (props.signatureMode) return t('browser.signatureProof');
  return props.fallbackSummary || t('browser.confirmTransaction');
}

function summarize(props: SecurityAnalysisCardProps, t: ReturnType<typeof useT>) {
  const { securityAnalysis, securityAnalysisError, securityAnalysisEnabled } = props;
  if (securityAnalysis?.summary) return securityAnalysis.summary;
  const hasError = Boolean(securityAnalysisError) && String(securityAnalysisError).trim() !== '';
  if (hasError || securityAnalysisEnabled) return t('browser.securityUnavailable');
  return props.signatureMode ? t('browser.signatureProof') : props.fallbackSummary;
}

const styles = StyleSheet.create({
  card: {
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    padding: 12,
    overflow: 'hidden',
  },
  divider: { width: '100%', height: StyleSheet.hairlineWidth },
});

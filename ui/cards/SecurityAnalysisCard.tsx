/*
 * Shows what a security check says about a request, or that it is still running. The exported card
 * returns nothing when there is no check, result or error; otherwise it takes the look for the
 * risk level and draws one of two bodies. While loading, that is a spinner with a general summary;
 * if not, it is the title, the summary, the fee, the facts and the reasons. Both bodies share one
 * header and receive the card's props together with the look.
 */
import '@/ui/i18n/messages/transferSheet';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { type Translate, useT } from '../i18n/t';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { Icon } from '../toolkit/Icon';
import { Spinner } from '../toolkit/Spinner';
import type { SecurityAnalysis } from '../transfer/securityAnalysis';
import { SecurityFactList } from './SecurityFactList';
import { SecurityReasonList } from './SecurityReasonList';
import { listSecurityFacts, listSecurityReasons } from './securityFacts';
import { type SecurityLook, useSecurityLook } from './useSecurityLook';

interface SecurityAnalysisCardProps {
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
  // The hook runs before the early return below, since React needs the same hooks in the same
  // order on each render.
  const look = useSecurityLook(securityAnalysis?.riskLevel);
  const hasAnything = securityAnalysisEnabled || securityAnalysisLoading || securityAnalysis;
  // An error alone is enough to show the card, even when the analysis is off.
  if (!hasAnything && !props.securityAnalysisError) return null;

  // noCard drops this whole style, so padding, border and background go together.
  const surface = [styles.card, { backgroundColor: look.surface, borderColor: look.border }];
  return (
    <Box
      className={cn('w-full gap-[10px]', props.className)}
      style={props.noCard ? undefined : surface}
    >
      {securityAnalysisLoading ? (
        <Checking {...props} look={look} />
      ) : (
        <Verdict {...props} look={look} />
      )}
    </Box>
  );
}

type PartProps = SecurityAnalysisCardProps & { look: SecurityLook };

/**
 * Loading hides an earlier result too: facts, fee and reasons are not drawn until it ends. An
 * empty fallbackSummary gives way to the general text.
 */
function Checking({ look, signatureMode, fallbackSummary }: PartProps) {
  const t = useT();
  const summary = signatureMode
    ? t('browser.signatureProof')
    : fallbackSummary || t('browser.confirmTransaction');
  return (
    <Header
      look={look}
      glyph={<Spinner size="small" color={look.accent} />}
      title={t('browser.securityChecking')}
      summary={summary}
    />
  );
}

function Verdict(props: PartProps) {
  const { look, securityAnalysis, detailContent, showAssetRow = true } = props;
  // The fee line depends on feeText alone: '1 ETH' with '$9' reads '1 ETH ($9)', and without the
  // second value the brackets go too.
  const { feeText, feeUsdApprox } = props;
  const t = useT();
  // With no facts and no detail content the fact list is left out, its divider included; the same
  // goes for missing reasons.
  const facts = listSecurityFacts(securityAnalysis, showAssetRow, t);
  const reasons = listSecurityReasons(securityAnalysis);
  return (
    <>
      <Header
        look={look}
        glyph={<Icon as={look.glyph} size={16} color={look.accent} />}
        title={t(look.title)}
        summary={summarize(props, t)}
      >
        {feeText === undefined ? null : (
          <Text className="text-[11px] font-medium leading-[16px] text-fg-muted">
            {`${t('browser.gasFee')}: ${feeText}${feeUsdApprox ? ` (${feeUsdApprox})` : ''}`}
          </Text>
        )}
      </Header>
      {detailContent || facts.length > 0 ? (
        <SecurityFactList facts={facts} look={look}>
          {detailContent}
        </SecurityFactList>
      ) : null}
      {reasons ? <SecurityReasonList reasons={reasons} look={look} /> : null}
    </>
  );
}

/**
 * The analysis's own summary comes first. Without one, an error or an enabled check gives the
 * "unavailable" text, and only when neither holds does the description of the request itself
 * appear.
 */
function summarize(props: SecurityAnalysisCardProps, t: Translate): string | undefined {
  const { securityAnalysis, securityAnalysisError, securityAnalysisEnabled } = props;
  if (securityAnalysis?.summary) return securityAnalysis.summary;
  // A blank error does not count: a string of spaces trims to nothing, while an Error object
  // becomes text such as 'Error: TIMEOUT'.
  const hasError = Boolean(securityAnalysisError) && String(securityAnalysisError).trim() !== '';
  if (hasError || securityAnalysisEnabled) return t('browser.securityUnavailable');
  return props.signatureMode ? t('browser.signatureProof') : props.fallbackSummary;
}

interface HeaderProps {
  look: SecurityLook;
  glyph: ReactNode;
  title: string;
  summary?: string;
  children?: ReactNode;
}

/**
 * An empty summary leaves out its line; children, such as the fee, go below it.
 */
function Header({ look, glyph, title, summary, children }: HeaderProps) {
  return (
    <Box className="flex-row gap-[10px]">
      <Box
        className="h-[28px] w-[28px] items-center justify-center rounded-[8px]"
        style={{ backgroundColor: look.tile }}
      >
        {glyph}
      </Box>
      <Box className="min-w-0 flex-1">
        <Text className="text-[14px] font-bold leading-[18px]">{title}</Text>
        {summary ? (
          <Text className="text-[12px] font-medium leading-[17px] text-fg-secondary">
            {summary}
          </Text>
        ) : null}
        {children}
      </Box>
    </Box>
  );
}

/**
 * Only the fixed parts are here; the colours follow the risk level and are added at render.
 */
const styles = StyleSheet.create({
  card: {
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    padding: 12,
    overflow: 'hidden',
  },
});

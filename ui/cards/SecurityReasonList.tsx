/*
 * Lists why a request was judged as it was: a title from the look, then the hint to stop, the
 * permit warning and the separate warnings, each of these only if present.
 */
import { useT } from '../i18n/t';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { SecurityDivider } from './SecurityFactList';
import type { SecurityReasons } from './securityFacts';
import type { SecurityLook } from './useSecurityLook';

const LINE_CLASS = 'text-[12px] font-medium leading-[17px]';

interface SecurityReasonListProps {
  reasons: SecurityReasons;
  look: SecurityLook;
}

/**
 * isBlocked and isPermit are independent, so both lines can appear together. The hint to stop
 * takes the danger colour, while the warning dots take the look's accent. Each warning is its own
 * React key, so the list must come without duplicates.
 */
export function SecurityReasonList({ reasons, look }: SecurityReasonListProps) {
  const { isBlocked, isPermit, warnings } = reasons;
  const t = useT();
  return (
    <Box className="gap-[6px]">
      <SecurityDivider look={look} />
      <Text className="text-[10px] font-bold leading-[14px] tracking-[0.2px] text-fg-muted">
        {t(look.reasonTitle)}
      </Text>
      {isBlocked ? (
        <Text className={LINE_CLASS} style={{ color: look.danger }}>
          {t('browser.securityBlockHint')}
        </Text>
      ) : null}
      {isPermit ? (
        <Text className={cn(LINE_CLASS, 'text-fg-secondary')}>
          {t('browser.securityPermitWarning')}
        </Text>
      ) : null}
      {warnings.map((warning) => (
        <Box key={warning} className="flex-row gap-[8px]">
          <Box
            className="mt-[6px] h-[5px] w-[5px] rounded-full"
            style={{ backgroundColor: look.accent }}
          />
          <Text className={cn(LINE_CLASS, 'min-w-0 flex-1 text-fg-secondary')}>{warning}</Text>
        </Box>
      ))}
    </Box>
  );
}

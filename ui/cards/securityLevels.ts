/*
 * Gives each risk level its look as a table of keys: the accent names a brand token and the titles
 * name messages. No colour or text is fixed here, so one table serves every theme and language,
 * and the reader has to resolve the keys, as useSecurityLook does for the accent.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import OctagonAlert from 'lucide-react-native/icons/octagon-alert';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import type { MessageKey } from '../i18n/messageKeys';
import type { BrandTokens } from '../theme/tokens';
import type { IconGlyph } from '../toolkit/Icon';
import type { SecurityAnalysis } from '../transfer/securityAnalysis';

interface SecurityLevel {
  accent: keyof BrandTokens;
  glyph: IconGlyph;
  title: MessageKey;
  reasonTitle: MessageKey;
}

/**
 * Keyed by the union of risk levels, so a new level there won't compile until it has a row here,
 * and lookups need no fallback.
 */
export const SECURITY_LEVELS: Readonly<Record<SecurityAnalysis['riskLevel'], SecurityLevel>> = {
  high: {
    accent: 'errorAccent',
    glyph: OctagonAlert,
    title: 'browser.securityRiskHigh',
    reasonTitle: 'browser.securityWhyDanger',
  },
  medium: {
    accent: 'warningAccent',
    glyph: TriangleAlert,
    title: 'browser.securityRiskMedium',
    reasonTitle: 'browser.securityWhyCaution',
  },
  low: {
    accent: 'safetyAccent',
    glyph: ShieldCheck,
    title: 'browser.securityRiskLow',
    reasonTitle: 'browser.securityWhySafe',
  },
  unknown: {
    accent: 'accentHighlight',
    glyph: CircleAlert,
    title: 'browser.securityRiskUnknown',
    reasonTitle: 'browser.securitySummary',
  },
};

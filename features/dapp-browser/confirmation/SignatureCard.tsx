/*
 * Shows a request that sends nothing: what the signature is for, the text or the fields that it
 * covers, then the asking site and the network. The contents come from describeSignatureRequest;
 * the card only lays them out and translates the labels.
 */
import PenLine from 'lucide-react-native/icons/pen-line';
import { NetworkConfigs } from '@/config/networkConfigs';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { ConfirmationRequest } from './confirmationRequest';
import { DetailRow } from './DetailRow';
import { describeSignatureRequest } from './describeSignatureRequest';
import { describeSite } from './describeSite';
import { RequestCard } from './RequestCard';

/** All of what is signed stands here: nothing is left to a further tap. */
export function SignatureCard({ request }: { request: ConfirmationRequest }) {
  const t = useT();
  // The proof is a translation key. Only a null text leaves the box out: an empty string still
  // draws an empty box. The fields are in the order in which they are shown, and their names may
  // repeat, hence the index as React key.
  const { proof, text, fields } = describeSignatureRequest(request);
  return (
    <RequestCard glyph={PenLine} title={t('browser.request.message')} subtitle={t(proof)}>
      {request.description ? (
        <Text size="sm" className="pb-[8px] font-medium text-fg-primary">
          {request.description}
        </Text>
      ) : null}
      {text === null ? null : (
        <Box className="mb-[10px] rounded-[12px] bg-brand-cancel-surface p-[12px]">
          <Text selectable size="sm" className="text-fg-primary">
            {text}
          </Text>
        </Box>
      )}
      {fields.map(({ name, value }, index) => (
        // By place: a page can give two fields one name.
        <DetailRow key={index} label={name} value={value} />
      ))}
      <DetailRow label={t('browser.request.site')} value={describeSite(request)} />
      <DetailRow
        label={t('browser.request.network')}
        value={NetworkConfigs[request.network].name}
      />
    </RequestCard>
  );
}

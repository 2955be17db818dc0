/*
 * Leads the FAQ path on to contacts, with no page of its own.
 */
import { LeadTo } from '@/ui/navigation/LeadTo';

export default function FaqRoute() {
  return <LeadTo href="/im/contacts" />;
}

/*
 * Has no screen of its own and leads to "/im".
 */
import { LeadTo } from '@/ui/navigation/LeadTo';

export default function BindingRoute() {
  return <LeadTo href="/im" />;
}

/*
 * Works out, from a group's life and a single reading of the clock, what a person may do now. The
 * flags build on one another: ownership, protection and an idle, active group combine into
 * canPlan, which decides transfer and closing alike. Nothing is changed or thrown here, and
 * restrictionReasons stays empty for whoever isn't the owner.
 */
import type { Person } from '../people/People';
import type { GroupLife } from './GroupLife';

type Service = { takesPlans: boolean; now(): number };

/** What a person may do about a group's life now, and why not more. */
export function rightsIn(service: Service, life: GroupLife, person: Person) {
  const { group, current, isFrozen, syncStatus } = life;
  const now = service.now();
  const lifecycle = life.lifecycleAt(now);
  const role = group.members.get(person.userId)?.role;
  const isOwner = role === 'owner';
  // A missing protectedUntil counts as 0 and protects nobody; one equal to now is over already.
  const isProtected = (life.protectedUntil ?? 0) > now;
  const isAsleep = lifecycle === 'active' && !current && !isFrozen;
  const canPlan = isOwner && isAsleep && service.takesPlans && !isProtected;
  const isOpen = lifecycle === 'active' || lifecycle === 'closing';
  // Without a current plan both comparisons give false, so the rights that need a plan are off.
  const isWaiting = current?.status === 'awaiting_acceptance';
  const isRestoring = current?.status === 'provider_pending';
  return {
    canTransfer: canPlan,
    canClose: canPlan,
    canRestore: isOwner && lifecycle === 'closed' && !isRestoring && !isFrozen,
    canCancel: isOpen && isOwner && (isWaiting || current?.status === 'scheduled'),
    canAccept: isWaiting && current.target === person,
    canRejoin: lifecycle === 'active' && role === undefined && group.missing.has(person),
    canInteract: role !== undefined && isOpen && !isFrozen,
    canExpand: role !== undefined && lifecycle === 'active' && !isFrozen,
    canReauthorizeProviderFinalization: isOwner && isRestoring && syncStatus === 'review_required',
    restrictionReasons: [
      ...(isOwner && !service.takesPlans ? ['GOV_FEATURE_DISABLED'] : []),
      ...(isOwner && isProtected ? ['GOV_OWNER_PROTECTED'] : []),
    ],
  };
}

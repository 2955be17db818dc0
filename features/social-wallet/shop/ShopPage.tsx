import { useState } from 'react';
import type { ShopProductId } from '@/im/model/money/shopRules';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useT } from '@/ui/i18n/t';
import { useDismissRequests } from '@/ui/toolkit/layers/useDismissRequests';
import { SocialWalletCredential } from '../SocialWalletCredential';
import { CatalogSection } from './CatalogSection';
import { InventorySection } from './InventorySection';
import { InvitationSection } from './InvitationSection';
import { LedgerSection } from './LedgerSection';
import { PendingPanel } from './PendingPanel';
import { ProductView } from './ProductView';
import { RechargeSection } from './RechargeSection';
import { ShopShell } from './ShopShell';
import { productName } from './shopNames';
import { SHOP_SECTIONS, type ShopSectionName } from './shopSections';
import { useSocialShop } from './useSocialShop';
import { WalletSection } from './WalletSection';

interface ShopPageProps {
  section: ShopSectionName;
  requestId?: string;
  onIdentityChanged: () => Promise<void> | void;
}

/** A section of the shop, with what is still open in any of them on top. */
export function ShopPage({ section, requestId, onIdentityChanged }: ShopPageProps) {
  const t = useT();
  const { shop, state, authorization } = useSocialShop();
  const [productId, setProductId] = useState<ShopProductId>();
  const product = state.config?.catalog.find(({ id }) => id === productId);
  const leaveProduct = () => setProductId(undefined);
  useDismissRequests(useNativeImSceneFocus() && product !== undefined, leaveProduct);

  const sections = {
    shop: () =>
      product ? (
        <ProductView product={product} shop={shop} state={state} />
      ) : (
        <CatalogSection state={state} onChoose={({ id }) => setProductId(id)} />
      ),
    inventory: () => <InventorySection shop={shop} state={state} />,
    invitation: () => (
      <InvitationSection
        shop={shop}
        state={state}
        authorization={authorization}
        onIdentityChanged={onIdentityChanged}
      />
    ),
    ledger: () => <LedgerSection shop={shop} state={state} requestId={requestId} />,
    recharge: () => <RechargeSection shop={shop} state={state} />,
    wallet: () => <WalletSection shop={shop} state={state} />,
  };
  const isInvitation = state.pending?.kind === 'invitation';
  return (
    <ShopShell
      title={product ? productName(product.id, t) : t(SHOP_SECTIONS[section].titleKey)}
      error={state.error && t(state.error)}
      busy={state.busy}
      notice={state.pending?.requestId}
      onRetry={shop.refresh}
      onBack={product && leaveProduct}
    >
      {section === 'invitation' && isInvitation ? null : (
        <PendingPanel
          state={state}
          actions={
            isInvitation
              ? undefined
              : {
                  query: shop.resolvePending,
                  retry: shop.retryPending,
                  discard: shop.discardPending,
                }
          }
        />
      )}
      {sections[section]()}
      <SocialWalletCredential authorization={authorization} />
    </ShopShell>
  );
}

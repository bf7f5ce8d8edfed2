/*
 * Stacks the small wallet card, with its invite button, above the card for entering a referral
 * code, for people with the right permission.
 */
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { WalletCard } from './balance-card.tsx';
import { EnterCodeCard } from './referral/enter-code-card.tsx';

export function ProfileWallet() {
  // Without moaref_vaziat both cards go; EnterCodeCard then asks for a further permission of its
  // own.
  if (!useAtomValue(permissionSetProvider).allows('moaref_vaziat')) return null;
  return (
    <div className="flex flex-col gap-16 pt-16">
      <WalletCard hasShortcuts />
      <EnterCodeCard />
    </div>
  );
}

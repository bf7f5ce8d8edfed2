// What both screens write about a record.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Amount, useMoney } from '#core/money/index.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { currencyOfPayment } from '../store/payment-currency.ts';

/**
 * Supplies two small pieces for showing a record: its amount in the right currency, and a line of
 * text beside an icon. The amount subscribes to the payment currency under the record's id, so it
 * redraws when that value changes.
 */
export interface ItemAmountProps {
  recordId: string;
  amount: number;
  currencyId: string | null;
  className?: string;
}

export function ItemAmount({ recordId, amount, currencyId, className }: ItemAmountProps) {
  const paid = useAtomValue(currencyOfPayment(recordId));
  // The currency handed in wins; the one found for the payment steps in only when currencyId is
  // null.
  return <Amount className={className} text={useMoney().own(amount, currencyId ?? paid)} />;
}

export const DetailLine = ({ icon, children }: { icon: IconName; children: ReactNode }) => (
  <p className="flex items-start gap-10 text-body">
    <Icon className="mt-1 text-icon-muted" name={icon} size={18} />
    <span className="min-w-0 grow break-words">{children}</span>
  </p>
);

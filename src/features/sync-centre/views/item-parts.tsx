// What both screens write about a record.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { Icon, type IconName } from '#core/ui/icon.tsx';
import { Amount } from '#features/transactions/index.ts';

export interface ItemAmountProps {
  amount: number;
  currencyId: string | null;
  className?: string;
}

export function ItemAmount({ amount, currencyId, className }: ItemAmountProps) {
  const formatter = useAtomValue(currencyFormatterProvider);
  return <Amount className={className} text={formatter.format(amount, currencyId)} />;
}

export const DetailLine = ({ icon, children }: { icon: IconName; children: ReactNode }) => (
  <p className="flex items-start gap-10 text-body">
    <Icon className="mt-1 text-icon-muted" name={icon} size={18} />
    <span className="min-w-0 grow break-words">{children}</span>
  </p>
);

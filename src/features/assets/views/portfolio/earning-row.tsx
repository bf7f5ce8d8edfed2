// One asset with what it earned on paper; a tap opens its page.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { SignedAmount } from '#core/money/index.ts';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import type { EarningHolding } from '../../logic/earnings.ts';
import { openHolding } from '../open.tsx';

/**
 * Draws one holding as a button with its name and profit, while the caller decides what stands
 * before the name and below it.
 */
export interface EarningRowProps {
  earning: EarningHolding;
  lead: ReactNode;
  detail?: ReactNode;
}

export function EarningRow({ earning, lead, detail }: EarningRowProps) {
  const close = useCloseSheet();
  return (
    <Button
      className="flex min-h-40 w-full flex-wrap items-center gap-x-8 rounded-12 py-4 text-start data-pressed:bg-surface-muted"
      onPress={() => {
        // Closes the sheet around the row first, so that the page does not open behind it.
        close();
        // A holding is opened through its first lot, so it must have at least one.
        openHolding(earning.lots[0]!.purchase.id);
      }}
    >
      {lead}
      <span className="whole-words basis-96">
        <span className="line-clamp-1 text-body font-bold">{earning.type.name}</span>
        {detail}
      </span>
      <SignedAmount amount={earning.profit} className="ms-auto text-caption" compact wraps />
    </Button>
  );
}

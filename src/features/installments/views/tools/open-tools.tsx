// The two calculators, and what they lead to.

import { addJalaliMonths, toJalali } from '#core/model/jalali.ts';
import { amountText } from '#core/model/money.ts';
import { AghsatShakhs } from '#core/model/records/aghsat.ts';
import { roundAway } from '#core/model/round.ts';
import { plainMoneyProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import type { PurchaseCost } from '../../logic/purchase-cost.ts';
import { openPlanForm } from '../open.tsx';

/** "What interest does it really charge?" From there the purchase can be recorded. */
export async function askRealCost(): Promise<void> {
  const { RealCostSheet } = await import('./real-cost-sheet.tsx');
  const cost = await showAppSheet<PurchaseCost>(() => <RealCostSheet />);
  if (cost) await openPlanForm(purchaseOf(cost));
}

/** It is due every month from the next one on, not as a whole. */
function purchaseOf({ installment, count, installmentsTotal }: PurchaseCost) {
  const { get } = appStore();
  const currencyId = get(usualCurrencyProvider);
  const firstDue = addJalaliMonths(now(), 1);
  const each = get(plainMoneyProvider).own(installment, currencyId);
  return {
    aghsatType: 'shakhs',
    tarafNoe: 'store',
    currencyId,
    mablaghKol: amountText(roundAway(installmentsTotal)),
    description: tr(`${count} قسط ${each}`, `${count} installments of ${each}`, `${count} أقساط بقيمة ${each}`),
    aghsatShakhs: {
      ...AghsatShakhs.read({}),
      enableReminder: true,
      reminderDate: firstDue.toISOString(),
      mablaghMahane: amountText(installment),
      ruzSarresid: toJalali(firstDue).day,
    },
  } as const;
}

/** "What if I take a new loan?" */
export async function openLoanSimulator(): Promise<void> {
  const { LoanSimulatorSheet } = await import('./loan-simulator-sheet.tsx');
  return showAppSheet<void>(() => <LoanSimulatorSheet />);
}

export async function openPressure(): Promise<void> {
  const { PressureSheet } = await import('./pressure-sheet.tsx');
  return showAppSheet<void>(() => <PressureSheet />);
}

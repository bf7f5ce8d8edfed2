// Whether the market writes its prices in rials or in tomans.
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import { type BoardUnit, boardUnitProvider, showPricesIn } from '../store/board.ts';
import { unitText } from './texts.ts';

/**
 * Marks the present unit in a sheet, saves another choice through showPricesIn and shows a toast
 * if that does not succeed. It runs outside any component, so it reads the store directly and
 * translates with tr.
 */
export async function choosePriceUnit() {
  const present = appStore().get(boardUnitProvider);
  const chosen = await showActionSheet<BoardUnit>({
    title: unitText(tr),
    options: [
      { key: 'rial', label: tr('ریال', 'Rial', 'ريال'), icon: 'payments' },
      { key: 'toman', label: tr('تومان', 'Toman', 'تومان'), icon: 'payments' },
    ],
    present,
  });
  // No choice, or the unit that already holds, saves nothing.
  if (!chosen || chosen === present) return;
  const { ok } = await showPricesIn(chosen);
  if (!ok) showFailureToast();
}

// The settings of a small card on home: which loan it follows.
import { isSettled } from '#core/model/installments/plan.ts';
import type { Doc } from '#core/model/record.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { untitledText } from '../../logic/texts.ts';
import { debtPlansProvider } from '../../store/plans.ts';

/**
 * Runs outside React, so it reads the store and tr directly and not through hooks. With no
 * unsettled plan the sheet still opens, showing a message and no options.
 */
export async function choosePlan({ config }: PlacedCard): Promise<Doc | undefined> {
  const plans = appStore()
    .get(debtPlansProvider)
    .filter((plan) => !isSettled(plan));
  const aghsatId = await showActionSheet({
    title: tr('انتخابِ وام', 'Choose a loan', 'اختيار قرض'),
    message: plans.length === 0 ? tr('وامی ثبت نشده', 'No loans yet', 'لا توجد قروض') : undefined,
    options: plans.map(({ id, title }) => ({
      key: id,
      label: title || untitledText(tr),
      icon: 'credit_card',
    })),
    present: config.aghsatId,
  });
  // Undefined tells the caller that nothing was picked. Otherwise the result is a copy that keeps
  // the other settings of the card and replaces aghsatId.
  return aghsatId === undefined ? undefined : { ...config, aghsatId };
}

// After a big purchase: one line about the savings goal that it put off.
import { isoDateText } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { post } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { purchaseImpactEnabledProvider } from '#core/state/choices.ts';
import { tr } from '#core/state/language.ts';
import { whenNothingIsOpen } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { largestGoalDelay } from '../logic/goal-impact.ts';
import { amountInRialsProvider } from './money.ts';

const smallest = 1_000_000;

/** Says nothing when nothing was put off, or nobody can tell. */
export async function tellGoalImpact(transaction: Transaction) {
  const store = appStore();
  if (transaction.transactionType !== 'hazine' || !store.get(purchaseImpactEnabledProvider)) return;
  const amountRial = Math.round(store.get(amountInRialsProvider)(transaction));
  if (amountRial < smallest) return;
  const question = {
    amountRial,
    categoryId: transaction.categoryId,
    date: isoDateText(transaction.tarikh ?? now()),
  };
  const answer = await post(largestGoalDelay, '/hadaf/impact', question);
  if (!answer.ok || !answer.value) return;
  const { title, text, days } = answer.value;
  const note =
    text ||
    tr(
      `این خرید هدفِ «${title}» رو حدودِ ${days} روز عقب انداخت.`,
      `This purchase pushed “${title}” back by about ${days} days.`,
      `هذا الشراء أخّر «${title}» نحو ${days} يومًا.`,
    );
  await whenNothingIsOpen();
  if (appStore() !== store) return;
  showToast({
    kind: 'info',
    icon: 'flag',
    duration: 7000,
    // What stands below speaks of the goal, and must not read as if the purchase had not been saved.
    title: `${tr('ثبت شد.', 'Recorded.', 'تم التسجيل.')} ${note}`,
    subtitle: tr('فقط محضِ اطلاع؛ چیزی عوض نشد', 'Just so you know; nothing was changed', 'للعلم فقط؛ لم يتغير شيء'),
  });
}
